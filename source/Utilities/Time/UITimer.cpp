/*
 * Adds a text to the countdown of Timer. When a reading is due, UpdateTimer() reads the remaining
 * time and Show() writes it; the formatter also tells how long to wait for the next reading.
 */
#include "Utilities/Time/UITimer.h"

#include "engine/canvas/Label.h"
#include "engine/canvas/Layout.h"
#include "engine/reflection/Class.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::UITimer, Tessarin::Timer, Tessarin::UITimerFields>;

namespace Tessarin {

void UITimer::Initialize(std::int64_t unixDeadlineSeconds,
                         Ref<const ILocalizationProvider> localizationProvider,
                         Ref<const VantorTime> vantorTime,
                         LocalizationUtils::FormatRemainingTimeDelegate timeFormatter,
                         const LocalizationUtils::TimeRounding& rounding) {
  _localizationProvider = std::move(localizationProvider);
  _timeFormatter = timeFormatter ? std::move(timeFormatter) : LocalizationUtils::FormatRemainingTime;
  _rounding = rounding;
  _ticksUntilNextUpdate = 0;  // The text of an earlier deadline isn't true any more.
  Timer::Initialize(unixDeadlineSeconds, std::move(vantorTime));
}

void UITimer::StopTimer() {
  Timer::StopTimer();
  _ticksUntilNextUpdate = 0;
}

void UITimer::UpdateTimer() {
  // Comes before MustReadTime(), which could otherwise return early and leave the old language on
  // screen. The exchange stores the new version at once, so each change forces one reading.
  if (const int version = _localizationProvider->GetRuntimeLocalizationVersion();
      std::exchange(_shownLocalizationVersion, version) != version)
    _ticksUntilNextUpdate = 0;
  if (!MustReadTime()) return;
  ReadTimeRemaining();
  const Duration remaining = Duration::fromSeconds(GetTimeRemaining());
  if (_timerText) Show(remaining);
  // Comes last because EndTimer() clears the wait that Show() has set, and a listener of
  // OnTimerExpired may start the timer again.
  if (remaining <= Duration()) EndTimer();
}

void UITimer::Show(Duration remaining) {
  if (remaining <= Duration() && !isBlank(_timerEndLocKey)) {
    _timerText->setText(_localizationProvider->GetText(_timerEndLocKey));
  } else {
    auto [text, untilNextUpdate] = _timeFormatter(remaining, *_localizationProvider, _rounding);
    _timerText->setText(text);
    _ticksUntilNextUpdate = untilNextUpdate.ticks();
  }
  Layout::rebuild(object());
}

}  // namespace Tessarin
