#pragma once
#include "Core/Sprites/WwwSpriteLoad.h"
#include "Data/Presentation/ShopBackgroundData.h"
#include "Data/Store/IStoreOffer.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "engine/reflection/List.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace DataModels {
struct TessarinEvent;
}

namespace Tessarin {

class GameDefinitions;
class RewardController;
class ShopItemWidgetButton;
class SpritesContainer;
class UserDataController;
struct ShopPurchaseButtonData;

// What the card of an offer works with. Without sprites or a picture loader it leaves out what needs them.
struct ShopItemServices {
  Ref<const RewardController> rewardController;
  Ref<const SpritesContainer> spritesContainer;
  std::shared_ptr<WwwSpritesController> wwwSpritesController;
  Ref<const ILocalizationProvider> localizationProvider;
  Ref<const GameDefinitions> gameDefinitions;
  Ref<const UserDataController> userDataController;
};

template <class T>
ShopItemServices ShopItemServicesOf(const T& view, std::shared_ptr<WwwSpritesController> pictureLoader) {
  return {.rewardController = view.GetRewardController(),
          .spritesContainer = view.GetSessionSpritesContainer(),
          .wwwSpritesController = std::move(pictureLoader),
          .localizationProvider = view.GetLocalizationProvider(),
          .gameDefinitions = view.GetGameDefinitionDataController(),
          .userDataController = view.GetUserDataController()};
}

struct BaseShopItemWidgetFields {
  Ref<Picture> _packIcon;
  Color _enabledColor = Color::white, _disabledColor = Color::white;  // Colours of the picture.
  Ref<Label> _packName, _descriptionText;
  Ref<SceneObject> _promoSection;
  Ref<Label> _promoText;
  Ref<SceneObject> _timeLimitSection;
  Ref<Label> _timeLimitText;
  Ref<SceneObject> _purchaseLimitSection;
  Ref<Label> _cooldownText, _amountAvailableText;
  Ref<SceneObject> _notifier;
  Ref<SceneObject> _badgeObject;
  Ref<Label> _badgeText;
  Ref<SceneObject> _disabledBackground, _disabledGradientTop, _disabledGradientBottom;
  List<ShopBackgroundData> _backgrounds;  // The first one is that of offers that name none.
  Ref<ShopPurchaseButtonData> _regularPurchaseButtonData, _freePurchaseButtonData, _premiumPurchaseButtonData;
  Ref<Picture> _purchaseButtonBackground;
  Ref<Button> _purchaseButton;
  Ref<Label> _purchaseText;
  Ref<Picture> _purchaseIcon;
  Ref<SceneObject> _disabledButton;  // Replaces the other one when nothing is left.
  List<Ref<ShopItemWidgetButton>> _shopItemWidgetButtons;
  Ref<SceneObject> _strikePriceContainer;  // The price of the offer that this one replaces.
  Ref<Label> _strikePriceText;
  Ref<Picture> _strikePriceIcon;
};

// The card of an offer: picture, price, countdowns and what is left of it. It buys nothing; its owner listens:
//
//   card.Initialize(offer, services, /*forcePurchaseButton=*/false);
//   card.OnPurchaseRequested.add(this, &ShopView::RequestPurchase);
//   …
//   card.Clear();                                            before it goes back to its pool
class BaseShopItemWidget : public UXIdSubstringProvider, protected BaseShopItemWidgetFields {
 public:
  using Offer = std::shared_ptr<const IStoreOffer>;
  using PurchaseRequest = Event<const Offer&>;

  Event<const Offer&> OnOfferExpired;  // Raised once for each time that the offer runs out.
  PurchaseRequest OnPurchaseRequested;
  // Carries who listens to purchases of this card, so that the offer can be bought from its details.
  Event<const Offer&, const PurchaseRequest&> OnInfosClicked;

  // Without an offer the card only takes its services; SetItemInfo() follows. With `forcePurchaseButton` the offer is
  // bought here, even if it has contents to look at first.
  virtual void Initialize(const Offer& storeOffer, ShopItemServices services, bool forcePurchaseButton);
  void SetItemInfo(const Offer& storeOffer, bool forcePurchaseButton);
  virtual void UpdateOffer();
  virtual void Clear();

  const Offer& GetStoreOffer() const { return _storeOffer; }  // May be null.
  void UpdatePurchaseLimitSection(bool forceDisable);
  void SetPurchaseLimitHidden(bool isHidden);  // For owners who say themselves what is left; it stays so.
  void ClearNotifier() const;                  // The player has seen it.
  void SetPackIconActive(bool isActive);
  std::optional<Text> TryGetUXIdSubstring() const override;

 protected:
  void onEnabled() override;
  void onDisabled() override;
  void onUpdate() override;

  virtual void UpdateDescription();
  virtual void HandlePurchaseClicked();

  void UpdateCommonParts();  // Most steps of UpdateOffer(), for overrides that add to them.
  void UpdatePromoSection();
  void UpdateNotifier();
  void UpdateBadge();
  void UpdateAmountLeft();
  void UpdatePurchaseButton();
  void UpdateBackground();
  void UpdatePackIcon();
  void TellUXId();

  bool IsLimitReached() const;       // Also true while what it gives, such as a membership, is still running.
  bool CanBeBought() const;          // Neither sold out nor missing in the phone's store.
  const Cost* GetFirstCost() const;  // Null when the offer is for nothing.
  bool IsPurchaseForced() const { return _forcePurchaseButton; }
  const ShopItemServices& GetServices() const { return _services; }
  std::string GetText(std::string_view key, FormatArguments values = {}) const;
  int GetForeseenBalance(std::string_view currencyId) const;
  std::string GetPremiumPrice(const IStoreOffer& offer) const;       // Of one that the phone's store knows.
  Ref<Sprite> GetCurrencySprite(std::string_view currencyId) const;  // Null without a sprite container.

  Offer _storeOffer;

 private:
  // A text that is written anew only when what it shows changes.
  struct Countdown {
    std::int64_t NextUpdate = 0;  // Ticks since 1970.
    void Show(double seconds, const BaseShopItemWidget& card, SceneObject& section, Label& text,
              const LocalizationUtils::FormatRemainingTimeDelegate& write);
  };

  void StyleButton(const ShopPurchaseButtonData& look, const std::string& text, const Text& costId);
  void ShowStrikePrice(const std::string& text, const Text& costId);
  void HideStrikePrice();
  void ShowPremiumPrice();
  void ShowCurrencyPrice();
  void LoadPackIcon();
  void ShowPackIcon(const Ref<Sprite>& sprite);

  std::optional<double> GetRemainingTime() const;  // Empty for an offer that lasts for ever.
  double GetRemainingCooldown() const;
  bool UpdateTimeLimit();
  bool UpdateCooldown();
  std::optional<double> FindRunningEnd() const;
  void ShowRunning(double end);

  ShopItemServices _services;
  const DataModels::TessarinEvent* _eventDefinition = nullptr;
  WwwSpriteLoad _wwwSprite;
  bool _isPictureDue = false;  // It is to be loaded when the card is next switched on.
  bool _isPackIconHidden = false, _isPurchaseLimitHidden = false;
  bool _forcePurchaseButton = false;
  bool _isRunning = false;  // The player still has what it gives for a time.
  int _amountLeft = 0, _maximumAmount = 0;
  Countdown _timeLimit, _cooldown;
  std::optional<double> _end;  // Of the offer as it is shown, in Unix seconds.
};

}  // namespace Tessarin
