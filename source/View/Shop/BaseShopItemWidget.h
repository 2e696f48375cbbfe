#pragma once
#include "Core/Sprites/WwwSpriteLoad.h"
#include "Data/Presentation/ShopBackgroundData.h"
#include "Data/Store/IStoreOffer.h"
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "View/Shop/OfferCountdowns.h"
#include "engine/reflection/List.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace DataModels {
struct Character;
struct TessarinEvent;
}  // namespace DataModels

namespace Tessarin {

class GameDefinitions;
class RewardController;
class ShopItemWidgetButton;
class SpritesContainer;
class UserDataController;
struct ShopPurchaseButtonData;

// The services that the card of an offer needs. Sprites and picture loader may be null; the card then shows
// no pictures.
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
  List<ShopBackgroundData> _backgrounds;  // The first one is used for offers that name none.
  Ref<ShopPurchaseButtonData> _regularPurchaseButtonData, _freePurchaseButtonData, _premiumPurchaseButtonData;
  Ref<Picture> _purchaseButtonBackground;
  Ref<Button> _purchaseButton;
  Ref<Label> _purchaseText;
  Ref<Picture> _purchaseIcon;
  Ref<SceneObject> _disabledButton;  // Replaces the other one when nothing is left.
  Ref<Label> _soldOutText;           // What has become of it; may be null.
  List<Ref<ShopItemWidgetButton>> _shopItemWidgetButtons;
  Ref<SceneObject> _strikePriceContainer;  // Shows the price of the offer that this one replaces.
  Ref<Label> _strikePriceText;
  Ref<Picture> _strikePriceIcon;
};

// The card of an offer, with picture, price, countdowns and the number of remaining purchases. Its owner
// handles the purchase:
//
//   card.Initialize(offer, services, /*forcePurchaseButton=*/false);
//   card.OnPurchaseRequested.add(this, &ShopView::RequestPurchase);
//   …
//   card.Clear();                                            // Before it returns to its pool.
class BaseShopItemWidget : public UXIdSubstringProvider, protected BaseShopItemWidgetFields {
 public:
  using Offer = std::shared_ptr<const IStoreOffer>;
  using PurchaseRequest = Event<const Offer&>;

  Event<const Offer&> OnOfferExpired;  // Raised once each time the offer expires.
  PurchaseRequest OnPurchaseRequested;
  // Also passes this card's purchase event, so that the offer's details can start a purchase too.
  Event<const Offer&, const PurchaseRequest&> OnInfosClicked;

  // If the offer is null, only the services are set; call SetItemInfo() later. With `forcePurchaseButton` a
  // click buys the offer at once, even if it has contents to look at first.
  virtual void Initialize(const Offer& storeOffer, ShopItemServices services, bool forcePurchaseButton);
  void SetItemInfo(const Offer& storeOffer, bool forcePurchaseButton);
  virtual void UpdateOffer();
  virtual void Clear();

  const Offer& GetStoreOffer() const { return _storeOffer; }  // May be null.
  void UpdatePurchaseLimitSection(bool forceDisable);
  // For owners that show the limit themselves. Stays in effect until it is changed.
  void SetPurchaseLimitHidden(bool isHidden);
  void ClearNotifier() const;  // Call it when the player has seen the card.
  void SetPackIconActive(bool isActive);
  std::optional<Text> TryGetUXIdSubstring() const override;

 protected:
  void onEnabled() override;
  void onDisabled() override;
  void onUpdate() override;

  virtual void UpdateDescription();
  virtual void HandlePurchaseClicked();

  void UpdateCommonParts();  // Contains most steps of UpdateOffer(), for overrides that add to them.
  void UpdatePromoSection();
  void UpdateNotifier();
  void UpdateBadge();
  void UpdateAmountLeft();
  void UpdatePurchaseButton();
  void UpdateBackground();
  void UpdatePackIcon();
  void TellUXId();

  // Also true while what it gives, such as a membership, is still running, and when nobody needs it.
  bool IsLimitReached() const;
  bool IsFree() const;               // Also when the player watches an advert for it.
  bool CanBeBought() const;          // Neither sold out nor missing in the phone's store.
  const Cost* GetFirstCost() const;  // Null when the offer is for nothing.
  bool IsPurchaseForced() const { return _forcePurchaseButton; }
  const ShopItemServices& GetServices() const { return _services; }
  std::string GetText(std::string_view key, FormatArguments values = {}) const;
  std::string GetOwnedAgainst(const Cost& cost) const;          // "15/20"
  std::string GetPremiumPrice(const IStoreOffer& offer) const;  // The phone's store must know the offer.
  // Returns null without a sprite container.
  Ref<Sprite> GetCurrencySprite(std::string_view currencyId) const;

  Offer _storeOffer;

 private:
  void StyleButton(const ShopPurchaseButtonData& look, const std::string& text, const Text& costId);
  void ShowStrikePrice(const std::string& text, const Text& costId);
  void HideStrikePrice();
  void ShowPremiumPrice();
  void ShowCurrencyPrice();
  void LoadPackIcon();
  void ShowPackIcon(const Ref<Sprite>& sprite);

  double GetRemainingCooldown() const;
  bool UpdateTimeLimit();
  bool UpdateCooldown();
  std::optional<double> FindRunningEnd() const;
  const DataModels::Character* FindWhoNeedsNoMore() const;

  ShopItemServices _services;
  const DataModels::TessarinEvent* _eventDefinition = nullptr;
  WwwSpriteLoad _wwwSprite;
  bool _isPictureDue = false;  // Whether the picture has to be loaded when the card is next activated.
  bool _isPackIconHidden = false, _isPurchaseLimitHidden = false;
  bool _forcePurchaseButton = false;
  bool _isRunning = false;   // Whether the player still has what the offer gives for a limited time.
  bool _isNeedless = false;  // Whether it is DNA for a creature that needs no more.
  int _amountLeft = 0, _maximumAmount = 0;
  OfferCountdowns _countdowns;
};

}  // namespace Tessarin
