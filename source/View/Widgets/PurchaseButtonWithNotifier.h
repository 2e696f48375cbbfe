#pragma once
#include "View/Widgets/ButtonWithNotifier.h"

namespace engine {
class Label;
}

namespace Tessarin {

struct PurchaseButtonWithNotifierFields {
  Ref<SceneObject> _costObject, _purchaseObject;  // Shown until the item is bought.
  Ref<SceneObject> _purchasedObject;              // Shown after the purchase.
  Ref<Label> _costText;
};

// A button with a price. It is enabled, and shows its badge, only while the player can buy the item.
class PurchaseButtonWithNotifier : public ButtonWithNotifier, PurchaseButtonWithNotifierFields {
 public:
  void Setup(Text cost, bool isAffordable, bool isPurchased);
  void UpdateUI();
  void Clear();  // Removes the price. The rest stays the same until the next update.

 private:
  bool _isPurchased = false;
  bool _isAffordable = true;
};

}  // namespace Tessarin
