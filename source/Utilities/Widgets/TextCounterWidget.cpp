/*
 * Writes a count and its maximum into a label, and plays a clip whose events raise the count
 * through TriggerIncrement. AnimateToValueCR ignores both its numbers: it goes on from the stored
 * count, so 2 becomes 4 if the clip has two events.
 */
#include "Utilities/Widgets/TextCounterWidget.h"

#include "Utilities/Texts/LocalizationUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::TextCounterWidget, engine::Component,
                               Tessarin::TextCounterWidgetFields>;
template struct engine::Callable<&Tessarin::TextCounterWidget::TriggerIncrement>;

namespace Tessarin {

// Doesn't touch the label; the new maximum shows at the next SetValue.
void TextCounterWidget::Setup(int maxValue, Ref<const ILocalizationProvider> localizationProvider) {
  _maxValue = maxValue;
  _localizationProvider = std::move(localizationProvider);
}

void TextCounterWidget::SetValue(int staticValue) {
  if (!_localizationProvider) return;
  _currentValue = staticValue;
  _countText->setText(LocalizationUtils::LocalizeFraction(_currentValue, _maxValue, *_localizationProvider));
}

Steps TextCounterWidget::AnimateToValueCR(int, int) {
  if (!_localizationProvider) co_return;
  CancelAnimation();
  _animation->play();
  // The member lets CancelAnimation stop the clip, and the local copy tells afterwards whether it
  // is still the current one.
  const auto routine = _routine = startRoutine(PlayClip());
  co_yield routine;
  if (_routine == routine) _routine = nullptr;  // Otherwise a newer one has taken its place.
}

Steps TextCounterWidget::PlayClip() {
  _animation->play(_clipName);
  co_yield until([this] { return !_animation->playing(_clipName); });
}

void TextCounterWidget::CancelAnimation() {
  if (!_routine) return;
  stopRoutine(std::exchange(_routine, nullptr));
  // A clip that went on would add one to whatever value is set next.
  _animation->stop();
  _animation->pose(_clipName, 0);
  // Keeps the count reached so far instead of jumping to the final value.
  SetValue(_currentValue);
}

}  // namespace Tessarin
