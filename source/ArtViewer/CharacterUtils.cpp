/*
 * Finds the joints of a figure and attaches parts to it. SpawnEquipment copies a part's template
 * below a parent and, when the part shares joints, hands the copy to ShareSkeleton. That points
 * the bones of the copy's skins at the figure's joints and then destroys the copy's own skeleton.
 */
#include "ArtViewer/CharacterUtils.h"

#include "engine/maths/Random.h"
#include "engine/maths/Scalar.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {

const EquipmentPart* EquipmentCategory::GetRandomItem() const {
  if (Items.empty()) return nullptr;
  const float last = static_cast<float>(Items.size() - 1);
  // Rounding gives both ends only half a step. With 3 items the number lies between 0 and 2: up to
  // about 0.5 it gives item 0, from there to about 1.5 item 1, and above that item 2.
  return &Items[static_cast<std::size_t>(roundToInt(Random::cosmetic().floatIn(0, last)))];
}

SceneObject* CharacterUtils::GetCharacterJoint(const Ref<SceneObject>& character,
                                               std::string_view jointToFind) {
  // An inactive object ends the search for everything below it too.
  if (!character || !character->activeSelf()) return nullptr;
  if (character->name() == jointToFind) return character.get();
  for (SceneObject* child : character->children())
    if (SceneObject* found = GetCharacterJoint(child, jointToFind)) return found;
  return nullptr;
}

// Leaves out the new model, which may be attached to the figure already, and models that are being destroyed,
// because their joints will be gone soon.
static void CollectJoints(SceneObject& joint, const SceneObject& newSkinnedModel,
                          std::map<std::string, SceneObject*>& joints) {
  if (&joint == &newSkinnedModel || joint.beingDestroyed()) return;
  // When two joints have the same name, the one visited later replaces the earlier one.
  joints[joint.name()] = &joint;
  for (SceneObject* child : joint.children()) CollectJoints(*child, newSkinnedModel, joints);
}

void CharacterUtils::ShareSkeleton(SceneObject& masterJointChar, SceneObject& newSkinnedModel,
                                   const std::string& masterNameSpace) {
  std::map<std::string, SceneObject*> joints;
  CollectJoints(masterJointChar, newSkinnedModel, joints);
  for (SkinnedRenderer* skin : newSkinnedModel.findAllBelow<SkinnedRenderer>()) {
    for (Ref<Transform>& bone : skin->bones) {
      // With the prefix "A_", the bone "Arm" follows the joint "A_Arm". A bone without a match
      // becomes null but keeps its place, because a skin refers to its bones by their position in
      // the list.
      const auto joint = bone ? joints.find(masterNameSpace + bone->object().name()) : joints.end();
      bone = joint == joints.end() ? nullptr : &joint->second->transform();
    }
  }
  // This must come after the loop, which still reads the names of the old bones.
  if (SceneObject* ownSkeleton = GetCharacterJoint(&newSkinnedModel, _kJointChar)) ownSkeleton->destroy();
}

SceneObject* CharacterUtils::SpawnEquipment(const EquipmentPart& item, SceneObject& parent,
                                            const Ref<SceneObject>& masterJointChar) {
  if (!item.Item) return nullptr;
  SceneObject& copy = instantiate(*item.Item, &parent);
  for (Renderer* renderer : copy.findAllBelow<Renderer>(Search::All)) renderer->receivesShadows = false;
  if (item.IsSharingJoints && masterJointChar) ShareSkeleton(*masterJointChar, copy, "");
  return &copy;
}

const EquipmentCategory* CharacterUtils::GetEquipmentCategory(std::span<const EquipmentCategory> categories,
                                                              std::string_view equipmentTypeName) {
  const auto found = std::ranges::find_if(categories, [&](const EquipmentCategory& category) {
    return category.CustomizationName == equipmentTypeName;
  });
  // The pointer leads into the caller's categories, so it is valid only as long as they are.
  return found == categories.end() ? nullptr : &*found;
}

}  // namespace Tessarin
