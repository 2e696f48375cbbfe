/*
 * Chooses between rows of check marks and a text counter by the maximum, and passes values and
 * animations to the chosen one through IAnimatableCounter. Setup() has to come first, as
 * ChooseCounter() hands its provider to the text counter.
 */
#include "Utilities/Widgets/MultiCounterWidget.h"

template struct reflect::Class<Tessarin::MultiCounterWidget, engine::Component,
                               Tessarin::MultiCounterWidgetFields>;

namespace Tessarin {

void MultiCounterWidget::Setup(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  HideCounters();
}

void MultiCounterWidget::SetValue(int currentValue, int maxValue) {
  if (maxValue < 0) return Teardown();
  ChooseCounter(maxValue);
  _currentCounter->SetValue(currentValue);
}

void MultiCounterWidget::Teardown() {
  CancelAnimation();
  HideCounters();
}

void MultiCounterWidget::HideCounters() {
  for (const Ref<CheckmarkCounterWidget>& row : _checkmarkCounterWidgets) row->object().setActive(false);
  _textCounterWidget->object().setActive(false);
}

void MultiCounterWidget::ChooseCounter(int maxValue) {
  // Must run while _currentCounter is still the one being animated, because CancelAnimation()
  // calls it without a check.
  CancelAnimation();
  _currentCounter = nullptr;
  // Runs through the whole list, since rows that don't fit must be switched off. With rows of 3
  // and 5, a maximum of 4 leaves the text counter.
  for (const Ref<CheckmarkCounterWidget>& row : _checkmarkCounterWidgets) {
    const bool fits = row->GetMaxValue() == maxValue;
    row->object().setActive(fits);
    if (fits) _currentCounter = row;
  }
  _textCounterWidget->object().setActive(!_currentCounter);
  if (_currentCounter) return;
  _textCounterWidget->Setup(maxValue, _localizationProvider);
  _currentCounter = _textCounterWidget;
}

Steps MultiCounterWidget::AnimateToValue(int initialValue, int finalValue, int maxValue) {
  CancelAnimation();
  if (!_currentCounter || _currentCounter->GetMaxValue() != maxValue) ChooseCounter(maxValue);
  co_yield frame;
  const auto animation = _animation =
      startRoutine(_currentCounter->AnimateToValueCR(initialValue, finalValue));
  co_yield animation;
  if (_animation == animation) _animation = nullptr;  // Otherwise a newer one has taken its place.
}

void MultiCounterWidget::CancelAnimation() {
  if (!_animation) return;
  stopRoutine(std::exchange(_animation, nullptr));
  // The stopped routine only waited for the counter's steps. A row of check marks runs its marks
  // in another routine, which it has to stop itself.
  _currentCounter->CancelAnimation();
}

}  // namespace Tessarin
