/*
 * Shows a timer's remaining time in a label that a routine refreshes once a second. When no time
 * is left, the routine drops the timer and hides the object, and SetTimer accepts a new one. Call
 * Initialize first, because SetTimer starts the routine only if there is a provider.
 */
#include "View/Mission/ObjectiveTimerWidget.h"

#include "Utilities/Time/Timer.h"
#include "engine/canvas/Label.h"
#include "engine/scene/SceneObject.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ObjectiveTimerWidget, engine::Component,
                               Tessarin::ObjectiveTimerWidgetFields>;

namespace Tessarin {

void ObjectiveTimerWidget::onCreated() {
  // A timer that was set before this call keeps the object visible.
  if (!_timer) object().setActive(false);
}

void ObjectiveTimerWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
}

void ObjectiveTimerWidget::SetTimer(Ref<const Timer> timer) {
  if (_timer) return;
  _timer = std::move(timer);
  if (!_timer || !_localizationProvider) return;
  object().setActive(true);
  startRoutine(ShowTime());
}

Steps ObjectiveTimerWidget::ShowTime() {
  while (_timer && _timer->GetTimeRemaining() > 0) {
    _timeRemainingText->setText(_localizationProvider->GetText(
        _timeRemainingFormatLocalizationKey, {Duration::fromSeconds(_timer->GetTimeRemaining())}));
    // The time is checked only after each wait, so the label can outlast the timer by about a
    // second.
    co_yield seconds(1);
  }
  _timer = nullptr;
  object().setActive(false);
}

}  // namespace Tessarin
