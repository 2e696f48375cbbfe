#pragma once
#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Time/Timer.h"

namespace engine {
class Label;
}

namespace Tessarin {

struct UITimerFields {
  Ref<Label> _timerText;
  // The key of the text that is shown when the time is up. When it is blank, a countdown of 0 is shown.
  Text _timerEndLocKey;
};

// A timer that shows the remaining time. It reads the time only when its text has to change, which another language causes
// too.
class UITimer : public Timer, UITimerFields {
 public:
  using ILocalizationProvider = Aldoran::Localization::ILocalizationProvider;

  void Initialize(std::int64_t unixDeadlineSeconds, Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const VantorTime> vantorTime,
                  LocalizationUtils::FormatRemainingTimeDelegate timeFormatter = {},
                  const LocalizationUtils::TimeRounding& rounding = {});
  void StopTimer() override;

 protected:
  void UpdateTimer() override;

 private:
  void Show(Duration remaining);

  Ref<const ILocalizationProvider> _localizationProvider;
  LocalizationUtils::FormatRemainingTimeDelegate _timeFormatter;
  LocalizationUtils::TimeRounding _rounding;
  int _shownLocalizationVersion = -1;
};

}  // namespace Tessarin
