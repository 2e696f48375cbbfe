#pragma once
#include "Data/Tags/SetPieceTemplate.h"
#include "Game/Missions/Room/TagFilteringObject.h"
#include "Utilities/Collections/Weighted.h"

namespace Tessarin {

class Encounter;

struct SetPieceSpawnZoneFields {
  bool _useSpawnZoneRotation = false;  // Otherwise the set piece has no rotation in the world.
  bool _isEncounterOptional = false;
};

// A place in a layout for one set piece. Zones prefer templates that no other zone uses, so a set piece is
// repeated in a room only if there are no others that match.
class SetPieceSpawnZone : public TagFilteringObject<SetPieceTemplate>, SetPieceSpawnZoneFields {
 public:
  bool UseSpawnZoneRotation() const { return _useSpawnZoneRotation; }
  // Returns null if the set piece has none.
  const Ref<Encounter>& GetEncounter() const { return _encounter; }

  // The layout calls these three functions in this order.
  // Replaces the zone's masks for the tag sets in the list.
  void SetMissionTags(const List<Tag>& missionTags);
  const SetPieceTemplate* SelectTemplateByTags(Random& random) override;
  void Initialize(Encounter* encounter);

 protected:
  void onDestroyed() override;

 private:
  Ref<const SetPieceTemplate> _selected;
  Ref<Encounter> _encounter;
};

enum class DebugOutlineType { Traversal, DeadEnd, None, Regular };

struct SetPieceGizmoFields {
  Color CircleColor{1, 0, 0, 1}, BlockedEdgeColor{1, 0, 1, 1}, EdgeColor{0, 0, 1, 1};
  float Radius = 1, OutlineRadius = 1.5f;
  DebugOutlineType OutlineType = DebugOutlineType::None;
  float DeadEndAngle = 180, NavigationAngle = 45;
  bool DrawGizmo = true;
};
// Shows designers the size and the entrances of a set piece. The game doesn't use it.
class SetPieceGizmo : public Component, public SetPieceGizmoFields {};

using WeightedAssetReference = Weighted<AssetReference>;

}  // namespace Tessarin
