#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// Something that a figure can wear or hold.
struct EquipmentPart {
  Text Id;
  Ref<SceneObject> Item;         // The template.
  bool IsSharingJoints = false;  // Its skin follows the figure's skeleton.
};

// Parts that take the same place on a figure.
struct EquipmentCategory {
  Text CustomizationName;
  Text ParentBone;
  List<EquipmentPart> Items;

  // The first and the last part come half as often as the others. Null when there are none.
  const EquipmentPart* GetRandomItem() const;
};

// The joints of figures, and what hangs on them.
struct CharacterUtils {
  static constexpr const char* _kJointChar = "joint_Char";  // The root of a skeleton.
  static constexpr const char* _kJointHeadChar = "joint_Head_01";
  static constexpr const char* kJointWeaponLT = "joint_Weapon_Left";
  static constexpr const char* kJointWeaponRT = "joint_Weapon_Right";

  // The first active one of that name, the figure itself included; null when there is none.
  static SceneObject* GetCharacterJoint(const Ref<SceneObject>& character, std::string_view jointToFind);
  // The skins of the new model follow the master's joints of the same names, with the prefix before them. Its own
  // skeleton is removed.
  static void ShareSkeleton(SceneObject& masterJointChar, SceneObject& newSkinnedModel,
                            const std::string& masterNameSpace);
  // A copy below the parent, or null for a part without a template.
  static SceneObject* SpawnEquipment(const EquipmentPart& item, SceneObject& parent,
                                     const Ref<SceneObject>& masterJointChar);
  static const EquipmentCategory* GetEquipmentCategory(std::span<const EquipmentCategory> categories,
                                                       std::string_view equipmentTypeName);
};

}  // namespace Tessarin
