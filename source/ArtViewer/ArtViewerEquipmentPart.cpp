/*
 * Gives each equipment category of the model a pair of buttons and attaches, swaps or removes its
 * parts. GetModelEquipment has to run first: it creates the controllers in the order of the
 * categories, so one index serves both lists in all other functions. A controller's Value says
 * which part is shown, and the category's EquipmentInstance is the object itself, so the two must
 * change together.
 */
#include "ArtViewer/ArtViewerCustomizationController.h"
#include "ArtViewer/ArtViewerEquipment.h"
#include "ArtViewer/CharacterUtils.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::ArtViewerEquipment, engine::Component,
                               Tessarin::ArtViewerEquipmentFields>;

namespace Tessarin {

void ArtViewer::GetModelEquipment() {
  _currentEquipmentBank = _current3DModel->find<ArtViewerEquipment>();
  // With no controllers created, LoadDefaultEquipment has nothing to loop over.
  if (!_currentEquipmentBank || !EquipmentControllerTemplate || !EquipmentControllerParent) return;
  for (int i = 0; i < std::ssize(_currentEquipmentBank->Equipments); ++i) {
    ArtViewerEquipment::EquipmentCategory& category = _currentEquipmentBank->Equipments[i];
    auto& controller = instantiate(*EquipmentControllerTemplate, EquipmentControllerParent.get());
    controller.object().setActive(true);
    controller.CustomizationText->setText("   " + category.CustomizationName);
    controller.EquipmentIndex = i;
    controller.parentArtViewer = this;
    controller.NextButton->onClicked.add(&controller, &ArtViewer_EquipmentController::OnNextButtonClick);
    controller.PreviousButton->onClicked.add(&controller,
                                             &ArtViewer_EquipmentController::OnPreviousButtonClick);
    _equipmentControllers.emplace_back(&controller);
    // Despite its name, this is the leftover tail that remove returns, and it is erased next.
    // PlaceEquipment dereferences Item, so parts without a template must go. Afterwards all
    // indices, DefaultEquipment included, count only the remaining parts.
    const auto filled = std::ranges::remove(category.Items, nullptr, &ArtViewerEquipmentPart::Item);
    category.Items.erase(filled.begin(), filled.end());
  }
}

void ArtViewer::LoadDefaultEquipment() {
  for (int i = 0; i < std::ssize(_equipmentControllers); ++i) {
    const auto& category = _currentEquipmentBank->Equipments[i];
    // Skips -1 as well as an index past the end; Value then stays at -1.
    if (category.DefaultEquipment < 0 || category.DefaultEquipment >= std::ssize(category.Items)) continue;
    InstantiateSpecificEquipmentPart(i, category.DefaultEquipment);
    // The buttons step on from Value, so it has to match the part just attached.
    _equipmentControllers[i]->Value = category.DefaultEquipment;
  }
}

// Having none is one step of the cycle: with three parts, Value goes -1, 0, 1, 2 and back to -1.
// The old part is destroyed in any case.
void ArtViewer::SetNextEquipment(int equipmentIndex) {
  auto& category = _currentEquipmentBank->Equipments[equipmentIndex];
  if (category.Items.empty()) return;
  if (const auto instance = std::exchange(category.EquipmentInstance, nullptr)) instance->destroy();
  int& value = _equipmentControllers[equipmentIndex]->Value;
  if (++value < std::ssize(category.Items))
    InstantiateEquipmentPart(equipmentIndex);
  else
    value = -1;
}

void ArtViewer::SetPreviousEquipment(int equipmentIndex) {
  auto& category = _currentEquipmentBank->Equipments[equipmentIndex];
  if (category.Items.empty()) return;
  if (const auto instance = std::exchange(category.EquipmentInstance, nullptr)) instance->destroy();
  int& value = _equipmentControllers[equipmentIndex]->Value;
  // From 0 this reaches -1, which shows nothing. From -1 it reaches -2, which becomes the last
  // part, 2 of three.
  if (--value == -1) return;
  if (value < -1) value = static_cast<int>(category.Items.size()) - 1;
  InstantiateEquipmentPart(equipmentIndex);
}

// A part that the buttons attach is moved to the joint, whatever the place in its template.
void ArtViewer::InstantiateEquipmentPart(int equipmentIndex) {
  // Both callers have already brought Value into the range of the items.
  SceneObject* part = PlaceEquipment(equipmentIndex, _equipmentControllers[equipmentIndex]->Value);
  part->transform().setLocalPosition({});
  part->transform().setLocalRotation({});
}

// Leaves the part where its template puts it, and leaves Value to the caller.
void ArtViewer::InstantiateSpecificEquipmentPart(int equipmentIndex, int itemIndex) {
  auto& category = _currentEquipmentBank->Equipments[equipmentIndex];
  if (const auto instance = std::exchange(category.EquipmentInstance, nullptr)) instance->destroy();
  PlaceEquipment(equipmentIndex, itemIndex);
}

SceneObject& ArtViewer::GetEquipmentParent(const Text& parentBone) const {
  // A model without a skeleton root of its own has its joints right below it.
  const Ref<SceneObject>& skeleton = _masterJointChar ? _masterJointChar : _current3DModel;
  SceneObject* joint = CharacterUtils::GetCharacterJoint(skeleton, parentBone);
  // An unknown joint name falls back to the model itself, so there is always a parent.
  return joint ? *joint : *_current3DModel;
}

// Can be const although it stores the instance, because that belongs to the equipment bank and not
// to the viewer.
SceneObject* ArtViewer::PlaceEquipment(int equipmentIndex, int itemIndex) const {
  auto& category = _currentEquipmentBank->Equipments[equipmentIndex];
  const ArtViewerEquipmentPart& part = category.Items[itemIndex];
  SceneObject& instance = instantiate(*part.Item, &GetEquipmentParent(category.ParentBone));
  category.EquipmentInstance = &instance;
  // Without a skeleton root the part is still attached to its parent, but shares no joints.
  if (part.IsSharingJoints && _masterJointChar)
    CharacterUtils::ShareSkeleton(*_masterJointChar, instance, "");
  SetChildrenRenderers(instance);
  if (part.MaterialOverride)
    for (Renderer* renderer : instance.findAllBelow<Renderer>(Search::All))
      renderer->setSharedMaterial(part.MaterialOverride);
  return &instance;
}

}  // namespace Tessarin
