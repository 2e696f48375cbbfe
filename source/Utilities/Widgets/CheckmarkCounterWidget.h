#pragma once
#include "Utilities/Widgets/IAnimatableCounter.h"
#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
class Picture;
}  // namespace engine

namespace Tessarin {

struct CheckmarkWidgetFields {
  Ref<Picture> _checkmarkImage;  // On a child object.
  Ref<ClipPlayer> _completionAnimation;
  Text _clipName;
};

// One box of a CheckmarkCounterWidget.
class CheckmarkWidget : public Component, CheckmarkWidgetFields {
 public:
  void SetCompleted(bool isCompleted);
  Steps DoAnimateCompletionCR();  // Plays the clip, and then shows the mark.
  void CancelAnimation();
};

struct CheckmarkCounterWidgetFields {
  List<Ref<CheckmarkWidget>> _checkmarkWidgets;
};

// A row of check marks. Values above their number are ignored.
class CheckmarkCounterWidget : public Component, public IAnimatableCounter, CheckmarkCounterWidgetFields {
 public:
  void SetValue(int staticValue) override;
  // Plays the marks one after the other. The current value remains the initial one, so cancelling returns to
  // that.
  Steps AnimateToValueCR(int initialValue, int finalValue) override;
  void CancelAnimation() override;
  void ClearValue() override { SetValue(0); }
  int GetMaxValue() const override { return static_cast<int>(_checkmarkWidgets.size()); }
  int GetCurrentValue() const override { return _currentValue; }

 private:
  Steps CompleteMarks();

  int _currentValue = 0, _animateToValue = 0;
  std::shared_ptr<Routine> _animation;
};

}  // namespace Tessarin
