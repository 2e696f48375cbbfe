#pragma once
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "View/Shop/BaseShopItemWidget.h"

namespace Tessarin {

class ShopView;
struct PopupData;
struct ShopPurchasePopupData;
struct StorePurchaseResult;

// The open shop. The player buys one offer at a time. Offers for real money, for adverts and on the offer
// wall are bought at once; those for a currency need a confirmation. Crates first show their content, and are
// bought from there.
class ShopReadyState final : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {ContextType::Shop}; }

 protected:
  void OnEnter() override;
  void OnExit() override;

 private:
  using Offer = BaseShopItemWidget::Offer;

  std::vector<std::shared_ptr<IStoreOffer>> GetEnabledStoreOffers() const;
  void ListenToView();
  void HandleGoToUpdated();

  void HandlePurchaseRequested(const Offer& offer);
  void ShowPurchasePopup(const Offer& offer);
  void HandlePurchaseConfirmed(const std::shared_ptr<ShopPurchasePopupData>& popup, bool showGachaSequence);
  void BeginPurchase(const Offer& offer, bool showGachaSequence);
  Task<> PurchaseAsync(Offer offer, bool showGachaSequence);
  Task<> UpdateCalendarsAsync(Offer offer, StorePurchaseResult result);

  void HandleNotEnoughCurrency(const Offer& offer, std::shared_ptr<PopupData> previousPopup);
  void HandleInfosClicked(const Offer& offer, const BaseShopItemWidget::PurchaseRequest& onPurchaseRequested);

  // The back key leaves the shop only when no purchase is under way and no popup is open.
  template <class TPopup>
  void ShowPopup(typename TPopup::Parameters popup);
  void UpdateBackAction();
  std::shared_ptr<PopupData> GetCurrentPopupData() const;  // Null without a popup.

  Ref<ShopView> _shopView;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController;
  bool _isPurchaseInProgress = false;
};

}  // namespace Tessarin
