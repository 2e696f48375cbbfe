#pragma once
#include "GameData/Rewards.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class IStoreOffer;
struct StaminaRefillPopupData;

// Base of the states over the world map in which the player can buy stamina. The stamina flies to the header.
class StaminaSellerState : public TessarinStateBase {
 public:
  static constexpr int kStaminaPopupPriority = 99;

 protected:
  struct StaminaRequest {
    Text StaminaId;
    Text TitleKey, DescriptionKey;
    std::optional<std::int32_t> RequiredStamina;
  };
  // Shows the store's first two offers for stamina. Returns false when that isn't possible.
  bool TryOfferStamina(const StaminaRequest& request);

  // Called when the player has chosen an offer that he can't afford.
  virtual void HandleOfferTooDear(const IStoreOffer&) {}

  void PostPurchaseSound(bool isSuccess) const;

  // An open shop only scrolls. Does nothing for an unknown currency.
  void GoToShop(const Text& currencyId);
  void GoTo(ContextType target, Text focus = {});
  // Counters without a flying icon are updated at once.
  void ShowDoobersOrUpdate(const List<Reward>& rewards) const;

 private:
  // The offer is passed on, because the popup's data is destroyed with the popup.
  void HandleStaminaPurchaseRequested(StaminaRefillPopupData& popup,
                                      std::shared_ptr<const IStoreOffer> offer);
  Task<> PurchaseStaminaAsync(std::shared_ptr<const IStoreOffer> offer);
};

}  // namespace Tessarin
