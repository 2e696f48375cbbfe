#pragma once
#include "Utilities/Texts/LocalizationUtils.h"
#include "engine/canvas/Label.h"

namespace Tessarin {

// Shows the remaining time, down to 0 seconds, and changes the text only when necessary. Call it in each
// frame:
//
//   _countdown.Update(secondsLeft, now, *_timerText, texts);
class CountdownText {
 public:
  void Reset() { _nextUpdate = Duration(); }  // Makes the next update set the text in any case.

  void Update(double secondsLeft, double now, Label& label,
              const Aldoran::Localization::ILocalizationProvider& texts) {
    const Duration time = Duration::fromSeconds(now);
    if (time < _nextUpdate) return;
    const Duration remaining = Duration::fromSeconds(std::max(secondsLeft, 0.0));
    const auto [text, untilNextUpdate] =
        LocalizationUtils::FormatRemainingTime(remaining, texts, LocalizationUtils::kTwoUnits);
    label.setText(text);
    _nextUpdate = remaining > Duration() ? time + untilNextUpdate : Duration();
  }

 private:
  Duration _nextUpdate;  // Time since 1970.
};

}  // namespace Tessarin
