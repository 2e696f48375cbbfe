#pragma once
#include "engine/rendering/Material.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct ArtViewerEquipmentPart {
  Ref<SceneObject> Item;         // The template of the part.
  bool IsSharingJoints = false;  // Its skin follows the figure's skeleton.
  Ref<Material> MaterialOverride;
};

struct ArtViewerEquipmentCategory {
  Text CustomizationName;
  Text ParentBone;                     // The joint to which the parts are attached.
  std::int32_t DefaultEquipment = -1;  // -1 is none.
  List<ArtViewerEquipmentPart> Items;
};

struct ArtViewerEquipmentFields {
  List<ArtViewerEquipmentCategory> _categories;
};

// Stands on a model of the art viewer and lists the equipment that it can have.
class ArtViewerEquipment final : public Component, ArtViewerEquipmentFields {
 public:
  using EquipmentPart = ArtViewerEquipmentPart;
  struct EquipmentCategory : ArtViewerEquipmentCategory {
    Ref<SceneObject> EquipmentInstance;  // The part that is shown.
  };
  std::vector<EquipmentCategory> Equipments;

 protected:
  void onCreated() override {
    for (const ArtViewerEquipmentCategory& category : _categories) Equipments.push_back({category, nullptr});
  }
};

}  // namespace Tessarin
