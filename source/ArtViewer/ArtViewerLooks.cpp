/*
 * Builds the viewer's controls for the colours and blend shapes of the current model.
 * GetModelShaderControllers gathers the palettes and makes a row with two buttons for each named
 * customisation, while GetModelBlendShapes ties the dropdown and the slider to a skin. Both use
 * _current3DModel without a test, so it must be set before they are called.
 */
#include "ArtViewer/ArtViewerCustomizationController.h"
#include "ArtViewer/ArtViewerPalette.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::ArtViewerCustomizationController, engine::Component,
                               Tessarin::StepButtonsFields>;
template struct reflect::Class<Tessarin::ArtViewer_EquipmentController, engine::Component,
                               Tessarin::StepButtonsFields>;

namespace Tessarin {

// ---- Palettes

void ArtViewer::GetModelShaderControllers() {
  _currentPalettes.clear();
  for (ArtViewerPalette* palette : _current3DModel->findAllBelow<ArtViewerPalette>())
    _currentPalettes.emplace_back(palette);
  for (const Ref<ArtViewerPalette>& palette : _currentPalettes) {
    // This comes before the test for the row template, so the model gets its colours even in a
    // viewer without such rows.
    palette->ApplyPalettesOnMaterial();
    if (!CustoControllerTemplate || !CustomizationControllerParent) continue;
    for (int i = 0; i < std::ssize(palette->ColorCustomizations); ++i) {
      const Text& name = palette->ColorCustomizations[i].CustomizationName;
      if (name == "Blank") continue;
      auto& controller = instantiate(*CustoControllerTemplate, CustomizationControllerParent.get());
      controller.object().setActive(true);
      controller.ParentArtViewer = this;
      controller.CustomizationText->setText(name + "  ");
      // The index counts "Blank" entries too, because it has to match the place in
      // ColorCustomizations. With Skin, Blank and Hair, the rows get 0 and 2.
      controller.CustoIndex = i;
      controller.NextButton->onClicked.add(&controller, &ArtViewerCustomizationController::OnNextButtonClick);
      controller.PreviousButton->onClicked.add(&controller,
                                               &ArtViewerCustomizationController::OnPreviousButtonClick);
      _shaderControllers.emplace_back(&controller);
    }
  }
}

// The step goes to all palettes of the model, so parts that use the same index change together. A
// palette without that index only applies its colours again.
void ArtViewer::ApplyNextPaletteOnShader(int rampIndex) {
  for (const Ref<ArtViewerPalette>& palette : _currentPalettes)
    if (palette) palette->ApplyNextPaletteOnMaterial(rampIndex);
}

void ArtViewer::ApplyPreviousPaletteOnShader(int rampIndex) {
  for (const Ref<ArtViewerPalette>& palette : _currentPalettes)
    if (palette) palette->ApplyPreviousPaletteOnMaterial(rampIndex);
}

// ---- Blend shapes

void ArtViewer::GetModelBlendShapes() {
  _currentSkinnedMesh = nullptr;
  for (SkinnedRenderer* skin : _current3DModel->findAllBelow<SkinnedRenderer>()) {
    if (!skin->mesh || skin->mesh->blendShapes.empty()) continue;
    // There is no break, so the last skin with blend shapes is the one that the controls change.
    _currentSkinnedMesh = skin;
    SetBlendShapeUI();
  }
}

void ArtViewer::SetBlendShapeUI() {
  if (!BlendShapeDropdown || !ControlSlider) return;
  BlendShapeDropdown->object().setActive(true);
  ControlSlider->object().setActive(true);
  // The old listeners go before the controls are filled, so that this doesn't count as input by
  // the user. It also keeps listeners from adding up with each new model.
  BlendShapeDropdown->onValueChanged = {};
  ControlSlider->onValueChanged = {};
  BlendShapeDropdown->setOptions(_currentSkinnedMesh->mesh->blendShapes);
  SetCurrentBlendShape();
  BlendShapeDropdown->onValueChanged.add(this, [this](int) { SetCurrentBlendShape(); });
  ControlSlider->onValueChanged.add(this, [this](float) { UpdateBlendShape(); });
}

void ArtViewer::SetCurrentBlendShape() {
  if (!_currentSkinnedMesh || BlendShapeDropdown->options().empty()) return;
  _currentBlendShapeIndex = BlendShapeDropdown->value();
  // The slider holds a hundredth of the weight: a weight of 40 gives 0.4, which UpdateBlendShape
  // multiplies by 100 again.
  ControlSlider->setValue(_currentSkinnedMesh->blendShapeWeight(_currentBlendShapeIndex) / 100);
}

void ArtViewer::UpdateBlendShape() {
  // The demo and the chosen animation are ended first and the weight is written last, so that what
  // these steps set off at once can't undo it.
  _animationDemoActive = false;
  UpdateAutoPlayUI();
  if (AnimationDropdown && AnimationDropdown->options().size() > 1) AnimationDropdown->setValue(0);
  if (_currentSkinnedMesh)
    _currentSkinnedMesh->setBlendShapeWeight(_currentBlendShapeIndex, ControlSlider->value() * 100);
}

void ArtViewer::ResetMorphers() {
  if (!_currentSkinnedMesh || !_currentSkinnedMesh->mesh) return;
  for (int i = 0; i < std::ssize(_currentSkinnedMesh->mesh->blendShapes); ++i)
    _currentSkinnedMesh->setBlendShapeWeight(i, 0);
}

}  // namespace Tessarin
