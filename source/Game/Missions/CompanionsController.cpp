/*
 * Summons companions for the hero and searches for places at the border of the screen where a
 * character can appear. Spawn checks the request, takes a place from the fixed override or from
 * the placement, and hands over to CompleteSpawn, which pays the cost and sets the companion up.
 * The placement exists only after Initialize; until then no summon succeeds and no hideout is
 * found. The border search is static and uses none of this state, it only appends weighted
 * candidates to the caller's list.
 */
#include "Game/Missions/CompanionsController.h"

#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/CompanionPlacement.h"
#include "Game/Missions/CompanionSpawnOverride.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Game/Presentation/FxHelper.h"
#include "GameData/GameContent.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/trees/TreeInstance.h"
#include "engine/trees/TreeRunner.h"

namespace Tessarin {
namespace {

void AddScreenBorderCandidate(const AICharacter& companion, const CompanionsController::BorderSearch& search,
                              float angle, float additionalWeight,
                              std::vector<NavMeshCandidate>& candidates) {
  const float ratio = search.OffscreenBufferRatios.GetOffscreenBufferRatioClosestToAngle(angle);
  const Vec3 point =
      CameraUtils::GetWorldPositionOnScreenBorder(*companion.GetMainCamera(), toRadians(angle), -ratio);
  NavPath path;
  Navigation::findPath(search.TargetPosition, point, companion.GetNavMeshQueryFilter(), path);
  // The limits apply to the path alone. A path of 15 with an additional weight of 3 is still
  // accepted, and is listed with a weight of 18.
  const float length = NavMeshUtils::GetPathDistance(path);
  if (path.complete() && CompanionPlacement::kMinSpawnPathLength < length &&
      length < CompanionPlacement::kMaxSpawnPathLength)
    candidates.push_back({point, length + additionalWeight, std::move(path)});
}

void WriteSummonVariables(TreeVariables& variables, const ActionModeCompanionData& data) {
  // A tree need not declare both variables. One that it lacks is skipped.
  if (auto* targetCount = variables.find<std::int32_t>("TargetCount")) *targetCount = data.TargetCount;
  if (auto* lifetime = variables.find<float>("Lifetime")) *lifetime = data.MaxLifetime;
}

}  // namespace

// Defined here and not in the header, because the unique_ptr needs the complete CompanionPlacement
// to destroy it.
CompanionsController::CompanionsController() = default;
CompanionsController::~CompanionsController() = default;

void CompanionsController::Initialize(Ref<Hero> hero, Ref<Camera> camera,
                                      Ref<CommonRoomContainer> commonRoomContainer) {
  _hero = std::move(hero);
  _commonRoomContainer = std::move(commonRoomContainer);
  // Takes _hero, since the parameter has been moved from above.
  _placement = std::make_unique<CompanionPlacement>(_hero, std::move(camera));
}

void CompanionsController::Add(Companion& companion) { _companions.emplace_back(&companion); }

bool CompanionsController::Spawn(int index) {
  // The index has to be checked before the list is read. std::ssize is signed, so it compares
  // correctly with an int.
  if (index < 0 || index >= std::ssize(_companions) || !_placement || !_placement->IsUsable()) return false;
  Companion* companion = _companions[index].get();
  // Points that exactly match the cost are enough: with a cost of 3, a hero with 3 points can
  // summon and one with 2.9 can't.
  if (!companion || companion->IsSpawned() ||
      _hero->GetCharacterData()->GetCurrentAbilityPoints() <
          static_cast<float>(companion->GetCompanionData().Cost))
    return false;

  // Nothing below refuses the summon any more, so the effects play only for one that has been
  // accepted.
  PlaySummonFX();
  const CompanionSpawnOverride* fixed = CompanionSpawnOverride::GetInstance();
  // An override replaces the search completely, so Find doesn't run then.
  const auto [position, orientation] =
      fixed ? CompanionPlacement::Place{fixed->GetPosition(), fixed->GetDirection()}
            : _placement->Find(*companion);
  CompleteSpawn(*companion, position, orientation);
  return true;
}

void CompanionsController::PlaySummonFX() const {
  if (const Ref<FXEventData>& fx = _hero->GetOnSummonFX()) FxHelper::TriggerFX(fx->Data, *_hero);
  if (_commonRoomContainer && _commonRoomContainer->GetCameraScreenFX())
    _commonRoomContainer->GetCameraScreenFX()->PlayCompanionFX();
}

// Doesn't check the points again. The caller must have made sure that they cover the cost, or they
// would drop below 0.
void CompanionsController::CompleteSpawn(Companion& companion, Vec3 position, Vec3 orientation) const {
  const ActionModeCompanionData& data = companion.GetCompanionData();
  ActionModeCharacterData& hero = *_hero->GetCharacterData();
  hero.SetCurrentAbilityPoints(hero.GetCurrentAbilityPoints() - static_cast<float>(data.Cost));

  // The task is not awaited, so the steps below don't wait for it to finish.
  forget(companion.SpawnAsync(position));
  companion.transform().lookAlong(MathUtils::X0Z(orientation));
  WriteSummonVariables(companion.GetBehaviorTree()->variables(), data);
  // Each tree has its own variables, so the values must be written to every one of them.
  for (const std::shared_ptr<TreeInstance>& tree : companion.GetSpawnedTrees())
    WriteSummonVariables(tree->variables(), data);
  companion.ResetHealth();
}

Hideout* CompanionsController::TryGetSpawnHideout(AICharacter& aiCharacter,
                                                  const OffscreenBufferRatios& offscreenBufferRatios) {
  // Null can therefore also mean that there is no usable placement yet.
  return _placement && _placement->IsUsable() ? _placement->TryGetHideout(aiCharacter, offscreenBufferRatios)
                                              : nullptr;
}

void CompanionsController::CalculateScreenBorderSpawnCandidatesWithinAngles(
    CandidateCalculation calculation, const AICharacter& companion, float maxAngleIncrement,
    const BorderSearch& search, std::vector<NavMeshCandidate>& candidates) {
  // With a step of 0, the division below would have no finite result to convert to a number of
  // steps.
  if (search.AngleIncrement <= 0)
    throw ArgumentError("The search along the screen's border needs a step above 0");
  if (!companion.GetMainCamera()) return;
  // With a start angle of 30, BothSidesOfAngle tries 30 + a and 30 - a. The reflection tries 30 +
  // a and 150 - a, which mirror each other on the left and right of the screen.
  const float secondStart =
      calculation == CandidateCalculation::BothSidesOfAngle ? search.StartAngle : 180 - search.StartAngle;
  // Rounds up, and the maximum itself is not reached when it is a multiple of the step: 90 with a
  // step of 5 gives 18 steps, from 0 to 85. A maximum of 12 gives 3 steps: 0, 5 and 10.
  const int steps = static_cast<int>(std::ceil(maxAngleIncrement / search.AngleIncrement));
  for (int step = 0; step < steps; ++step) {
    const float angle = static_cast<float>(step) * search.AngleIncrement;
    const float weight = static_cast<float>(step) * search.WeightIncrement;
    AddScreenBorderCandidate(companion, search, search.StartAngle + angle, weight, candidates);
    AddScreenBorderCandidate(companion, search, secondStart - angle, weight, candidates);
  }
}

}  // namespace Tessarin
