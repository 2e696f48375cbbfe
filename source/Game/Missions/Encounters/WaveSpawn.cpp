/*
 * Turns one slot of a wave into a mob on the screen. Choosing leaves its result in _mobTemplate,
 * the loaded asset arrives as _loadedCharacter, and Instantiate() makes the hidden _aiCharacter
 * from it, on which the later steps work. Initialize() must come before spawning, because the hero
 * and the camera are reached through what it stores. Spawning is a coroutine that waits, finds a
 * position, lets the mob appear and raises OnMobSpawned. It shares _despawnCount with Despawn(),
 * and so notices that it was cancelled.
 */
#include "Game/Missions/Encounters/WaveSpawn.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/CompanionsController.h"
#include "Game/Missions/Room/Landmark.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "engine/scene/Instantiate.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::TagFilteringObject<Tessarin::MobTemplate>, engine::Component,
                               Tessarin::TagFilteringFields<Tessarin::MobTemplate>>;
template struct reflect::Class<Tessarin::WaveSpawn, Tessarin::TagFilteringObject<Tessarin::MobTemplate>,
                               Tessarin::WaveSpawnFields>;

namespace Tessarin {
namespace {

// A mode that names no single side gets the smallest ratio. As negative ratios lie beyond the
// edge, that is the farthest one: of -0.15 and -0.3 it is -0.3.
float GetRatioOfSide(const OffscreenBufferRatios& ratios, OutsideScreenSpawnMode mode) {
  switch (mode) {
    case OutsideScreenSpawnMode::Right: return ratios.Right;
    case OutsideScreenSpawnMode::Left: return ratios.Left;
    case OutsideScreenSpawnMode::Top: return ratios.Up;
    case OutsideScreenSpawnMode::Bottom: return ratios.Down;
    default: return ratios.GetMinimum();
  }
}

}  // namespace

void WaveSpawn::onCreated() {
  // Drawn once per slot, so a mob that is spawned again after a despawn waits just as long as the
  // first time.
  _spawnDelayInSeconds = Random::global().floatIn(_minSpawnDelaySeconds, _maxSpawnDelaySeconds);
  if (_tagDatabase) TagFilteringObject::onCreated();
  // After this, only the list has to be searched. The empty braces stand for the default clip and
  // weight.
  if (_spawnPoint) _spawnPoints.push_back({{}, std::exchange(_spawnPoint, nullptr)});
}

// ---- Choosing the mob

void WaveSpawn::SelectTemplateById(const Text& id) {
  if (const MobTemplate* found = _tagDatabase ? _tagDatabase->GetTemplateById(id) : nullptr)
    _mobTemplate = found;
}

// Example with a budget of 50 and contenders that cost 80, 60 and 40: if 80 is drawn, it is
// replaced by 40. Without the one for 40, the cheapest would cost 60, so the slot stays without a
// template and null is returned.
const MobTemplate* WaveSpawn::SelectTemplateByTags(const MobChoiceContext& context,
                                                   const Map<MaskTuple>& encounterTagsDict,
                                                   std::int32_t currentPointsBudget,
                                                   bool ignorePlayerProgressionLevel) {
  // A successful choice sets _mobTemplate, so a second call ends here and doesn't choose again.
  if (!IsUsingTags()) return nullptr;
  MergeMasks(encounterTagsDict, context.MissionTags);
  _tagDatabase->FillFilteredTemplateObjects(_tagSetToMasksDict, _contenders);
  // A mob of exactly the mission's level stays. The filter also drops contenders whose character
  // is missing from the content.
  if (!ignorePlayerProgressionLevel)
    std::erase_if(_contenders, [&](const MobTemplate* contender) {
      const Character* character = context.Content.Characters.find(contender->CharacterId);
      return !character || character->playerProgressionLevel > context.DifficultyProgressionLevel;
    });
  if (_contenders.empty()) return nullptr;

  const MobTemplate* choice = PickAmong(_contenders, context.LevelGenerationRandom);
  // Captures the choice by reference, so the second call tests the replacement and not the first
  // draw.
  const auto isAffordable = [&] { return choice->GetWarpointCost(context.Content) <= currentPointsBudget; };
  if (!isAffordable()) choice = GetCheapestMob(_contenders, context.Content);
  if (isAffordable()) _mobTemplate = choice;
  return _mobTemplate.get();
}

// The encounter's requirements are added to those of the slot. Those of the mission replace them, but only
// for tag sets that are required already.
void WaveSpawn::MergeMasks(const Map<MaskTuple>& encounterTagsDict, const List<Tag>& missionTags) {
  // The encounter's masks must be merged before the mission's. With 001 in the slot, 100 in the
  // encounter and 010 in the mission, the mask becomes 101 and then 010. In the opposite order,
  // the encounter's bit would remain in the mission's mask.
  for (const auto& [tagSetId, encounterMasks] : encounterTagsDict) {
    MaskTuple& masks = _tagSetToMasksDict[tagSetId];
    masks.IncludeMask |= encounterMasks.IncludeMask;
    masks.ExcludeMask |= encounterMasks.ExcludeMask;
  }
  for (const Tag& tag : missionTags) {
    if (!isBlank(tag.overrideTargetTagSet)) {
      FindAndReplaceTagOverride(_tagSetToMasksDict, tag);
    } else if (MaskTuple* masks = _tagSetToMasksDict.find(tag.tagSetType)) {
      if (tag.maskType == "Include") masks->IncludeMask = tag.mask;
      if (tag.maskType == "Exclude") masks->ExcludeMask = tag.mask;
    }
  }
}

const MobTemplate* WaveSpawn::GetCheapestMob(std::span<const MobTemplate* const> contenders,
                                             const GameContent& content) {
  // The minimum of an empty range is undefined, so this case has to be handled first.
  if (contenders.empty()) return nullptr;
  return std::ranges::min(contenders, {},
                          [&](const MobTemplate* each) { return each->GetWarpointCost(content); });
}

// ---- Creating the mob

void WaveSpawn::AssignLoadedAsset(const SceneObject& loadedObject) {
  _loadedCharacter = loadedObject.find<AICharacter>();
}

void WaveSpawn::Initialize(Ref<CharactersController> charactersController, Ref<Camera> mainCamera) {
  _charactersController = std::move(charactersController);
  _mainCamera = std::move(mainCamera);
}

void WaveSpawn::Instantiate() {
  if (!_loadedCharacter)
    throw NotFoundError("no character was loaded for the mob \"" + GetCharacterId() + "\" of " +
                        object().name());
  AICharacter& mob = instantiate(*_loadedCharacter, &object());
  _aiCharacter = &mob;
  // _aiCharacter is already set, so listeners can use GetAICharacter(). The mob is deactivated
  // only after they have run.
  OnMobPreloaded(mob);
  mob.OnKilled.add(this, &WaveSpawn::HandleMobKilled);
  if (_targetToProtect) mob.SetAsProtectorOf(_targetToProtect);
  mob.object().setActive(false);
}

// Needs Instantiate() for the mob, and Initialize() for the controller and the camera that are
// passed on.
void WaveSpawn::LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                                  Ref<LayoutController> layoutController) {
  _aiCharacter->LoadCharacterData(loadingParameters,
                                  {_charactersController, _mainCamera, std::move(layoutController)}, {});
}

// The controller marks that Initialize() has run. Before that, a missing template proves nothing,
// since one may still be chosen.
bool WaveSpawn::IsPreloaded() const { return _charactersController && (!_mobTemplate || _aiCharacter); }

void WaveSpawn::HandleMobKilled(DamageableBase& mob) {
  if (!mob.object().beingDestroyed()) _aiCharacter->Deactivate();
  mob.OnKilled.remove(this);
  setEnabled(false);
}

// ---- Spawning the mob

void WaveSpawn::StartDelayedSpawning() {
  if (_aiCharacter) forget(SpawnAfterDelayAsync());
}

void WaveSpawn::Despawn() {
  // A counter is used because a flag could not tell two starts apart. A start at 0 is cancelled
  // when this becomes 1. If the slot is started again, the new coroutine remembers 1 and
  // continues, while the old one still compares 0 and stops.
  ++_despawnCount;
  if (_aiCharacter) _aiCharacter->Despawn();
}

Hero* WaveSpawn::GetHero() const {
  return _charactersController ? _charactersController->GetHero().get() : nullptr;
}

Task<> WaveSpawn::SpawnAfterDelayAsync() {
  const int despawnCount = _despawnCount;
  co_await TaskUtils::WaitForSeconds(_spawnDelayInSeconds);
  if (!GetHero() || despawnCount != _despawnCount) co_return;

  // Done this late because the other slot's mob may not have existed yet in Instantiate().
  GuardMobOfOtherSlot();
  // Removes the direction of an earlier appearance. Only spawn points set a new one.
  _aiCharacter->transform().setLocalRotation({});
  if (_spawnPointSelectionType == SpawnPointSelectionType::ClosestToHero)
    co_await SpawnAtClosestPointAsync();
  else
    co_await _aiCharacter->SpawnAsync(PickRandomSpawnPosition());
  // Checked again, because the hero may be gone or the mob despawned during its animation. In that
  // case OnMobSpawned is not raised.
  if (!GetHero() || despawnCount != _despawnCount) co_return;

  if (IsTargetingHeroWhenSpawned)
    _aiCharacter->GetTargetingBehaviour()->SetTarget(&GetHero()->transform(), TargetAcquisitionType::Attack);
  _aiCharacter->CanPatrol = _isPatrolAllowed;
  OnMobSpawned(*_aiCharacter);
}

void WaveSpawn::GuardMobOfOtherSlot() {
  const Ref<AICharacter> ally = _slotToProtect ? _slotToProtect->_aiCharacter : nullptr;
  if (ally && ally->IsAlive()) _aiCharacter->SetAsProtectorOf(ally);
}

Task<> WaveSpawn::SpawnAtClosestPointAsync() {
  const Vec3 hero = GetHero()->transform().position();
  // Height is ignored. For a hero at the origin, a point at (3, 9, 4) counts as 25 and is closer
  // than one at (6, 0, 0) with 36.
  const auto squaredDistance = [&](const SpawnWeight<Ref<SpawnPoint>>& entry) {
    return MathUtils::XZ(entry.Value->transform().position() - hero).squaredLength();
  };
  const SpawnWeight<Ref<SpawnPoint>>* closest = nullptr;
  // Skips empty entries. Of two equally distant points, the earlier one is kept.
  for (const auto& entry : _spawnPoints)
    if (entry.Value && (!closest || squaredDistance(entry) < squaredDistance(*closest))) closest = &entry;
  if (!closest) co_return;

  SelectSpawningClip(*closest);
  co_await _aiCharacter->SpawnAsync(UseSpawnPoint(*closest->Value));
}

// Also sets the mob's spawning clip and its direction, which belong to the position.
std::optional<Vec3> WaveSpawn::PickRandomSpawnPosition() {
  // Pointers to the common base let all kinds of entries take part in a single draw. With one
  // outside entry of weight 2, two points of weight 1 and hideouts at 0, the outside entry has
  // half of the total weight.
  std::vector<const SpawnWeightBase*> weightedSpawns;
  for (const auto& entry : _outsideScreenSpawnModes) weightedSpawns.push_back(&entry);
  for (const auto& entry : _spawnPoints) weightedSpawns.push_back(&entry);
  weightedSpawns.push_back(&_spawnInHideoutsWeight);
  const SpawnWeightBase* picked = RandomUtils::Pick(weightedSpawns);
  SelectSpawningClip(*picked);

  // The address tells which entry was drawn, so the lists must not change between the draw and
  // these loops.
  for (const auto& entry : _spawnPoints)
    if (&entry == picked && entry.Value) return UseSpawnPoint(*entry.Value);
  for (const auto& entry : _outsideScreenSpawnModes) {
    if (&entry != picked) continue;
    // The first side that yields a position wins. If none does, no other entry is tried, and the
    // result is empty.
    for (const OutsideScreenSpawnMode mode : entry.Value)
      if (const std::optional<Vec3> position = FindPositionOutsideScreen(mode))
        return MathUtils::X0Z(*position);
  }
  return picked == &_spawnInHideoutsWeight ? FindHideoutPosition() : std::nullopt;
}

// The position is on a path from the hero, so the mob can reach him.
std::optional<Vec3> WaveSpawn::FindPositionOutsideScreen(OutsideScreenSpawnMode mode) {
  constexpr NavFilter kFilter{.areaMask = NavMeshAreas::kReachable};
  const Hero& hero = *GetHero();
  const Vec3 border = CameraUtils::GetWorldPositionOnScreenBorder(
      *_mainCamera, OutsideScreenSpawnUtils::GetSpawnRadAngle(mode, hero),
      GetRatioOfSide(_offscreenBufferRatios, mode));
  // Without a path, the mob could not get to the hero from this side, so the caller tries the next
  // one.
  if (!Navigation::findPath(hero.transform().position(), border, kFilter, _path)) return std::nullopt;
  const Vec3 candidate = NavMeshUtils::GetPositionAlongPath(_path, _maxSpawnDistance);
  // A long path is cut at _maxSpawnDistance, possibly before it leaves the screen: of 20 units,
  // only 14 are followed by default. Such a visible position is refused.
  if (CameraUtils::IsPositionWithinVisibleBounds(*_mainCamera, candidate, 0, 1, 0, 1)) return std::nullopt;

  const float offset =
      Random::global().floatIn(-_outsideScreenSpawnMaxOffsetDistance, _outsideScreenSpawnMaxOffsetDistance);
  // The shift runs along the edge: forward for the right and left sides, and to the right for the
  // others.
  const bool isSideways = mode == OutsideScreenSpawnMode::Right || mode == OutsideScreenSpawnMode::Left;
  const Vec3 end = candidate + (isSideways ? Vec3::forward : Vec3::right) * offset;
  // If the shift meets the border of the reachable area, the mob is placed where the ray stopped,
  // and not behind it.
  const NavRay ray = Navigation::cast(candidate, end, kFilter);
  return ray.stopped ? ray.position : end;
}

std::optional<Vec3> WaveSpawn::FindHideoutPosition() const {
  const Hideout* hideout = _charactersController->GetCompanionsController().TryGetSpawnHideout(
      *_aiCharacter, _offscreenBufferRatios);
  if (!hideout) return std::nullopt;
  return MathUtils::X0Z(hideout->transform().position());
}

void WaveSpawn::SelectSpawningClip(const SpawnWeightBase& entry) const {
  _aiCharacter->GetAnimationBehaviour()->SelectedSpawningClips.push_back(entry.SpawnClipSelector);
}

// Turns the mob in the direction of the spawn point, and returns the point's position.
Vec3 WaveSpawn::UseSpawnPoint(const SpawnPoint& point) const {
  // The mob is turned before SpawnAsync() starts, since this call supplies its argument.
  _aiCharacter->transform().lookAlong(point.transform().forward());
  return MathUtils::X0Z(point.transform().position());
}

}  // namespace Tessarin
