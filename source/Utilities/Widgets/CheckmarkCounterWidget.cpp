/*
 * Shows a number as a row of check marks, at once or animated. AnimateToValueCR() starts
 * CompleteMarks() as a separate routine and keeps it in _animation, so that CancelAnimation() can
 * stop it.
 */
#include "Utilities/Widgets/CheckmarkCounterWidget.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::CheckmarkWidget, engine::Component, Tessarin::CheckmarkWidgetFields>;
template struct reflect::Class<Tessarin::CheckmarkCounterWidget, engine::Component,
                               Tessarin::CheckmarkCounterWidgetFields>;

namespace Tessarin {

void CheckmarkWidget::SetCompleted(bool isCompleted) {
  if (isCompleted)
    _completionAnimation->pose(_clipName, 1);  // A clip that was stopped has left the mark half grown.
  _checkmarkImage->object().setActive(isCompleted);
}

Steps CheckmarkWidget::DoAnimateCompletionCR() {
  _completionAnimation->play(_clipName);
  co_yield frame;
  co_yield until([this] { return !_completionAnimation->playing(_clipName); });
  SetCompleted(true);
}

void CheckmarkWidget::CancelAnimation() { _completionAnimation->stop(); }

void CheckmarkCounterWidget::SetValue(int staticValue) {
  // A value that is too high changes nothing. A negative one clears all marks and is stored as it
  // is, so the loops below start from at least 0.
  if (staticValue > GetMaxValue()) return;
  for (int mark = 0; mark < GetMaxValue(); ++mark) _checkmarkWidgets[mark]->SetCompleted(mark < staticValue);
  _currentValue = staticValue;
}

Steps CheckmarkCounterWidget::AnimateToValueCR(int initialValue, int finalValue) {
  if (std::max(initialValue, finalValue) > GetMaxValue()) co_return;
  _animateToValue = finalValue;
  if (initialValue != _currentValue) SetValue(initialValue);
  CancelAnimation();
  const auto animation = _animation = startRoutine(CompleteMarks());
  co_yield animation;
  if (_animation == animation) _animation = nullptr;  // Otherwise a newer one has taken its place.
}

Steps CheckmarkCounterWidget::CompleteMarks() {
  // From 1 to 3, the marks with the indices 1 and 2 play. A target that isn't above the current
  // value plays nothing.
  for (int mark = std::max(_currentValue, 0); mark < _animateToValue; ++mark)
    co_yield _checkmarkWidgets[mark]->DoAnimateCompletionCR();
}

void CheckmarkCounterWidget::CancelAnimation() {
  if (!_animation) return;
  stopRoutine(std::exchange(_animation, nullptr));
  for (int mark = std::max(_currentValue, 0); mark < _animateToValue; ++mark)
    _checkmarkWidgets[mark]->CancelAnimation();
  // Hides the marks that the animation had already completed, since _currentValue doesn't rise
  // with them.
  SetValue(_currentValue);
}

}  // namespace Tessarin
