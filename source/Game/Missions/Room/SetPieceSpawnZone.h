#pragma once
#include "Data/Tags/SetPieceTemplate.h"
#include "Game/Missions/Room/TagFilteringObject.h"
#include "Utilities/Collections/Weighted.h"

namespace Tessarin {

class Encounter;

struct SetPieceSpawnZoneFields {
  bool _useSpawnZoneRotation = false;  // Otherwise its set piece stands unturned in the world.
  bool _isEncounterOptional = false;
};

// A place of a layout that gets one set piece. While a zone holds a template, the others prefer those that are still
// free, so a room repeats a set piece only when it has used all that fit.
class SetPieceSpawnZone : public TagFilteringObject<SetPieceTemplate>, SetPieceSpawnZoneFields {
 public:
  bool UseSpawnZoneRotation() const { return _useSpawnZoneRotation; }
  const Ref<Encounter>& GetEncounter() const { return _encounter; }  // Null when its set piece has none.

  // The layout calls these three in this order.
  // For the tag sets that they name, they replace its own masks.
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
// Tells authors how large a set piece is and where it can be entered. The game doesn't read it.
class SetPieceGizmo : public Component, public SetPieceGizmoFields {};

using WeightedAssetReference = Weighted<AssetReference>;

}  // namespace Tessarin
