#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class CostWidget;
class CurrencyCostButton;
class IStoreOffer;
struct ShopPurchaseButtonData;
struct StaminaRefillPopupData;

struct StaminaRefillPopupFields {
  Ref<Label> _titleText, _descriptionText;
  Ref<CurrencyCostButton> _refillButton1, _refillButton2;
  Ref<Label> _refillsLeft1Text, _refillsLeft2Text;
  Ref<CostWidget> _staminaRefillAmount;
  Ref<Button> _closeButton, _backgroundButton;
  Ref<ShopPurchaseButtonData> _regularPurchaseButtonData, _freePurchaseButtonData;
};

// Offers up to two ways to refill stamina, and counts down until it has refilled by itself. The popup's owner
// buys the offer that the player chooses.
class StaminaRefillPopup final : public Popup,
                                 public IUserDataView,
                                 public ISessionSpriteView,
                                 public ITimeView,
                                 StaminaRefillPopupFields {
 public:
  using Parameters = std::shared_ptr<StaminaRefillPopupData>;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;
  void onUpdate() override;

 private:
  struct Refill {
    std::shared_ptr<IStoreOffer> Offer;  // Null if only one offer exists.
    Ref<CurrencyCostButton> Button;
    Ref<Label> LeftText;
    // Whether the offer is used up and shows a countdown to the next day.
    bool ShouldUpdateCountdown = false;
    std::int64_t NextUpdate = 0;  // Ticks since 1970, like _nextStaminaUpdate.
  };

  void ShowOffer(Refill& refill);
  void UpdatePurchaseButton(const Refill& refill);
  void UpdatePurchaseCount(Refill& refill);
  void UpdatePurchaseCountdown(Refill& refill);
  void ShowRefillAmount();
  void SetTargetTime(const Text& staminaId);
  void UpdateRefillTime();
  std::int64_t GetNow() const;
  double GetRemainingCooldown(const IStoreOffer& offer) const;
  void Purchase(const std::shared_ptr<IStoreOffer>& offer);

  Parameters _popupData;
  std::array<Refill, 2> _refills;
  double _staminaTargetTime = 0;   // Unix seconds.
  double _staminaRefreshRate = 0;  // Seconds.
  std::int64_t _nextStaminaUpdate = 0;
  Text _closureSource;  // What has closed the popup, for analytics.
};

}  // namespace Tessarin
