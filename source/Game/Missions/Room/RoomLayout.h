#pragma once
#include "GameData/Common.h"
#include "engine/scene/Component.h"
#include "framework/AddressableAssets/ILoadingContext.h"

namespace engine {
class Random;
}

namespace Tessarin {

class SetPieceSpawnZone;
class Waypoint;

// An empty list is filled with all components below the layout's object.
struct RoomLayoutFields {
  List<Ref<SetPieceSpawnZone>> _spawnZones;  // They choose their set pieces in this order.
  List<Ref<Waypoint>> _waypoints;
};

// A variant of a shell: its ground, and the places for set pieces.
class RoomLayout : public Component, RoomLayoutFields {
 public:
  const List<Ref<Waypoint>>& GetWaypoints() const { return _waypoints; }

  // All active zones choose their set pieces before the function returns. The set pieces are placed when all
  // of them are loaded.
  Task<> SpawnSetPiecesAsync(Random& random, const List<Tag>& missionTags,
                             std::shared_ptr<ILoadingContext> loadingContext);
  static void SpawnSetPiece(const SceneObject& setPieceTemplateObject, SetPieceSpawnZone& spawnZone);
  void ReleaseSetPieces();  // Releases only the assets. The objects are destroyed with the shell.

 protected:
  void validate() override;

 private:
  using SetPieceLoad = std::shared_ptr<IAddressableOperation<Ref<SceneObject>>>;
  struct Placement {
    Ref<SetPieceSpawnZone> Zone;
    SetPieceLoad Load;
  };

  Task<> PlaceWhenLoadedAsync(std::vector<Placement> placements);

  std::shared_ptr<ILoadingContext> _loadingContext;
  Map<SetPieceLoad> _loadedSetPieces;  // By their keys.
};

}  // namespace Tessarin
