#pragma once
#include "GameData/Rewards.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class IStoreOffer;
struct StaminaRefillPopupData;

// Base of the states over the world map in which the player can refill his stamina. What he buys flies to the header.
class StaminaSellerState : public TessarinStateBase {
 public:
  static constexpr int kStaminaPopupPriority = 99;

 protected:
  struct StaminaRequest {
    Text StaminaId;
    Text TitleKey, DescriptionKey;
    std::optional<std::int32_t> RequiredStamina;
  };
  // Shows the store's first two offers for it. False when it can't.
  bool TryOfferStamina(const StaminaRequest& request);

  virtual void HandleOfferTooDear(const IStoreOffer&) {}  // The player has chosen one that he can't pay.

  void PostPurchaseSound(bool isSuccess) const;

  void GoToShop(const Text& currencyId);  // An unknown currency leads nowhere.
  void GoTo(ContextType target, Text focus = {});
  // Counters without an icon on its way are written at once.
  void ShowDoobersOrUpdate(const List<Reward>& rewards) const;

 private:
  // The popup's record, which had the offer, goes with the popup.
  void HandleStaminaPurchaseRequested(StaminaRefillPopupData& popup,
                                      std::shared_ptr<const IStoreOffer> offer);
  Task<> PurchaseStaminaAsync(std::shared_ptr<const IStoreOffer> offer);
};

}  // namespace Tessarin
