#pragma once
#include "engine/rendering/Material.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct ArtViewerEquipmentPart {
  Ref<SceneObject> Item;         // The template.
  bool IsSharingJoints = false;  // Its skin follows the figure's skeleton.
  Ref<Material> MaterialOverride;
};

struct ArtViewerEquipmentCategory {
  Text CustomizationName;
  Text ParentBone;                     // The joint on which its parts hang.
  std::int32_t DefaultEquipment = -1;  // -1 is none.
  List<ArtViewerEquipmentPart> Items;
};

struct ArtViewerEquipmentFields {
  List<ArtViewerEquipmentCategory> _categories;
};

// On a model of the art viewer: what it can wear and hold.
class ArtViewerEquipment final : public Component, ArtViewerEquipmentFields {
 public:
  using EquipmentPart = ArtViewerEquipmentPart;
  struct EquipmentCategory : ArtViewerEquipmentCategory {
    Ref<SceneObject> EquipmentInstance;  // The part on show.
  };
  std::vector<EquipmentCategory> Equipments;

 protected:
  void onCreated() override {
    for (const ArtViewerEquipmentCategory& category : _categories) Equipments.push_back({category, nullptr});
  }
};

}  // namespace Tessarin
