#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

struct NotEnoughCurrencyPopupData;

struct NotEnoughCurrencyPopupFields {
  Ref<Label> _titleText;        // Names the currency.
  Ref<Label> _descriptionText;  // How much of it is missing, and where some currencies are won.
  Ref<Button> _backButton, _purchaseButton, _continueButton;
};

// Tells the player that he lacks a currency. If it can be bought, he may go to the shop.
class NotEnoughCurrencyPopup final : public Popup,
                                     public IGameContentView,
                                     public IUserDataView,
                                     NotEnoughCurrencyPopupFields {
 public:
  using Parameters = std::shared_ptr<NotEnoughCurrencyPopupData>;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartClosing() override;

 private:
  void CloseFrom(Text closureSource);
  void HandlePurchaseClicked();

  Parameters _popupData;
  Text _closureSource;  // The button that closed the popup, for analytics.
};

}  // namespace Tessarin
