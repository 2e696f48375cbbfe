#pragma once
#include "Data/Popups/PlayerPopupData.h"
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class CurrencyCostButton;
class WelcomeBackDayWidget;
struct ShopPurchaseButtonData;

struct WelcomeBackCatchUpPopupFields {
  Ref<SceneObject> _restoreDaySection, _noCountersLeftSection;  // Only one of them is active.
  Ref<Label> _descriptionText;
  Ref<WelcomeBackDayWidget> _welcomeBackDayWidget;
  Ref<CurrencyCostButton> _currencyCostButton;
  Ref<Button> _closeButton, _backgroundButton;
  Ref<ShopPurchaseButtonData> _regularPurchaseButtonData, _freePurchaseButtonData;
};

// Offers to make up for a missed day of the calendar, for an advert or a price. The popup's owner handles the
// request.
class WelcomeBackCatchUpPopup final : public Popup,
                                      public IUserDataView,
                                      public ISessionSpriteView,
                                      public IRewardView,
                                      public ITooltipControllerView,
                                      WelcomeBackCatchUpPopupFields {
 public:
  using Parameters = std::shared_ptr<WelcomeBackCatchUpPopupData>;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;

 private:
  void ShowDay();
  void InvokeOnCatchUpRequested();

  Parameters _popupData;
};

}  // namespace Tessarin
