#pragma once
#include "Core/Sprites/WwwSpriteLoad.h"
#include "Data/Store/IStoreOffer.h"
#include "GameData/Events.h"
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

class ButtonWithNotifier;
class SpritesContainer;
class UserDataController;

// The services that the buttons of an event's shop need.
struct EventShopButtonServices {
  Ref<const ILocalizationProvider> localizationProvider;
  std::shared_ptr<WwwSpritesController> wwwSpritesController;
  Ref<const SpritesContainer> spritesContainer;
  Ref<const UserDataController> userDataController;
  const DataModels::GameContent* gameContent = nullptr;
  std::vector<std::shared_ptr<const IStoreOffer>> currentStoreOffers;
};

struct EventShopButtonWidgetFields {
  Ref<Picture> _currencyIcon, _offerIcon;
  Ref<SceneObject> _defaultIcon;  // Shown while the offer has no picture.
  Ref<SceneObject> _readyEffects, _readyBanner;
  Ref<Sprite> _defaultCurrencySprite;
  Ref<Label> _ownedCurrencyText, _costText, _premiumCostText;
  Ref<SceneObject> _currencyContainer, _premiumCurrencyContainer;
  Ref<ButtonWithNotifier> _buttonWithNotifier;  // May be null.
};

// Leads from a live event to an offer of its shop. It shows the price and the player's amount of that
// currency, and a badge when that is enough for something that he can still use. While the store doesn't have the
// offer, it shows no price and leads to the shop itself.
class EventShopButtonWidget final : public UXIdSubstringProvider, EventShopButtonWidgetFields {
 public:
  using EventShopButton = DataModels::EventShopButton;

  Event<const EventShopButton&> OnClicked;

  void Setup(const EventShopButton& eventShopButton, const EventShopButtonServices& services);
  void Teardown();
  void UpdateUI();  // Updates whether the player has enough.
  std::optional<Text> TryGetUXIdSubstring() const override;

 protected:
  void onDestroyed() override;

 private:
  void ShowPrice(const EventShopButtonServices& services);
  void ShowPicture(const EventShopButtonServices& services);
  void HandleClicked();

  std::optional<EventShopButton> _eventShopButtonDefinition;
  // Null when none of the button's offers is in the store.
  std::shared_ptr<const IStoreOffer> _currentStoreOffer;
  std::optional<DataModels::Cost> _cost;  // Nullopt for an offer that costs real money.
  int _ownedCurrencyAmount = 0;
  bool _isOfUse = false;
  WwwSpriteLoad _wwwSprite;
};

struct EventShopButtonCollectionWidgetFields {
  List<Ref<EventShopButtonWidget>> _eventShopButtonWidgets;  // Any of them may be null.
};

// The row of an event's shop buttons, the cheapest first.
//
//   row.OnEventShopButtonClicked.add(this, &EventView::OpenShop);
//   row.Setup(event.eventShopButtons, {controller, sprites, player, offers});
//   …
//   row.TeardownEventShopButtons();
class EventShopButtonCollectionWidget final : public Component, EventShopButtonCollectionWidgetFields {
 public:
  using EventShopButton = DataModels::EventShopButton;

  Event<const EventShopButton&> OnEventShopButtonClicked;

  void Setup(List<EventShopButton> eventShopButtons, EventShopButtonServices services);
  void RefreshShopButtons();
  void TeardownEventShopButtons();

 protected:
  void onCreated() override;

 private:
  std::optional<int> GetPrice(const EventShopButton& button) const;

  EventShopButtonServices _services;
  List<EventShopButton> _eventShopButtonsData;
};

}  // namespace Tessarin
