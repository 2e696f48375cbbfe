/*
 * Builds the room of a mission in one coroutine that runs a fixed table of steps, one after the
 * other. OnEnter starts it, and GetTransition and HasFailed only look at the stored task. The
 * order matters: the first step creates the controllers that the others fill, and the animations
 * and sequences need the characters. The weather scenario chosen with the layout is kept in a
 * member, because the wind, the effects and the characters use it later. Once all steps are done,
 * the main camera starts to render and the state moves on to WaitOnEnterMission.
 */
#include "State/Mission/PrepareMissionState.h"

#include "Core/AssetLoader/CharacterAnimationAssetsController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Animation/AnimationTemplate.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Rendering/ShaderVariantCollectionDatabase.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Templates/Databases.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharacterAssetsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/CulledVfxCollectionController.h"
#include "Game/Presentation/VFXPlayerCollectionController.h"
#include "Game/Presentation/Weather/WeatherScenarioUtils.h"
#include "Game/Presentation/Widgets/FloatingRewardTextPooler.h"
#include "GameData/GameContent.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionScreens.h"
#include "State/Mission/WaitOnEnterMission.h"
#include "State/Sequences/DialogManager.h"
#include "State/Tutorial/FTUEController.h"
#include "TechnicalArt/AddressableLODGroupCollectionController.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Mission/MissionLoadView.h"
#include "engine/core/OnExit.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

constexpr int kMaxCompanionCount = 3;

// The task is kept in a member, so that the coroutine lives as long as the state and its outcome
// can be asked for in later frames.
void PrepareMissionState::OnEnter() { Catch(_prepareMissionTask.emplace(PrepareMissionAsync())); }

// This is false before the start, while the task runs and after a success. It is true only when
// the task has ended in another way, such as by an exception.
bool PrepareMissionState::HasFailed() const {
  return _prepareMissionTask && _prepareMissionTask->done() && !CompletedSuccessfully(_prepareMissionTask);
}

// A failed task never leads to a transition from here. The state stays where it is, and HasFailed
// is the sign for others to act.
Transition PrepareMissionState::GetTransition() {
  if (!CompletedSuccessfully(_prepareMissionTask)) return Transition::None();
  return Transition::Sibling<WaitOnEnterMission>(GetParameters<MissionRun>());
}

Task<> PrepareMissionState::PrepareMissionAsync() {
  // One row of the loading table: the label under which the time is measured, the method to run,
  // and whether its end moves the loading bar.
  struct Step {
    const char* Id;
    Task<> (PrepareMissionState::*Run)();
    bool IsOnTheBar = true;
  };
  // A row can't be moved freely. LoadAnimationsAsync goes through the characters that
  // LoadCharactersAsync has set up, and PrepareSequencesAndGameUI dereferences the hero. Six of
  // the eight steps move the bar, so a change to the last column changes how many updates the
  // loading screen gets.
  static constexpr Step steps[] = {
      {"prepare_map_layout", &PrepareMissionState::PrepareLayout},
      {"load_map_layout", &PrepareMissionState::LoadMapLayoutAsync},
      {"load_shader_variants", &PrepareMissionState::LoadShaderVariantsAsync},
      {"load_ios", &PrepareMissionState::LoadInteractiveObjectsAsync},
      {"load_characters", &PrepareMissionState::LoadCharactersAsync},
      {"load_animations", &PrepareMissionState::LoadAnimationsAsync},
      {"load_scripted_sequences_and_game_ui", &PrepareMissionState::PrepareSequencesAndGameUI, false},
      {"update_lods", &PrepareMissionState::UpdateLODsAsync, false},
  };
  // The flag is static and outlives this state, so it must be reset on every way out. The guard
  // lives in the coroutine's frame and resets it after the last step, after an exception and when
  // the unfinished task is destroyed.
  NavSurface::collectsStaticSources = true;
  const engine::OnExit done([] { NavSurface::collectsStaticSources = false; });
  const Text missionId = GetMission().GetMissionController().GetMission().identifier;
  for (const Step& step : steps) {
    GetServices().loadingTimeHelper->BeginStep(missionId, step.Id);
    // Each step ends before the next begins. When one throws, its EndStep, the bar and all later
    // steps are skipped, and the exception ends up in the task.
    co_await (this->*step.Run)();
    GetServices().loadingTimeHelper->EndStep(missionId, step.Id);
    if (step.IsOnTheBar) GetMission().GetLoadingScreenController().UpdateLoadingState();
  }
  // This is reached only when all steps have succeeded, so the main camera isn't switched on here
  // for a half-built room.
  GetMission().GetLayoutController().GetCamerasManager()->SetIsMainCameraRendering(true);
}

Task<> PrepareMissionState::PrepareLayout() {
  MissionHelper& mission = GetMission();
  // The layout has to be ready before the controllers are created from it. Later steps take these
  // controllers from the mission without checking them.
  co_await mission.InitializeLayoutAsync();
  mission.InitializeLayoutControllers();
  mission.InitializeBossFightController();
  mission.CreateNewCharacterController();
}

// ---- The room

Task<> PrepareMissionState::LoadMapLayoutAsync() {
  MissionHelper& mission = GetMission();
  co_await mission.GetLayoutController().LoadDataAsync();
  (void)GetServices();  // Ends it here when the mission was left meanwhile.
  // Instances are created only after the check above, so a mission that was left during the wait
  // doesn't get a room any more.
  mission.GetLayoutController().CreateInstances();
  mission.SetCommonRoomParameters();

  const Ref<WeatherScenarioContainer> weather = mission.GetRoom().WeatherContainers.GetScenarioContainer();
  // The weather must be active before the effects are initialized, because the callback below
  // copies the mission's current scenario when it is created, and ActivateWeather sets that
  // scenario.
  ActivateWeather(weather.get());
  mission.ValidateRoomContext(weather.get());
  // The callback holds its own references to the container and the scenario, since it is used
  // across the wait. Effects without an ObjectEnabler are left as they are.
  co_await mission.GetCulledVfxCollectionController().InitializeAsync(
      mission.GetLayoutController().GetCamerasManager()->GetMainCamera(),
      [weather, scenario = mission.GetCurrentWeatherScenario()](SceneObject& effect) {
        if (auto* enabler = effect.find<ObjectEnabler>())
          enabler->ValidateRoomObject(scenario.get(), weather.get());
      });
  // The databases are fetched after the wait, not before it, so this call also stops the work when
  // the mission was left meanwhile.
  const Databases& databases = *GetServices().databaseController->GetDatabases();
  mission.ValidateOverdraw();
  if (weather) ApplyWind();
  mission.GetVFXPlayerCollectionController().SetWeatherScenarioForVFX(_weatherScenarioAsset);
  mission.GetVFXPlayerCollectionController().SetDatabaseForVFX(databases.MobTagDatabase);
}

void PrepareMissionState::ActivateWeather(WeatherScenarioContainer* weatherScenarioContainer) {
  MissionHelper& mission = GetMission();
  // A scenario is sought in two places: the mission's random choice first, then the default of the
  // database. If both are empty, the error is logged and loading goes on without weather.
  _weatherScenarioAsset = mission.GetRandomWeather();
  if (!_weatherScenarioAsset)
    _weatherScenarioAsset =
        GetServices().databaseController->GetDatabases()->WeatherDatabase->GetDefaultScenario();
  if (!_weatherScenarioAsset)
    return Loggers::Mission->LogError("Weather", "Weather scenario asset not found");
  // The scenario stays in the member even when the room has no container. The effects and the
  // characters still receive it, but the mission's current scenario isn't set and no wind is
  // applied.
  if (!weatherScenarioContainer)
    return Loggers::Mission->LogError("Weather", "Weather scenario Container not found");
  mission.SetCurrentWeatherScenario(_weatherScenarioAsset);
  // ApplyWeatherScenario takes no arguments, so the scenario and the common room must be handed
  // over before it is called.
  weatherScenarioContainer->Scenario = _weatherScenarioAsset;
  weatherScenarioContainer->SetCommonRoomContainer(mission.GetLayoutController().GetCommonRoomContainer());
  weatherScenarioContainer->ApplyWeatherScenario();
}

void PrepareMissionState::ApplyWind() const {
  if (!_weatherScenarioAsset || !_weatherScenarioAsset->IsUsingWind) return;
  // Several operators can share one material. The set holds each material once, so its wind
  // properties are written only once.
  std::set<Material*> windMaterials;
  GetMission().GetRoom().RoomContextOperators.GetWindSharedMaterialFromOperators(windMaterials);
  const Vec2 direction = _weatherScenarioAsset->WindDirection;
  for (Material* material : windMaterials)
    WeatherScenarioUtils::ApplyWindShaderProperties(material, direction.x, direction.y,
                                                    _weatherScenarioAsset->WindSpeed);
}

Task<> PrepareMissionState::LoadShaderVariantsAsync() {
  co_await GetServices()
      .databaseController->GetDatabases()
      ->ShaderVariantCollectionDatabase->WarmUpShaderCollectionsById("Mission",
                                                                     GetMission().GetLoadingContext());
}

Task<> PrepareMissionState::LoadInteractiveObjectsAsync() {
  co_await GetMission().GetInteractiveObjectsController()->LoadAsync();
}

// ---- The characters

Task<> PrepareMissionState::LoadCharactersAsync() {
  MissionHelper& mission = GetMission();
  co_await mission.GetCharacterAssetsController().LoadDataAsync();
  (void)GetServices();
  // The characters are set up only after their data has loaded and the check above has passed. The
  // camera comes from the layout, which an earlier step has built.
  CharactersController& characters = *mission.GetCharactersController();
  characters.Initialize(mission.GetLayoutController().GetCamerasManager()->GetMainCamera(),
                        kMaxCompanionCount);
  characters.SetWeatherScenarioOnCharacters(_weatherScenarioAsset);
}

Task<> PrepareMissionState::LoadAnimationsAsync() {
  CharacterAnimationAssetsController& animations = GetMission().GetCharacterAnimationAssetsController();
  // All templates are gathered first and then loaded in one go. Characters that join the
  // controller after this loop aren't covered by it.
  for (const Ref<CharacterBase>& character : GetMission().GetCharactersController()->GetAllCharacters())
    animations.AddEntityWithAnimationClipsToLoad(*character->GetAnimationBehaviour()->GetAnimationTemplate());
  co_await animations.LoadDataAsync();
}

// ---- The events of the room

Task<> PrepareMissionState::PrepareSequencesAndGameUI() {
  // Nothing is awaited in here. It returns a Task only to fit into the table of steps, and the
  // co_return at the end makes it a coroutine.
  const SessionServices& services = GetServices();
  MissionHelper& mission = GetMission();
  const RoomCollections& room = mission.GetRoom();
  const Ref<Hero>& hero = mission.GetCharactersController()->GetHero();
  for (const Ref<SpeechBubbleBehaviour>& bubble : room.SpeechBubbles.GetSpeechBubbleBehaviours())
    bubble->Initialize(services.localizationProvider.get());
  // The dialogue manager learns the hero before it is handed to the sequence managers in
  // InitializeScriptedSequences.
  services.dialogManager->SetSelectedHeroId(mission.GetCharacterAssetsController().GetHeroId());
  InitializeScriptedSequences();
  mission.GetScreens().SubscribeToSequenceManagers();
  PrepareInteractiveObjects();

  LayoutController& layout = mission.GetLayoutController();
  layout.InitializeTrackableComponents(room.TrackedObjects.GetTrackedObjects(), *hero,
                                       services.analyticsDispatcher, mission.UniqueMissionId);
  const CommonRoomContainer& widgets = *layout.GetCommonRoomContainer();
  widgets.GetFloatingPickupTextPooler()->Initialize(
      hero, *services.rewardController, widgets.GetGameUITransform(), services.localizationProvider.get(),
      services.spritesContainer.get());
  // The objectives only get their hero here. Their timers are started by PlayingMissionState, so
  // loading costs the player no time.
  for (const Ref<IObjective>& objective : mission.GetObjectivesController().GetCurrentObjectives())
    objective->SetHero(*hero);
  co_return;
}

void PrepareMissionState::InitializeScriptedSequences() const {
  const SessionServices& services = GetServices();
  const MissionHelper& mission = GetMission();
  // All managers get the same setup. Most of its pointers don't own anything, so the controllers
  // and services must outlive their use by the managers. The callback tests its reference to the
  // screens on each call, because it can run long after this method has returned.
  const ScriptedSequenceManager::Setup setup{
      .charactersController = mission.GetCharactersController().get(),
      .dialogManager = services.dialogManager.get(),
      .scriptedSequenceUICollection = services.scriptedSequenceHiddenBase.get(),
      .room = mission.GetRoom(),
      .exitController = mission.GetExitController().get(),
      .objectivesController = &mission.GetObjectivesController(),
      .setGameViewsActive =
          [screens = Ref(&mission.GetScreens())](bool isActive) {
            if (screens) screens->SetGameViewsActive(isActive);
          },
      .dialogOverrides = mission.GetMissionController().GetMission().dialogOverrides,
      .analyticsDispatcher = services.analyticsDispatcher.get(),
      .ftueController = services.ftueController.get()};
  for (const Ref<ScriptedSequenceManager>& manager : mission.GetScriptedSequenceManagers())
    manager->Init(setup);
}

void PrepareMissionState::PrepareInteractiveObjects() const {
  const MissionHelper& mission = GetMission();
  const Ref<LayoutController> layout = &mission.GetLayoutController();
  InteractiveObjectsController& interactiveObjects = *mission.GetInteractiveObjectsController();
  for (const Ref<InteractiveObject>& object : mission.GetRoom().InteractiveObjects.GetInteractiveObjects())
    object->Initialize({.Characters = mission.GetCharactersController().get(),
                        .Layout = layout,
                        .InteractiveObjects = &interactiveObjects,
                        .Rewards = GetServices().rewardController.get(),
                        .Localization = GetServices().localizationProvider.get()});
  // The objects must know their controllers before they are set up for boss loop 0, and the
  // objectives' rewards come last because they work on the same objects.
  mission.SetupInteractiveObjects(/*bossLoop=*/0);
  mission.GetObjectivesController().InitializeObjectiveRewards(interactiveObjects, layout);
}

Task<> PrepareMissionState::UpdateLODsAsync() {
  // The quality setting is read once, at loading. This state doesn't pass on a later change to the
  // room.
  co_await GetMission().GetAddressableLODGroupCollectionController().InitializeAddressableLODsAsync(
      TessarinQualitySettingsManager::Instance().GetSupportedFeatures().RemoveLODs);
}

}  // namespace Tessarin
