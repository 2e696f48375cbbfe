#include "View/Widgets/PurchaseButtonWithNotifier.h"

#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::PurchaseButtonWithNotifier, Tessarin::ButtonWithNotifier,
                               Tessarin::PurchaseButtonWithNotifierFields>;

namespace Tessarin {

void PurchaseButtonWithNotifier::Setup(Text cost, bool isAffordable, bool isPurchased) {
  _costText->setText(std::move(cost));
  _isAffordable = isAffordable;
  _isPurchased = isPurchased;
  UpdateUI();
}

void PurchaseButtonWithNotifier::UpdateUI() {
  const bool canBuy = !_isPurchased && _isAffordable;
  SetNotifier(canBuy);
  GetButton().setInteractable(canBuy);
  _costObject->setActive(!_isPurchased);
  _purchaseObject->setActive(!_isPurchased);
  _purchasedObject->setActive(_isPurchased);
}

void PurchaseButtonWithNotifier::Clear() {
  _costText->setText("");
  _isAffordable = _isPurchased = false;
}

}  // namespace Tessarin
