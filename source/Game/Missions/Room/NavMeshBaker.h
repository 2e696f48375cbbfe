#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "engine/assets/Asset.h"
#include "engine/navigation/NavSurface.h"

namespace Tessarin {

struct NavMeshBakerFields {
  List<Ref<NavSurface>> _surfaces;  // Rebuilt in this order.
  Vec3 _center, _size{1, 1, 1};     // The volume of the bake, for designers. The game doesn't use it.
};

// Lists the navigation surfaces of a room, one for each kind of agent.
class NavMeshBaker : public BridgedComponent, NavMeshBakerFields {
 public:
  const List<Ref<NavSurface>>& GetSurfaces() const { return _surfaces; }
  Vec3 GetCenter() const { return _center; }
  Vec3 GetSize() const { return _size; }
};

struct NavMeshSurfaceSettingsFields {
  float _voxelSize = 1 / 15.f;
  int _tileSize = 256;  // In voxels.
};

// The resolution for the surfaces of rooms in the editor. Each surface has its own copy for the game.
class NavMeshSurfaceSettings : public Asset, NavMeshSurfaceSettingsFields {
 public:
  float GetVoxelSize() const { return _voxelSize; }
  int GetTileSize() const { return _tileSize; }
};

}  // namespace Tessarin
