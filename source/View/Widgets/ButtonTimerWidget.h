#pragma once
#include "Utilities/Time/UITimer.h"
#include "View/Widgets/ButtonWithNotifier.h"

namespace Tessarin {

struct ButtonTimerWidgetFields {
  Ref<UITimer> _uiTimer;
  Ref<ButtonWithNotifier> _buttonWithNotifier;  // May be null; then there is no click and no badge.
};

// A button with a countdown to a time of the backend. A click removes the badge.
class ButtonTimerWidget : public Component, ButtonTimerWidgetFields {
 public:
  Event<> OnClick;
  Event<> OnTimerExpired;

  // Without a deadline (0), no countdown is shown.
  void Setup(Ref<const Timer::VantorTime> vantorTime, Ref<const ILocalizationProvider> localizationProvider,
             std::int64_t unixDeadlineSeconds);
  void SetNotifier(bool shouldBeOn);
  bool IsNotificationOn() const { return _buttonWithNotifier && _buttonWithNotifier->IsNotificationOn(); }

 protected:
  void onCreated() override;

 private:
  void HandleClick();
};

}  // namespace Tessarin
