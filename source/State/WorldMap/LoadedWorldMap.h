#pragma once
#include "State/SessionServices.h"
#include "engine/assets/Atlas.h"
#include "framework/AddressableAssets/ILoadingContext.h"

namespace Tessarin {

class AssetReferencePoolsController;
class ChapterSetupController;
class MissionSetupController;
class MultiSourceSpriteController;
class WorldMapCharacterVisualsContainer;
class WorldMapCharacterVisualsController;
class WorldMapContainer;
class WorldMapContainerBridge;
class WorldMapController;
struct LastPlayedMissionData;

// The scene of the world map, and everything that exists only with it. The WorldMapState loads a new one at
// each entry, in the order of these functions. It unloads it after leaving, even if the load has not ended by
// then.
class LoadedWorldMap final : public Service {
 public:
  explicit LoadedWorldMap(const SessionServices& services);

  Task<> LoadSpeakerAsync();
  Task<> LoadSceneAsync();
  void CreateControllers(const LastPlayedMissionData* lastPlayedMission);
  Task<> WarmUpShadersAsync();
  Task<> UnloadAsync();

  void PostEvent(const Text& soundEvent) const;  // Plays the sound at the map's camera.

  // These are null until they are created.
  const std::shared_ptr<WorldMapController>& GetWorldMapController() const { return _worldMapController; }
  const std::shared_ptr<ChapterSetupController>& GetChapterSetupController() const {
    return _chapterSetupController;
  }
  const std::shared_ptr<MissionSetupController>& GetStandardMissionSetupController() const {
    return _standardMissionSetupController;
  }
  const std::shared_ptr<WorldMapCharacterVisualsContainer>& GetCharacterVisualsContainer() const {
    return _characterVisualsContainer;
  }
  // The pictures of chapters and events.
  const std::shared_ptr<MultiSourceSpriteController>& GetEventsSpritesController() const {
    return _eventsSpritesController;
  }

 private:
  void CreateCharacterVisuals();
  void ThrowIfLeft() const;  // Ends a load that is still running after its state.

  const SessionServices _services;
  std::shared_ptr<ILoadingContext> _loadingContext;
  std::optional<Task<Ref<Atlas>>> _speakerAtlas;
  std::shared_ptr<IAddressableOperation<Ref<Scene>>> _sceneLoad;
  std::shared_ptr<WorldMapContainerBridge> _containerBridge;
  Ref<WorldMapContainer> _container;
  Ref<SceneObject> _poolStorageParent;  // The unused objects of the map's pools wait below it.
  std::shared_ptr<AssetReferencePoolsController> _assetReferencePoolsController;
  std::shared_ptr<WorldMapController> _worldMapController;
  std::shared_ptr<ChapterSetupController> _chapterSetupController;
  std::shared_ptr<MissionSetupController> _standardMissionSetupController;
  std::shared_ptr<WorldMapCharacterVisualsController> _characterVisualsController;
  std::shared_ptr<WorldMapCharacterVisualsContainer> _characterVisualsContainer;
  std::shared_ptr<MultiSourceSpriteController> _eventsSpritesController;
  bool _isLeft = false;
};

}  // namespace Tessarin
