#pragma once
#include "View/Popups/Popup.h"
#include "View/Widgets/SkipCostPoller.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

struct ConfirmPaymentPopupData;

struct ConfirmPaymentPopupFields {
  Ref<Button> _paymentButton, _cancelButton;
  Ref<Label> _titleText, _descriptionText, _costText;
  Ref<Picture> _currencyImage;
};

// Asks the player to confirm a price. The player can only confirm with enough currency.
class ConfirmPaymentPopup final : public Popup,
                                  public ISessionSpriteView,
                                  public IUserDataView,
                                  ConfirmPaymentPopupFields {
 public:
  using Parameters = std::shared_ptr<ConfirmPaymentPopupData>;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;
  void onUpdate() override;

 private:
  void ShowCost(int amount);
  void HandlePaymentClicked();

  Parameters _data;
  std::optional<SkipCostPoller> _skipCostPoller;  // Empty for a fixed price.
};

}  // namespace Tessarin
