/*
 * Joins a countdown and a button with a badge, and passes on the events of both. A click goes
 * through HandleClick, which turns the badge off, and then reaches the listeners of OnClick.
 */
#include "View/Widgets/ButtonTimerWidget.h"

template struct reflect::Class<Tessarin::ButtonTimerWidget, engine::Component,
                               Tessarin::ButtonTimerWidgetFields>;

namespace Tessarin {

void ButtonTimerWidget::onCreated() {
  _uiTimer->OnTimerExpired.add(this, [this] { OnTimerExpired(); });
  if (_buttonWithNotifier) _buttonWithNotifier->OnClick.add(this, &ButtonTimerWidget::HandleClick);
}

void ButtonTimerWidget::Setup(Ref<const Timer::VantorTime> vantorTime,
                              Ref<const ILocalizationProvider> localizationProvider,
                              std::int64_t unixDeadlineSeconds) {
  if (unixDeadlineSeconds == 0) return _uiTimer->ClearTimer();
  _uiTimer->Initialize(unixDeadlineSeconds, std::move(localizationProvider), std::move(vantorTime),
                       LocalizationUtils::FormatRemainingTime, LocalizationUtils::kTwoUnits);
}

void ButtonTimerWidget::SetNotifier(bool shouldBeOn) {
  if (_buttonWithNotifier) _buttonWithNotifier->SetNotifier(shouldBeOn);
}

void ButtonTimerWidget::HandleClick() {
  // The badge goes off before the listeners run, so a listener that turns it on again has the last
  // word.
  SetNotifier(false);
  OnClick();
}

}  // namespace Tessarin
