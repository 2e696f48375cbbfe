#pragma once
#include "View/Widgets/ButtonWithNotifier.h"

namespace engine {
class Label;
}

namespace Tessarin {

struct PurchaseButtonWithNotifierFields {
  Ref<SceneObject> _costObject, _purchaseObject;  // Shown until the item is bought.
  Ref<SceneObject> _purchasedObject;              // Shown from then on.
  Ref<Label> _costText;
};

// A button with a price. It can be pressed, and shows its badge, only while the player can buy the item.
class PurchaseButtonWithNotifier : public ButtonWithNotifier, PurchaseButtonWithNotifierFields {
 public:
  void Setup(Text cost, bool isAffordable, bool isPurchased);
  void UpdateUI();
  void Clear();  // Empties the price; the rest looks the same until the next update.

 private:
  bool _isPurchased = false;
  bool _isAffordable = true;
};

}  // namespace Tessarin
