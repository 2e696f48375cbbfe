/*
 * Lets the player choose an age with a slider, shows the number while it moves, and passes the
 * rounded value on when OK is clicked. The view neither judges the age nor closes itself.
 */
#include "View/StartUp/AgeSelectionView.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Slider.h"
#include "engine/maths/Scalar.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::AgeSelectionView, Tessarin::TessarinView,
                               Tessarin::AgeSelectionViewFields>;

namespace Tessarin {

void AgeSelectionView::onCreated() {
  TessarinView::onCreated();
  _slider->onValueChanged.add(this, &AgeSelectionView::ShowAge);
  _okButton->onClicked.add(this, &AgeSelectionView::HandleOkClicked);
}

void AgeSelectionView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  // The slider reports only changes, so its present value has to be written here before the view
  // appears.
  ShowAge(_slider->value());
}

void AgeSelectionView::ShowAge(float age) {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const std::string number = texts.GetInt(toInt(age));
  _sliderTextValue->setText(age >= _slider->maximum() ? texts.GetText("ageGate_popup_slider_maxAge", {number})
                                                      : number);
}

void AgeSelectionView::HandleOkClicked() { OnContinue(roundToInt(_slider->value())); }

}  // namespace Tessarin
