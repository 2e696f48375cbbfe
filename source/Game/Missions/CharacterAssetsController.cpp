/*
 * Turns character ids into loaded templates in two stages. The setters look up asset references
 * and collect wave spawns; LoadDataAsync() then starts the loads together, waits for them and
 * hands out the results. LoadTemplateAsync() keeps one operation per runtime key in a map, which
 * TryGetLoaded() reads afterwards and ReleaseData() empties. The functions for tools use the same
 * map, so they share operations with the mission.
 */
#include "Game/Missions/CharacterAssetsController.h"

#include "Data/Presentation/CharacterTemplate.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/Encounters/EncounterCollections.h"
#include "Game/Missions/Encounters/WaveSpawn.h"
#include "Utilities/Assets/LoadingContextExtensions.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

bool NamesATemplate(const AssetReference* reference) {
  return reference && !isBlank(reference->runtimeKey());
}

template <class Kind>
Ref<Kind> GetCharacterOn(SceneObject& loaded, const char* kind) {
  // Checking the kind here makes a wrongly assigned template fail while loading, with its name in
  // the message, and not later when the character is made.
  if (Kind* character = loaded.find<Kind>()) return character;
  throw NotFoundError(format("the template \"{0}\" is no {1}", loaded.name(), kind));
}

}  // namespace

const AssetReference& CharacterAssetsController::GetMissionPrefab(const Text& characterId) const {
  if (const CharacterTemplate* found = _characterDatabase.GetTemplateById(characterId))
    return found->MissionPrefab;
  throw NotFoundError("the character database has no " + characterId);
}

void CharacterAssetsController::SetHeroToLoad(const CharacterSplinteredState& heroState) {
  // Dropped at once, so that GetHeroPrefab() can't return the previous hero's template together
  // with the new id.
  _heroPrefab = nullptr;
  _heroId = heroState.data.definitionId;
  _heroAssetToLoad = GetMissionPrefab(_heroId);
  if (!NamesATemplate(&_heroAssetToLoad))
    throw NotFoundError("no template for missions is named for " + _heroId);
}

void CharacterAssetsController::SetCompanionsToLoad(
    std::span<const CharacterSplinteredState* const> companionStates) {
  _companionPrefabsById.clear();
  _companionAssetsToLoadByCompanionId.clear();
  for (const CharacterSplinteredState* state : companionStates) {
    const Text id = state->data.definitionId;
    // An id that is given twice keeps a single entry.
    _companionAssetsToLoadByCompanionId[id] = GetMissionPrefab(id);
  }
}

void CharacterAssetsController::SetMobsToLoad(const EncounterMonitorCollectionController& encounterMonitors) {
  _waveSpawns.clear();
  if (const EncounterMonitor* monitor = encounterMonitors.GetEncounterMonitor())
    monitor->FillSpawnsList(_waveSpawns);
}

Task<> CharacterAssetsController::LoadDataAsync() {
  // The hero has to be first, because his template is read from the front of the results. The
  // others are looked up by key, so their order is free.
  std::vector loads{LoadTemplateAsync(_heroAssetToLoad)};
  for (const auto& [id, reference] : _companionAssetsToLoadByCompanionId)
    if (NamesATemplate(&reference)) loads.push_back(LoadTemplateAsync(reference));
  // Spawns that name the same template each add a task, but these tasks share one operation.
  for (const Ref<WaveSpawn>& spawn : _waveSpawns)
    if (spawn && NamesATemplate(spawn->GetAssetReference()))
      loads.push_back(LoadTemplateAsync(*spawn->GetAssetReference()));

  const std::vector<Ref<SceneObject>> templates = co_await whenAll(std::move(loads));
  // The controller may have been disposed of during the wait; then nothing is assigned any more.
  if (IsDisposed()) co_return;
  _heroPrefab = GetCharacterOn<Hero>(*templates.front(), "hero");
  for (const auto& [id, reference] : _companionAssetsToLoadByCompanionId)
    if (SceneObject* loaded = TryGetLoaded(&reference))
      _companionPrefabsById[id] = GetCharacterOn<Companion>(*loaded, "companion");
  for (const Ref<WaveSpawn>& spawn : _waveSpawns)
    if (const SceneObject* loaded = spawn ? TryGetLoaded(spawn->GetAssetReference()) : nullptr)
      spawn->AssignLoadedAsset(*loaded);
  _isLoaded = true;
}

void CharacterAssetsController::ReleaseData() {
  if (!std::exchange(_isLoaded, false)) return;
  // The map is emptied before the first release, so no lookup can find an operation that has been
  // given back.
  for (const auto& [key, operation] : std::exchange(_characterLoadOperationsByAssetReference, {}))
    GetLoadingContext().TryRelease(operation);
  _heroAssetToLoad = {};
  _heroPrefab = nullptr;
  _companionAssetsToLoadByCompanionId.clear();
  _companionPrefabsById.clear();
  _waveSpawns.clear();
}

// The id is taken by value because the coroutine still needs it after the wait. Its reference also
// joins the companions to load, so a later LoadDataAsync() includes it.
Task<Ref<Companion>> CharacterAssetsController::LoadCompanionAsync(Text companionId) {
  if (const Ref<Companion>* known = _companionPrefabsById.find(companionId)) co_return *known;
  if (!_characterDatabase.GetTemplateById(companionId)) co_return nullptr;
  _companionAssetsToLoadByCompanionId[companionId] = GetMissionPrefab(companionId);
  const Ref<SceneObject> loaded = co_await LoadTemplateAsync(GetMissionPrefab(companionId));
  co_return _companionPrefabsById[companionId] = GetCharacterOn<Companion>(*loaded, "companion");
}

Task<Ref<AICharacter>> CharacterAssetsController::LoadMobAsync(Text mobId) {
  const MobTemplate* mob = _mobDatabase.GetTemplateById(mobId);
  if (!mob) co_return nullptr;
  const Ref<SceneObject> loaded = co_await LoadTemplateAsync(mob->AssetReference);
  co_return GetCharacterOn<AICharacter>(*loaded, "mob");
}

// After a failure the template is loaded again, so that the player's "Retry" can succeed.
Task<Ref<SceneObject>> CharacterAssetsController::LoadTemplateAsync(const AssetReference& reference) {
  // This is no coroutine: the slot is filled before the function returns, so the next request for
  // the same key finds the operation even while it is still loading.
  auto& operation = _characterLoadOperationsByAssetReference[reference.runtimeKey()];
  if (operation && operation->GetStatus() == OperationStatus::Failed)
    GetLoadingContext().TryRelease(std::exchange(operation, nullptr));
  if (!operation) operation = GetLoadingContext().Load<SceneObject>(reference, /*allowDownloads=*/true);
  return RequireLoaded(operation);
}

SceneObject* CharacterAssetsController::TryGetLoaded(const AssetReference* reference) const {
  // A missing reference, a blank key and a key that was never requested all give null, which
  // LoadDataAsync() takes as a reason to skip the entry.
  const auto* operation = NamesATemplate(reference)
                              ? _characterLoadOperationsByAssetReference.find(reference->runtimeKey())
                              : nullptr;
  return operation ? (*operation)->GetResult().get() : nullptr;
}

}  // namespace Tessarin
