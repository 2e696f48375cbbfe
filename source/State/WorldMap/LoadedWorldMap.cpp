/*
 * Loads the scene of the world map, builds the controllers that work on it, and takes all of it
 * down again. The scene delivers its container through a bridge, and CreateControllers builds the
 * map's controller around that container, so it needs a finished LoadSceneAsync. Objects that
 * outlive the map, such as the tutorial and FxHelper, are given references to its parts, and
 * UnloadAsync takes these back before the parts go. UnloadAsync can meet a load at any stage,
 * which is why it checks most members for null and waits for operations that still run.
 */
#include "State/WorldMap/LoadedWorldMap.h"

#include "Core/AssetLoader/AssetController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rendering/ShaderVariantCollectionDatabase.h"
#include "Data/Templates/Databases.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/WorldMapCameraController.h"
#include "Game/WorldMap/WorldMapCharacterVisualsController.h"
#include "Game/WorldMap/WorldMapContainer.h"
#include "Game/WorldMap/WorldMapController.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Session/PerformanceController.h"
#include "State/Store/UnlockDinoManager.h"
#include "State/Tutorial/FTUEController.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/Missions.h"
#include "Utilities/Device/MemoryUtils.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"
#include "engine/scene/Scenes.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

static constexpr const char* kSpeakerAtlas = "Hero_Teo_Atlas";  // He guides new players on the map.

LoadedWorldMap::LoadedWorldMap(const SessionServices& services)
    : _services(services),
      _loadingContext(services.assetController->GetAssetLoaderController()->CreateContext()),
      _eventsSpritesController(std::make_shared<MultiSourceSpriteController>(
          services.assetController->GetAssetLoaderController())) {}

// Called after a wait, since UnloadAsync may have run in the meantime. The exception keeps the
// rest of the load from creating objects that nobody would clean up.
void LoadedWorldMap::ThrowIfLeft() const {
  if (_isLeft) throw TaskCancelled();
}

void LoadedWorldMap::PostEvent(const Text& soundEvent) const {
  // Without a camera there is nothing to play the sound at, so before CreateControllers has
  // fetched the container the call does nothing.
  if (_container && _container->GetWorldMapCameraController())
    AudioController::PostEvent(soundEvent, &_container->GetWorldMapCameraController()->object());
}

// ---- Loading

Task<> LoadedWorldMap::LoadSpeakerAsync() {
  // The task is stored before it is awaited, so UnloadAsync can find it and release the atlas even
  // when the state is left during the load.
  _speakerAtlas =
      _services.spriteAtlasController->AcquireSpriteAtlasAsync(kSpeakerAtlas, /*useVariants=*/false);
  co_await *_speakerAtlas;
}

Task<> LoadedWorldMap::LoadSceneAsync() {
  // Made before the load starts, so that it is there when the scene's components arrive.
  // CreateControllers asks it for the container later.
  _containerBridge = std::make_shared<WorldMapContainerBridge>(_services.bridgedComponentDispatcher.get());
  _sceneLoad = _services.assetController->GetSceneController()->Load(
      std::string(Constants::Scenes::kWorldMap), /*allowDownloads=*/true, LoadMode::Additive);
  const Ref<Scene> scene = co_await _sceneLoad->GetTask();
  // This comes before the scene is made active and the pool is created. After leaving, UnloadAsync
  // waits for the same operation and unloads the scene itself.
  ThrowIfLeft();
  if (!scene) throw NotFoundError("the scene of the world map can't be loaded");
  Scenes::setActive(scene);

  _poolStorageParent = &SceneObject::create("WorldMapState Pool");
  _assetReferencePoolsController = std::make_shared<AssetReferencePoolsController>(
      _services.assetController->GetAssetLoaderController(), &_poolStorageParent->transform());
  // FxHelper gets a plain pointer and doesn't keep the pools alive, so UnloadAsync clears it
  // before it disposes of them.
  FxHelper::SetReferences(_assetReferencePoolsController.get());
}

void LoadedWorldMap::CreateCharacterVisuals() {
  _characterVisualsController = std::make_shared<WorldMapCharacterVisualsController>(
      _services.assetController->GetAssetLoaderController(),
      _services.databaseController->GetDatabases()->CharacterDatabase);
  // The operations capture this reference and not the shared pointer, so the container that is
  // handed out doesn't own the controller.
  const Ref visuals = _characterVisualsController.get();
  // A screen may close after the map has gone.
  _characterVisualsContainer =
      std::make_shared<WorldMapCharacterVisualsContainer>(WorldMapCharacterVisualsContainer::Operations{
          .LoadVisualAsync =
              [visuals](const auto& character) { return visuals->LoadVisualAsync(&character); },
          .ReleaseVisual =
              [visuals](const auto& character) {
                if (visuals) visuals->ReleaseCharacterVisual(&character);
              },
          .LoadLockedMaterialAsync =
              [visuals](const auto& character) { return visuals->LoadLockedMaterialAsync(&character); },
          .ReleaseLockedMaterial =
              [visuals](const auto& character) {
                if (visuals) visuals->ReleaseCharacterLockedMaterial(&character);
              }});
  // The manager belongs to the session and shows creatures with the visuals of the present map, so
  // each new map puts its own container here.
  _services.unlockDinoManager->CharacterVisualsContainer = _characterVisualsContainer;
}

void LoadedWorldMap::CreateControllers(const LastPlayedMissionData* lastPlayedMission) {
  CreateCharacterVisuals();
  FTUEController& tutorial = *_services.ftueController;
  _standardMissionSetupController = std::make_shared<MissionSetupController>();
  _standardMissionSetupController->Setup(_services.gameDefinitionDataController, _services.userDataController,
                                         MissionType::Story, Constants::MaxCompanionCount::kDefault);
  // Each dependency that is registered in this function has its counterpart in UnloadAsync, which
  // removes it by its type.
  tutorial.RegisterDependency(_standardMissionSetupController.get());

  _chapterSetupController = std::make_shared<ChapterSetupController>(
      _services.userDataController, _services.gameDefinitionDataController, _services.vantorTime);
  // The selection is set before the map's controller exists, starting from the mission that was
  // played last.
  _chapterSetupController->InitializeChapterSelection(lastPlayedMission);

  _container = _containerBridge->GetWorldMapContainer();
  // The scene has loaded but brought no container. The controllers made so far stay in their
  // members, where UnloadAsync finds them.
  if (!_container) throw NotFoundError("the scene of the world map has no container");
  _worldMapController = std::make_shared<WorldMapController>(
      _container, WorldMapController::Dependencies{
                      .gameDefinitions = _services.gameDefinitionDataController,
                      .userData = _services.userDataController,
                      .localization = _services.localizationProvider,
                      .sprites = _services.spriteAtlasController->GetSpritesContainer(),
                      .characterDatabase = _services.databaseController->GetDatabases()->CharacterDatabase,
                      .vantorTime = _services.vantorTime});
  tutorial.RegisterDependency(_worldMapController.get());
  tutorial.RegisterDependency(_container->GetWorldMapCameraController());
}

Task<> LoadedWorldMap::WarmUpShadersAsync() {
  // The shaders are loaded under this object's own context, which UnloadAsync releases near its
  // end.
  return _services.databaseController->GetDatabases()
      ->ShaderVariantCollectionDatabase->WarmUpShaderCollectionsById("WorldMap", _loadingContext);
}

// ---- Unloading

Task<> LoadedWorldMap::UnloadAsync() {
  // Set before the first wait, so that a LoadSceneAsync which resumes during the unload stops at
  // ThrowIfLeft.
  _isLeft = true;
  FTUEController& tutorial = *_services.ftueController;
  FxHelper::ClearReferences();
  _services.performanceController->Stop();
  // The tutorial lets go of the controller and the camera before the teardown and before their
  // scene is unloaded.
  tutorial.UnregisterDependency<WorldMapController>();
  tutorial.UnregisterDependency<WorldMapCameraController>();
  if (_worldMapController) _worldMapController->Teardown();

  // A load that still runs is waited for, or its scene would arrive later and stay.
  if (_sceneLoad) {
    const std::shared_ptr<SceneController> scenes = _services.assetController->GetSceneController();
    // A null scene leaves nothing to unload, but the operation itself is still released below.
    if (const Ref<Scene> scene = co_await _sceneLoad->GetTask()) co_await scenes->UnloadAsync(scene);
    scenes->Release(std::exchange(_sceneLoad, nullptr));
  }
  if (_containerBridge) _containerBridge->Dispose();
  if (_characterVisualsController) {
    _characterVisualsController->ReleaseAllCharacterVisuals();
    _characterVisualsController->Dispose();
  }
  if (_assetReferencePoolsController) {
    // The pools give back their assets before they are disposed of, and the parent of their unused
    // objects is destroyed after that.
    _assetReferencePoolsController->ReleaseAssets();
    _assetReferencePoolsController->Dispose();
  }
  if (_poolStorageParent) _poolStorageParent->destroy();

  _services.ftueController->UnregisterDependency<MissionSetupController>();
  _services.missionBannerSpriteController->ReleaseAllSprites();
  _eventsSpritesController->ReleaseAllSprites();
  _eventsSpritesController->Dispose();
  _services.sessionUI->UnloadWorldmapViews();
  if (_speakerAtlas) {
    // The atlas may still be loading. It is released only if the load succeeded and gave an atlas,
    // so that each release matches an acquisition.
    co_await _speakerAtlas->settled();
    if (CompletedSuccessfully(_speakerAtlas) && _speakerAtlas->result())
      _services.spriteAtlasController->ReleaseSpriteAtlas(kSpeakerAtlas);
  }
  _services.assetController->GetAssetLoaderController()->ReleaseContext(_loadingContext);
  // Has to come last: only what the steps above have let go of counts as unused.
  co_await MemoryUtils::UnloadUnusedAssetsFullyAsync();
}

}  // namespace Tessarin
