#pragma once
#include "Utilities/Widgets/CheckmarkCounterWidget.h"
#include "Utilities/Widgets/TextCounterWidget.h"

namespace Tessarin {

struct MultiCounterWidgetFields {
  List<Ref<CheckmarkCounterWidget>> _checkmarkCounterWidgets;
  Ref<TextCounterWidget> _textCounterWidget;
};

// Counts the repetitions of a mission: with check marks if it has a row of as many as the maximum, else as a fraction.
class MultiCounterWidget : public Component, MultiCounterWidgetFields {
 public:
  void Setup(Ref<const ILocalizationProvider> localizationProvider);  // Nothing shows yet.
  void SetValue(int currentValue, int maxValue);                      // A negative maximum tears it down.
  int GetCurrentValue() const { return _currentCounter ? _currentCounter->GetCurrentValue() : 0; }
  void Teardown();

  // For the caller to run, after SetValue. It begins in the next frame, and ends a running animation.
  Steps AnimateToValue(int initialValue, int finalValue, int maxValue);
  void CancelAnimation();

 private:
  void ChooseCounter(int maxValue);
  void HideCounters();

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<IAnimatableCounter> _currentCounter;
  std::shared_ptr<Routine> _animation;
};

}  // namespace Tessarin
