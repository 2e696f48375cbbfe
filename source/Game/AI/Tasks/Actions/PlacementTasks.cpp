// Tasks that move the character to a place at once, or keep it with another object.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/CompanionsController.h"
#include "Utilities/Collections/CollectionExtensions.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"

namespace Tessarin {

enum class TeleportMethod { SpawnTopScreenChangeDistance, TeleportToALocation };

struct TeleportCharacterFields {
  TeleportMethod _method = TeleportMethod::TeleportToALocation;
  bool _safeMode = true;  // The character only goes to where it can walk.
  SharedVec3 _location;
  OffscreenBufferRatios _screenOffsetRatios;  // How far beyond the screen's border it is put.
};

// Places the character at a location, or at the upper half of the screen's edge.
class TeleportCharacter : public CharacterAction, TeleportCharacterFields {
  void onStart() override {
    if (_method == TeleportMethod::SpawnTopScreenChangeDistance)
      _safeMode ? PlaceOnReachableScreenBorder() : PlaceOnScreenBorder();
    else if (_method == TeleportMethod::TeleportToALocation && !_safeMode)
      transform().setPosition(_location.get());
    else
      GetMovement().Warp(_location.get());
  }

  // The angle has no sign, so a character below the hero is mirrored to above it.
  void PlaceOnScreenBorder() {
    const Vec3 fromHero =
        GetPosition() - GetCharacter().GetCharactersController()->GetHero()->transform().position();
    const float angle = angleBetween(fromHero.normalized(), Vec3::right);
    const float margin = _screenOffsetRatios.GetOffscreenBufferRatioClosestToAngle(angle);
    transform().setPosition(CameraUtils::GetWorldPositionOnScreenBorder(*GetCharacter().GetMainCamera(),
                                                                        toRadians(angle), -margin));
  }

  // Only for companions. Without a candidate the character stays where it is.
  void PlaceOnReachableScreenBorder() {
    const auto* companion = dynamic_cast<const Companion*>(&GetCharacter());
    if (!companion)
      throw StateError("only a companion can be put onto a reachable place of the screen's border");
    const ActionModeCompanionData& data = companion->GetCompanionData();
    std::vector<NavMeshCandidate> candidates;
    CompanionsController::CalculateScreenBorderSpawnCandidatesWithinAngles(
        CompanionsController::CandidateCalculation::WithAngleAndReflection, *companion, data.SpawnAngle,
        {.StartAngle = 90 - data.SpawnDeadAngle / 2 - data.SpawnAngle,
         .TargetPosition = companion->GetCharactersController()->GetHero()->transform().position(),
         .OffscreenBufferRatios = _screenOffsetRatios},
        candidates);
    if (!candidates.empty()) transform().setPosition(GetRandomElement(candidates).Candidate);
  }
};

struct TagAlongFields {
  SharedObject Target;
  SharedInt FramesToSkipUntilDestinationScan = 0;
};

// Follows the target at the speed that the target has when the task starts. Fails when the target no longer
// exists.
class TagAlong : public CharacterAction, TagAlongFields {
  void onAwake() override { _speedDifference = 0; }
  void onStart() override {
    if (const auto* leader = Target.get() ? Target.get()->find<CharacterBase>() : nullptr)
      _speedDifference = leader->GetSpeed() - GetCharacter().GetSpeed();
    _framesCounter = 0;
    if (_speedDifference == 0) return;
    _speedEffect = std::make_shared<ActionModeEffectData>(
        ActionModeEffectData{.EffectId = "TagAlongSpeedEffect",
                             .Mode = EffectMode::ModifyAttribute,
                             .MaxStack = 1,
                             .Duration = EffectsController::kInfiniteDuration,
                             .AffectedAttribute = AttributeType::Speed,
                             .Value = _speedDifference,
                             .Result{.SourceCharacterData = &GetData()}});
    GetCharacter().TryApplyEffect(_speedEffect, &GetCharacter());
  }
  TreeStatus onUpdate() override {
    if (!Target.get()) return TreeStatus::Failure;
    if (_framesCounter >= FramesToSkipUntilDestinationScan.get()) {
      _framesCounter = 0;
      GetMovement().MoveToDestination(Target.get()->transform().position());
    }
    ++_framesCounter;
    return TreeStatus::Running;
  }
  void onEnd() override {
    GetMovement().StopMovement();
    // Removing an effect that was refused or has been cleared would take away speed that it never gave.
    if (const EffectDataPtr effect = std::exchange(_speedEffect, nullptr);
        effect && GetEffects().IsHolding(effect))
      GetCharacter().RemoveEffect(effect);
  }

  EffectDataPtr _speedEffect;
  float _speedDifference = 0;
  int _framesCounter = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TeleportCharacter, engine::ActionTask,
                               Tessarin::TeleportCharacterFields>;
template struct reflect::Class<Tessarin::TagAlong, engine::ActionTask, Tessarin::TagAlongFields>;
