#pragma once
#include "Utilities/Time/UITimer.h"

namespace Tessarin {

class GameDefinitions;
class UserDataController;

struct VIPBannerWidgetFields {
  Ref<UITimer> _timer;
};

// Shown while the player has a subscription, with the time until its end. If there are several, the first one
// in the content is shown.
class VIPBannerWidget final : public Component, VIPBannerWidgetFields {
 public:
  void Initialize(Ref<const GameDefinitions> gameDefinitions,
                  Ref<const UserDataController> userDataController,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const Timer::VantorTime> vantorTime);
  void Refresh();  // Call it when the player's subscriptions have changed.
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
