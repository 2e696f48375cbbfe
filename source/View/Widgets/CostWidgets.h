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

// Any of these may be null.
struct CostWidgetFields {
  Ref<Picture> _iconImage, _backgroundImage;
  Ref<Label> _numeratorText, _denominatorText;  // The player's amount and the price.
  bool _shouldShowFraction = true;              // Shows the price as the second part of a fraction.
};

// A price, with the player's amount of that currency.
class CostWidget final : public Component, CostWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  // Without an icon sprite the icon is left unchanged; without a background sprite the background is hidden.
  void UpdateValues(float numerator, float denominator, const Ref<Sprite>& iconSprite,
                    const Ref<Sprite>& backgroundSprite);
  // Shows the first of the costs, and nothing when there are none.
  void ShowPrice(const List<Cost>& costs, const SpritesContainer& sprites,
                 Ref<const ILocalizationProvider> localizationProvider);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
};

struct CostButtonFields {
  Ref<ButtonWithStates> _buttonWithStates;  // State 0: the player can pay. State 1: the player can't.
  List<Ref<CostWidget>> _costWidgets;
};

struct PurchaseTerms {
  bool IgnoreCostCheck = false;               // The player can always pay.
  std::optional<std::int32_t> PurchasesLeft;  // Empty if there is no limit.
};

// A button that shows a price, and whether the player can pay it.
class CostButton final : public Component, CostButtonFields {
 public:
  Button& GetButton() const;
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const UserDataController> userDataController,
                  Ref<const SpritesContainer> spritesContainer);
  // With an absent list nothing can be bought.
  void UpdateValues(const List<Cost>& costs, const PurchaseTerms& terms = {});
  bool CanPurchase(const List<Cost>& costs, const PurchaseTerms& terms = {}) const;
  // Ignores how many purchases are left.
  bool CanAffordCost(const List<Cost>& costs, bool ignoreCostCheck) const;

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

// A button with one price, whose look is an asset.
class CurrencyCostButton final : public Component, CurrencyCostButtonFields {
 public:
  Button& GetButton() const { return *_button; }
  void Init(Ref<const SpritesContainer> spritesContainer);
  // Without an id no icon is shown.
  void UpdateButton(const ShopPurchaseButtonData& buttonData, Text text, const Text& costId);
  void SetInteractable(bool isInteractable);

 private:
  Ref<const SpritesContainer> _spritesContainer;
};

}  // namespace Tessarin
