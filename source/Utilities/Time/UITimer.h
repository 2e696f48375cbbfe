#pragma once
#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Time/Timer.h"

namespace engine {
class Label;
}

namespace Tessarin {

struct UITimerFields {
  Ref<Label> _timerText;
  Text _timerEndLocKey;  // what it shows once the time is up; blank: no time left, as a countdown has it
};

// A timer that shows how much time is left. It reads the time only when its text changes.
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
};

}  // namespace Tessarin
