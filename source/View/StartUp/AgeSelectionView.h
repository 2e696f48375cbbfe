#pragma once
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class Label;
class Slider;
}  // namespace engine

namespace Tessarin {

struct AgeSelectionViewFields {
  Ref<Button> _okButton;
  Ref<Slider> _slider;  // Its maximum stands for that age and above.
  Ref<Label> _sliderTextValue;
};

// Asks for the player's age. Its owner evaluates the answer and closes it.
class AgeSelectionView final : public TessarinView, public ILocalizedView, AgeSelectionViewFields {
 public:
  Event<std::int32_t> OnContinue;  // Passes the age in years.

 protected:
  void onCreated() override;
  void PrepareOpening(const Args& args) override;

 private:
  void ShowAge(float age);
  void HandleOkClicked();
};

}  // namespace Tessarin
