#pragma once
#include "GameData/Rewards.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

class ButtonWithStates;
class SpritesContainer;
class UserDataController;
struct ShopPurchaseButtonData;

// Any of the parts may be null.
struct CostWidgetFields {
  Ref<Picture> _iconImage, _backgroundImage;
  Ref<Label> _numeratorText, _denominatorText;  // What the player has, and what it costs.
  bool _shouldShowFraction = true;              // Writes the price as the second half of a fraction.
};

// One price, and how much of it the player has.
class CostWidget final : public Component, CostWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  // Without an icon the widget keeps the one that it has; without a background it hides it.
  void UpdateValues(float numerator, float denominator, const Ref<Sprite>& iconSprite,
                    const Ref<Sprite>& backgroundSprite);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
};

struct CostButtonFields {
  Ref<ButtonWithStates> _buttonWithStates;  // State 0: the player can buy; state 1: he can't.
  List<Ref<CostWidget>> _costWidgets;
};

struct PurchaseTerms {
  bool IgnoreCostCheck = false;               // The player can always pay.
  std::optional<std::int32_t> PurchasesLeft;  // Empty if there is no limit.
};

// A button that shows what something costs, and whether the player can pay that.
class CostButton final : public Component, CostButtonFields {
 public:
  Button& GetButton() const;
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const UserDataController> userDataController,
                  Ref<const SpritesContainer> spritesContainer);
  // An absent list can't be bought.
  void UpdateValues(const List<Cost>& costs, const PurchaseTerms& terms = {});
  bool CanPurchase(const List<Cost>& costs, const PurchaseTerms& terms = {}) const;
  bool CanAffordCost(const List<Cost>& costs, bool ignoreCostCheck) const;  // However many are left.

 private:
  Ref<const UserDataController> _userDataController;
  Ref<const SpritesContainer> _spritesContainer;
};

struct CurrencyCostButtonFields {
  Ref<Button> _button;
  Ref<Picture> _purchaseButtonBackground;
  Ref<Label> _purchaseText;
  Ref<Picture> _purchaseIcon;
};

// A button with one price. Its look is an asset.
class CurrencyCostButton final : public Component, CurrencyCostButtonFields {
 public:
  Button& GetButton() const { return *_button; }
  void Init(Ref<const SpritesContainer> spritesContainer);
  // An absent id: no icon.
  void UpdateButton(const ShopPurchaseButtonData& buttonData, Text text, const Text& costId);
  void SetInteractable(bool isInteractable);

 private:
  Ref<const SpritesContainer> _spritesContainer;
};

}  // namespace Tessarin
