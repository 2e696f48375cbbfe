#pragma once
#include "Utilities/Widgets/CheckmarkCounterWidget.h"
#include "Utilities/Widgets/TextCounterWidget.h"

namespace Tessarin {

struct MultiCounterWidgetFields {
  List<Ref<CheckmarkCounterWidget>> _checkmarkCounterWidgets;
  Ref<TextCounterWidget> _textCounterWidget;
};

// Shows the completed repetitions of a mission: with check marks if the row has as many as the maximum, or
// else as a fraction.
class MultiCounterWidget : public Component, MultiCounterWidgetFields {
 public:
  void Setup(Ref<const ILocalizationProvider> localizationProvider);  // Shows nothing yet.
  void SetValue(int currentValue, int maxValue);                      // A negative maximum clears the widget.
  int GetCurrentValue() const { return _currentCounter ? _currentCounter->GetCurrentValue() : 0; }
  void Teardown();

  // Call it after SetValue(), and run the steps. The animation begins in the next frame, and ends a running
  // one.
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
