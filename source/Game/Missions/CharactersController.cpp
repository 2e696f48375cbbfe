/*
 * Creates the characters of a mission, keeps the lists of those in play and removes them at the
 * end. SetCommonRoomParameters() has to come first, then Initialize() makes the hero, the mobs and
 * the companions in this order, because later steps use the hero and the AI context that
 * AddCharacter() sets up for him. During the fight, events bring in claimed rewards and take
 * knocked-out mobs off the lists. CleanUp() destroys the characters still listed, unsubscribes
 * from the rewards and clears the shared AI context.
 */
#include "Game/Missions/CharactersController.h"

#include "Core/ActionModeGameConstants.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/AI/Tasks/AIContext.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"
#include "Game/Missions/CharacterAssetsController.h"
#include "Game/Missions/HeroSpawner.h"
#include "Game/Missions/MissionController.h"
#include "Game/Missions/Room/CharacterUIMap.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/MobSpawner.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Cameras/VirtualCamera.h"
#include "Game/Presentation/Widgets/AmmoWidget.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {

// The loader is built from `_dependencies` and not from the parameter, which has been moved from
// by then. Members are initialized in the order of their declaration, so `_dependencies` has to be
// declared before the loader.
CharactersController::CharactersController(const GameDefinitions& definitions, const Databases& databases,
                                           Dependencies dependencies)
    : _dependencies(std::move(dependencies)),
      _actionModeDataLoader(std::make_shared<ActionModeDataLoader>(
          definitions.GetGameContent(), databases, _dependencies.Mission->GetFacts(), _dependencies.Player)),
      _barksController(definitions.GetGameContent()) {
  const MissionController& mission = *_dependencies.Mission;
  if (mission.GetChapter() && mission.GetDifficulty()) _currentAIPower = mission.GetDifficulty()->enemyPower;
  if (_dependencies.SpriteAtlases)
    _spritesContainer = _dependencies.SpriteAtlases->GetSpritesContainer().get();
  // CleanUp() removes both handlers again. They test `_hero`, since a reward may be claimed while
  // there is no hero.
  _dependencies.Rewards->OnAbilityClaimed.add(this, &CharactersController::HandleAbilityClaimed);
  _dependencies.Rewards->OnEffectClaimed.add(this, &CharactersController::HandleEffectsClaimed);
}

// Sets only the pools and the loader. Initialize() throws on such a controller, as it has no
// character assets, but CloneMob() and AddCharacter() don't need them. The barks read the content
// through the member, because the parameter has been moved from.
CharactersController::CharactersController(
    std::shared_ptr<const ActionModeDataLoader> actionModeDataLoader,
    std::shared_ptr<AssetReferencePoolsController> assetReferencePoolsController)
    : _dependencies{.Pools = std::move(assetReferencePoolsController)},
      _actionModeDataLoader(std::move(actionModeDataLoader)),
      _barksController(_actionModeDataLoader->GetGameContent()) {}

void CharactersController::SetCommonRoomParameters(Ref<LayoutController> layoutController,
                                                   const RoomCollections& room,
                                                   Ref<MuzzleLightsManager> muzzleLightsManager) {
  // The spawn point and the confiners are kept by address, so the room has to outlive their use in
  // CreateHero().
  _heroSpawnPoint = &room.SpawnPoints.GetHeroSpawnPoint();
  _layoutController = std::move(layoutController);
  _cameraConfinerCollectionController = &room.CameraConfiners;
  _muzzleLightsManager = std::move(muzzleLightsManager);
  _landmarksController = std::make_shared<LandmarksController>(room.Landmarks.GetLandmarks());
}

// Throws before anything is created if the room or the templates aren't ready. `_isInitialized` is
// set last, so it stays unset when a step fails.
void CharactersController::Initialize(const Ref<Camera>& mainCamera, int maxCompanionCount) {
  if (!_layoutController || !_dependencies.CharacterAssets || !_dependencies.CharacterAssets->IsLoaded())
    throw StateError("the characters need their room and their templates before they can be made");
  CreateHero(mainCamera);
  CreateMobInstances();
  _companionsController.Initialize(_hero, GetRoomCamera(), _layoutController->GetCommonRoomContainer());
  // The index grows only with a companion that is created. With three templates and a maximum of
  // 2, the first two get the indices 0 and 1 and the third is left out.
  for (int index = 0; const auto& [id, prefab] : _dependencies.CharacterAssets->GetCompanionPrefabsById())
    if (index < maxCompanionCount) CreateCompanion(index++, id, *prefab);
  _isInitialized = true;
}

void CharactersController::CleanUp() {
  if (_hero) _hero->Deactivate();
  // The list is emptied before the loop, so a RemoveCharacter() call during the destruction can't
  // change what is being walked through.
  for (const Ref<CharacterBase>& character : std::exchange(_allCharacters, {})) {
    if (!character) continue;
    // The object lives until the end of the frame, and its clips must raise no more events.
    if (const auto& animation = character->GetAnimationBehaviour(); animation && animation->GetAnimator())
      animation->GetAnimator()->setEnabled(false);
    character->object().destroy();
  }
  _hero = nullptr;
  _mobCharacters.clear();

  _companionsController.Clear();
  if (_landmarksController) _landmarksController->Clear();
  _barksController.CleanUp();
  // There are no rewards after the second constructor.
  if (const Ref<RewardController>& rewards = _dependencies.Rewards) {
    rewards->OnAbilityClaimed.remove(this);
    rewards->OnEffectClaimed.remove(this);
  }
  if (_aiContext) {
    *std::exchange(_aiContext, nullptr) = {};
    TreeGlobals::AIContext.value() = nullptr;
  }
  _isInitialized = false;
}

// ---- Creating the characters

void CharactersController::CreateHero(const Ref<Camera>& mainCamera) {
  const CharacterAssetsController& assets = *_dependencies.CharacterAssets;
  // The spawn point may be missing; then the spawner gets null for it.
  Hero& hero = HeroSpawner::Spawn(*assets.GetHeroPrefab(), GetLoadingParameters(assets.GetHeroId()),
                                  {this, mainCamera, _layoutController},
                                  _heroSpawnPoint ? &_heroSpawnPoint->transform() : nullptr);
  hero.IsEvacuatedByHelicopter = bool(_dependencies.BossFight);
  // Needs the loaded character data, because the limit can depend on his maximum health.
  SetLowestReachableHealth(hero);
  AddCharacter(hero);
  // AddCharacter() has just created the context with the hero's own camera, so this line must
  // follow it.
  _aiContext->Camera = GetRoomCamera();
  SpawnHealthBar(hero);
  SpawnAmmoWidget(hero);
  for (const Ref<VirtualCamera>& camera : _layoutController->GetCamerasManager()->GetVirtualCameras())
    camera->Initialize(hero, _cameraConfinerCollectionController->GetCameraConfiner());
  // Set at the very end, when the health limit, the widgets and the cameras are in place.
  hero.IsSetupCompleted = true;
}

// The hero can't be killed in the first fight of the tutorial, nor in a boss fight, from which he is
// evacuated instead.
void CharactersController::SetLowestReachableHealth(Hero& hero) const {
  std::int32_t& lowest = hero.GetCharacterData()->LowestReachableHealth;
  if (const Ref<FTUEDatabase>& tutorial = GetDatabases().FTUEDatabase;
      tutorial &&
      tutorial->FTUEMissionIdWithInvincibility == _dependencies.Mission->GetMission().identifier) {
    // The constant is a percentage: 20 becomes a share of 0.2, and with a maximum health of 1250
    // the limit is 250. The clamp keeps the limit between 0 and the maximum health.
    const float share = ActionModeGameConstants::GetFTUELowestHeroHealthPercentage() * 0.01f;
    lowest = roundToInt(std::clamp(share, 0.f, 1.f) * hero.GetMaxHealth());
  }
  // Comes second on purpose of precedence: in a boss fight its value replaces the tutorial's.
  if (_dependencies.BossFight)
    lowest = _dependencies.BossFight->GetEvacuationByHelicopterSequence()->HeroLowestReachableHealth;
}

void CharactersController::CreateMobInstances() {
  _mobCharacters =
      MobSpawner::InitializeMobCharacters(_dependencies.CharacterAssets->GetWaveSpawns(), *this,
                                          GetRoomCamera(), _layoutController, *_dependencies.MobPower);
  // Appended, because the hero is in the list already.
  _allCharacters.insert(_allCharacters.end(), _mobCharacters.begin(), _mobCharacters.end());
  for (const Ref<AICharacter>& mob : _mobCharacters) {
    if (auto* boss = dynamic_cast<BossCharacter*>(mob.get()))
      boss->TrySetBossFightData(_dependencies.Mission->GetBossFight());  // Its bar is the boss fight's.
    else
      SpawnHealthBar(*mob);
    // HandleMobCharacterKilled() relies on this subscription to keep both lists free of
    // knocked-out mobs. The hero and the companions don't get it.
    mob->OnKnockedOut.add(this, &CharactersController::HandleMobCharacterKilled);
    mob->IsSetupCompleted = true;
  }
}

void CharactersController::CreateCompanion(int index, const Text& templateId, const Companion& prefab) {
  // The cast gives null for an unknown id as well as for a character of another kind, so one check
  // covers both.
  const auto* definition =
      dynamic_cast<const CompanionTemplate*>(GetDatabases().CharacterDatabase->GetTemplateById(templateId));
  if (!definition) throw NotFoundError("the character database has no companion " + templateId);

  Companion& companion = instantiate(prefab);
  ActionModeCharacterLoadingParameters parameters = GetLoadingParameters(templateId);
  parameters.IsPlayingSpawnAnimation = false;
  companion.LoadCharacterData(parameters, {this, GetRoomCamera(), _layoutController},
                              std::array{AnimationClipSelector::Default});
  companion.Initialize(GetRoomCamera(), index, definition->CompanionId);

  // Its health is its clock: the drain is kept between the rates that empty it in its shortest and longest lifetime.
  const ActionModeCompanionData& summon = companion.GetCompanionData();
  ActionModeCharacterData& data = *companion.GetCharacterData();
  // Both rates are negative, so the shortest lifetime gives the lower bound. A maximum health of
  // 300 with lifetimes of 10 and 30 seconds keeps the regeneration between -30 and -10 per second.
  // A lifetime of 0 leaves its bound as loaded and avoids a division by zero. The data must be
  // loaded before this, since it supplies the maximum health.
  if (summon.MinLifetime > 0) data.MinHealthRegen = -companion.GetMaxHealth() / summon.MinLifetime;
  if (summon.MaxLifetime > 0) data.MaxHealthRegen = -companion.GetMaxHealth() / summon.MaxLifetime;

  _companionsController.Add(companion);
  AddCharacter(companion);
  SpawnHealthBar(companion);
  companion.IsSetupCompleted = true;
}

ActionModeCharacterLoadingParameters CharactersController::GetLoadingParameters(
    const Text& characterId) const {
  const IPlayerState& player = *_dependencies.Player;
  const CharacterSplinteredState* state = player.GetOwnedCharacters().find(characterId);
  // A character whom the player doesn't own is loaded by id alone, with the defaults for level,
  // rank, power and equipment.
  if (!state) return {.CharacterId = characterId};
  return {
      .CharacterId = characterId,
      .Level = state->data.level,
      .Rank = state->data.rank,
      .Power = PowerRatingUtils::GetPowerRating(_actionModeDataLoader->GetGameContent(), state, nullptr,
                                                player, nullptr, _dependencies.Mission->GetMissionFaction()),
      .Equipments = state->data.equipments};
}

// Needs the layout controller, so it can be called only after SetCommonRoomParameters().
const Ref<Camera>& CharactersController::GetRoomCamera() const {
  return _layoutController->GetCamerasManager()->GetMainCamera();
}

// ---- During the fight

void CharactersController::HandleMobCharacterKilled(CharacterBase& character,
                                                    const ActionModeCharacterData*) {
  // Unsubscribes first, so a mob is handled once. It only leaves the lists here; its object is not
  // destroyed.
  character.OnKnockedOut.remove(this);
  RemoveCharacter(character);
}

void CharactersController::HandleAbilityClaimed(bool isHero, const Text& abilityId) {
  // Abilities claimed for somebody other than the hero are ignored.
  if (isHero && _hero) _hero->GetAbilitiesController()->AddAbility(abilityId);
}

void CharactersController::HandleEffectsClaimed(const Text& effectId) {
  if (!_hero) return;
  const ActionModeDataLoader& loader = *_actionModeDataLoader;
  ActionModeCharacterData* data = _hero->GetCharacterData().get();
  // A single effect takes precedence: an id that names both an effect and a list applies only the
  // effect.
  if (const Effect* effect = loader.TryGetEffect(effectId)) {
    _hero->TryApplyEffect(loader.LoadEffect(data, *effect), _hero.get());
  } else if (const EffectList* list = loader.TryGetEffectList(effectId)) {
    std::vector<EffectDataPtr> effects;
    for (const auto& [key, each] : list->effects) effects.push_back(loader.LoadEffect(data, each));
    // The list is applied as a whole or not at all. For this reason its effects are loaded first
    // and checked together before the first one is applied.
    if (!_hero->GetEffectsController()->CanApplyEffects(effects)) return;
    for (const EffectDataPtr& each : effects) _hero->TryApplyEffect(each, _hero.get());
  } else {
    logError("Couldn't find Effect or EffectList with Id: '" + effectId + "'.");
  }
}

const Databases& CharactersController::GetDatabases() const { return _actionModeDataLoader->GetDatabases(); }

void CharactersController::AddCharacter(CharacterBase& character) {
  _allCharacters.emplace_back(&character);
  auto* hero = dynamic_cast<Hero*>(&character);
  if (!hero) return;
  _hero = hero;
  // The member and the global share one context, so the camera that CreateHero() sets afterwards
  // also reaches the behaviour trees. Adding another hero replaces the context and both globals.
  TreeGlobals::AIContext.value() = _aiContext =
      std::make_shared<AIContext>(AIContext{hero->GetMainCamera(), hero});
  TreeGlobals::HeroGameObject.value() = &hero->object();
}

// Only forgets the character: its object and its event handlers are left to the caller. A
// character who is not listed changes nothing.
void CharactersController::RemoveCharacter(CharacterBase& character) {
  std::erase(_allCharacters, &character);
  std::erase_if(_mobCharacters, [&](const Ref<AICharacter>& mob) { return mob.get() == &character; });
  if (_hero.get() == &character) _hero = nullptr;
}

AICharacter& CharactersController::CloneMob(const AICharacter& mob) {
  AICharacter& copy = instantiate(mob);
  // The copy of a pack leader would be a leader as well, and the pack would have two.
  if (copy.GetPackBehaviour()) copy.GetPackBehaviour()->IsLeader = false;
  const ActionModeCharacterData& data = *mob.GetCharacterData();
  // Level, rank and power come from the living mob's data, so the copy matches the mob as it was
  // loaded for this mission and not the bare template.
  copy.LoadCharacterData({.CharacterId = data.CharacterId,
                          .Faction = data.Faction,
                          .Level = data.CharacterLevel,
                          .Rank = data.CharacterRank,
                          .Power = data.CharacterPower,
                          .IsPlayingSpawnAnimation = false,
                          .IsInitializingProjectilePool = false},
                         mob.GetSurroundings(), std::array{AnimationClipSelector::Default});
  copy.OnKnockedOut.add(this, &CharactersController::HandleMobCharacterKilled);
  // The copy joins `_allCharacters`, so CleanUp() destroys it too, but not `_mobCharacters`.
  AddCharacter(copy);
  SpawnHealthBar(copy);
  // Returned inactive, so the caller can place it before activating it.
  copy.object().setActive(false);
  copy.IsSetupCompleted = true;
  return copy;
}

// Supplies the services that the second constructor doesn't take. Call it before characters are
// added through CloneMob(), because a health bar receives the localization when it is spawned.
void CharactersController::SetWidgetServices(Ref<const ILocalizationProvider> localizationProvider,
                                             Ref<const SpritesContainer> spritesContainer) {
  _dependencies.Localization = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
}

void CharactersController::SpawnHealthBar(CharacterBase& character) const {
  const Ref<UnderfootWidget>& ring = character.GetTargetWidgets().OwnUnderfootWidget;
  // The bar is attached to the ring under the character's feet, so a character without a ring gets
  // none. The same holds for a type that has no bar in the map.
  if (!ring) return;
  const CharacterUIMap& map = *character.GetLayoutController()->GetCharacterUIMap();
  if (const HealthBar* bar = map.TryGetHealthBarPrefab(character.GetCharacterData()->CharacterType))
    instantiate(*bar, &ring->object()).Initialize(character, _dependencies.Localization);
}

void CharactersController::SpawnAmmoWidget(Hero& hero) const {
  // Guards the accesses in the next lines, which go through the abilities and the map.
  if (!hero.GetAbilitiesController() || !hero.GetLayoutController()->GetCharacterUIMap()) return;
  const AbilityDataPtr& weapon = hero.GetAbilitiesController()->GetPlayerMainAbility();
  const LayoutController& layout = *hero.GetLayoutController();
  const Ref<AmmoWidget>& widget = layout.GetCharacterUIMap()->GetHeroAmmoWidgetPrefab();
  // A main weapon with a cooldown of 0 or less gets no ammo display, nor does a hero who can't
  // shoot.
  if (!weapon || weapon->Cooldown <= 0 || !widget || !hero.GetShootingBehaviour()) return;
  instantiate(*widget, &layout.GetCommonRoomContainer()->GetAmmoContainer()->object())
      .Initialize(_dependencies.Localization, *hero.GetShootingBehaviour());
}

// Reaches the characters listed at this moment, so it has to follow Initialize() to include the
// hero, the mobs and the companions. Characters without a visual are skipped.
void CharactersController::SetWeatherScenarioOnCharacters(Ref<const WeatherScenario> weatherScenario) {
  _currentWeatherScenario = std::move(weatherScenario);
  for (const Ref<CharacterBase>& character : _allCharacters)
    if (character && character->GetCharacterVisual())
      character->GetCharacterVisual()->SetCharacterRimLightIntensity(_currentWeatherScenario.get());
}

}  // namespace Tessarin
