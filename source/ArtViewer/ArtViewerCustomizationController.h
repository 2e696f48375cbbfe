#pragma once
#include "ArtViewer/ArtViewer.h"

namespace Tessarin {

struct StepButtonsFields {
  Ref<Button> PreviousButton, NextButton;
  Ref<Label> CustomizationText;
};

// Two buttons that change a palette of the model.
class ArtViewerCustomizationController final : public Component, public StepButtonsFields {
 public:
  void OnNextButtonClick() { ParentArtViewer->ApplyNextPaletteOnShader(CustoIndex); }
  void OnPreviousButtonClick() { ParentArtViewer->ApplyPreviousPaletteOnShader(CustoIndex); }

  int CustoIndex = 0;
  Ref<ArtViewer> ParentArtViewer;
};

// Two buttons that change the equipment of one category.
class ArtViewer_EquipmentController final : public Component, public StepButtonsFields {
 public:
  void OnNextButtonClick() { parentArtViewer->SetNextEquipment(EquipmentIndex); }
  void OnPreviousButtonClick() { parentArtViewer->SetPreviousEquipment(EquipmentIndex); }

  int EquipmentIndex = 0;
  int Value = -1;  // The part that is shown; -1 for none.
  Ref<ArtViewer> parentArtViewer;
};

}  // namespace Tessarin
