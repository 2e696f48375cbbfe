#pragma once
#include "framework/Names.h"

namespace engine {
class Label;
}

namespace Tessarin {

class Timer;

struct ObjectiveTimerWidgetFields {
  Ref<Label> _timeRemainingText;
  Text _timeRemainingFormatLocalizationKey = "ObjectiveTimer_TimeRemaining_format";
};

// Shows the time that is left for the main objective. Hidden while there is no timer.
class ObjectiveTimerWidget final : public Component, ObjectiveTimerWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider);

  // Ignored while the previous timer is still running.
  void SetTimer(Ref<const Timer> timer);
  const Ref<const Timer>& GetTimer() const { return _timer; }

 protected:
  void onCreated() override;

 private:
  Steps ShowTime();

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const Timer> _timer;
};

}  // namespace Tessarin
