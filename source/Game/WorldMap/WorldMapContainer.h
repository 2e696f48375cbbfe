#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Data/Configurations/WorldMapConfigurations.h"
#include "TechnicalArt/MaterialOverride.h"

namespace Tessarin {

class GameObjectPoolerComponent;
class WorldMapCameraController;

struct WorldMapOverlayCanvasFields {
  Ref<SceneObject> _nodeLayer, _pathLayer;
};
// What the map's missions and paths lie on.
class WorldMapOverlayCanvas final : public Component, WorldMapOverlayCanvasFields {
 public:
  SceneObject& GetNodeLayer() const { return *_nodeLayer; }
  SceneObject& GetPathLayer() const { return *_pathLayer; }
};

struct GameObjectPoolerMapping {
  Text Key;  // The type of the missions.
  Ref<GameObjectPoolerComponent> Pooler;
};

struct WorldMapContainerFields {
  Ref<WorldMapOverlayCanvas> _mapOverlayCanvas;
  Ref<WorldMapCameraController> _worldMapCameraController;
  Ref<GameObjectPoolerComponent> _pathPooler;
  Ref<WorldMapMissionUnlockSequenceConfiguration> _unlockSequenceConfig;
  List<RevertableMaterialOverride> _eventMapMaterialOverrides;  // The look of the map during an event.
  List<GameObjectPoolerMapping> _chapterNodePoolers, _eventNodePoolers;
};

// Stands at the root of the world map's scene, and leads to all that the WorldMapController needs of it.
class WorldMapContainer final : public BridgedComponent, WorldMapContainerFields {
 public:
  // By the type of the missions, in their authored order.
  using Poolers = Map<Ref<GameObjectPoolerComponent>>;

  const Ref<WorldMapOverlayCanvas>& GetMapOverlayCanvas() const { return _mapOverlayCanvas; }
  const Ref<Tessarin::WorldMapCameraController>& GetWorldMapCameraController() const {
    return _worldMapCameraController;
  }
  const Ref<GameObjectPoolerComponent>& GetPathPooler() const { return _pathPooler; }
  const Ref<WorldMapMissionUnlockSequenceConfiguration>& GetUnlockSequenceConfig() const {
    return _unlockSequenceConfig;
  }
  List<RevertableMaterialOverride>& GetEventMapMaterialOverrides() { return _eventMapMaterialOverrides; }
  Poolers GetChapterNodePoolers() const { return SetupPoolerDictionary(_chapterNodePoolers); }
  Poolers GetEventNodePoolers() const { return SetupPoolerDictionary(_eventNodePoolers); }

 protected:
  void validate() override;

 private:
  static Poolers SetupPoolerDictionary(const List<GameObjectPoolerMapping>& mappings);
};

// Finds the container once the scene of the world map is loaded.
class WorldMapContainerBridge final : public BridgedComponentCollectionController<WorldMapContainer> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  Ref<WorldMapContainer> GetWorldMapContainer() const { return TryGetFirst(); }
};

}  // namespace Tessarin
