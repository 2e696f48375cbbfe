#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

class IStoreOffer;
class SecondWindView;

// Base of the fight. A hero who has fallen may get up again for an advert or for amber, once in a mission. Game
// time stands still until the player has decided. Who takes too long gives up.
class SecondWindState : public TessarinStateBase {
 protected:
  // Returns false when the player has nothing to pay with, or has had his chance. Otherwise it ends with a call of
  // HandleSecondWind().
  bool TryOfferSecondWind();
  // The offer by which he gets up, or null when he gives up.
  virtual void HandleSecondWind(const IStoreOffer* paid) = 0;

  void UpdateSecondWind();  // Call it in each frame, and the next one on exit.
  void CloseSecondWind();

 private:
  std::shared_ptr<const IStoreOffer> FindOffer(std::string_view id) const;
  void Decide(const IStoreOffer* paid);
  Task<> PayAsync(std::shared_ptr<const IStoreOffer> offer);
  std::int64_t CountPaid(const IStoreOffer& offer) const;
  Task<bool> IsStillUnpaidAsync();
  void Tell(Text titleKey, Text descriptionKey) const;

  Ref<SecondWindView> _view;  // Null unless the offer is open.
  bool _isOffered = false, _isPaying = false;
  float _secondsLeft = 0;

  // A payment whose answers were lost, and what CountPaid() said before it.
  struct Payment {
    std::shared_ptr<const IStoreOffer> Offer;
    std::int64_t PaidBefore = 0;
  };
  std::optional<Payment> _unconfirmed;
};

}  // namespace Tessarin
