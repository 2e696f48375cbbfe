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

// A list that is left out has all that stand below the layout.
struct RoomLayoutFields {
  List<Ref<SetPieceSpawnZone>> _spawnZones;  // They choose in this order.
  List<Ref<Waypoint>> _waypoints;
};

// One arrangement of a shell: its ground, and the places that get set pieces.
class RoomLayout : public Component, RoomLayoutFields {
 public:
  const List<Ref<Waypoint>>& GetWaypoints() const { return _waypoints; }

  // Every active zone chooses before the call returns; the set pieces are placed when all of them are loaded.
  Task<> SpawnSetPiecesAsync(Random& random, const List<Tag>& missionTags,
                             std::shared_ptr<ILoadingContext> loadingContext);
  static void SpawnSetPiece(const SceneObject& setPieceTemplateObject, SetPieceSpawnZone& spawnZone);
  void ReleaseSetPieces();  // Only their loads. The objects go with the shell.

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
