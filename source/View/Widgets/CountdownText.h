#pragma once
#include "Utilities/Texts/LocalizationUtils.h"
#include "engine/canvas/Label.h"

namespace Tessarin {

// Tells how much time is left, down to no seconds, and writes the text only when that changes. Its owner asks for it in
// every frame:
//
//   _countdown.Update(secondsLeft, now, *_timerText, texts);
class CountdownText {
 public:
  void Reset() { _nextUpdate = Duration(); }  // The next update writes the text in any case.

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
  Duration _nextUpdate;  // Since 1970.
};

}  // namespace Tessarin
