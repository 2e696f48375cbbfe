#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// Something that a figure can wear or hold.
struct EquipmentPart {
  Text Id;
  Ref<SceneObject> Item;         // The template of the part.
  bool IsSharingJoints = false;  // Its skin follows the figure's skeleton.
};

// Parts that take the same place on a figure.
struct EquipmentCategory {
  Text CustomizationName;
  Text ParentBone;
  List<EquipmentPart> Items;

  // Returns a random part, or null when there are none. The first and the last part are half as likely as the
  // others.
  const EquipmentPart* GetRandomItem() const;
};

// Functions for the joints of figures, and for what is attached to them.
struct CharacterUtils {
  static constexpr const char* _kJointChar = "joint_Char";  // The root of a skeleton.
  static constexpr const char* _kJointHeadChar = "joint_Head_01";
  static constexpr const char* kJointWeaponLT = "joint_Weapon_Left";
  static constexpr const char* kJointWeaponRT = "joint_Weapon_Right";

  // Returns the first active joint with that name, which may be the figure itself, or null.
  static SceneObject* GetCharacterJoint(const Ref<SceneObject>& character, std::string_view jointToFind);
  // Attaches the skins of the new model to the master's joints that have the same names with the prefix. The
  // model's own skeleton is removed.
  static void ShareSkeleton(SceneObject& masterJointChar, SceneObject& newSkinnedModel,
                            const std::string& masterNameSpace);
  // Creates a copy below the parent. Returns null for a part without a template.
  static SceneObject* SpawnEquipment(const EquipmentPart& item, SceneObject& parent,
                                     const Ref<SceneObject>& masterJointChar);
  static const EquipmentCategory* GetEquipmentCategory(std::span<const EquipmentCategory> categories,
                                                       std::string_view equipmentTypeName);
};

}  // namespace Tessarin
