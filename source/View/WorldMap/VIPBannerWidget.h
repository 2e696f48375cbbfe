#pragma once
#include "Utilities/Time/UITimer.h"

namespace Tessarin {

class GameDefinitions;
class UserDataController;

struct VIPBannerWidgetFields {
  Ref<UITimer> _timer;
};

// Shows while the player has a subscription, and counts down to its end. Of several the content's first one counts.
class VIPBannerWidget final : public Component, VIPBannerWidgetFields {
 public:
  void Initialize(Ref<const GameDefinitions> gameDefinitions,
                  Ref<const UserDataController> userDataController,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const Timer::VantorTime> vantorTime);
  void Refresh();  // His subscriptions have changed.
  void Hide() { object().setActive(false); }

 protected:
  void onCreated() override;

 private:
  Ref<const GameDefinitions> _gameDefinitions;
  Ref<const UserDataController> _userDataController;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const Timer::VantorTime> _vantorTime;
};

}  // namespace Tessarin
