#pragma once
#include "Data/Configurations/WorldMapConfigurations.h"
#include "Data/Store/StoreOffer.h"
#include "GameData/Events.h"
#include "View/Rewards/DoobersView.h"
#include "View/WorldMap/StaminaWidget.h"
#include "engine/assets/Sprite.h"
#include "engine/maths/Rect.h"

namespace engine {
class Button;
}

namespace Tessarin {

class BaseUISubsystem;
class ButtonTimerWidget;
class ButtonWithNotifier;
class GameObjectPoolerComponent;
class PlayerLevelWidget;
class VIPBannerWidget;

struct WorldMapHeaderViewFields {
  Ref<Label> _titleText;
  Ref<Picture> _titleIconImage;
  Ref<SceneObject> _titleContainer;
  Ref<Picture> _fullBannerBackgroundImage, _rightSideBackgroundImage;
  Ref<Button> _settingsButton;
  Ref<ButtonWithNotifier> _inboxButton;
  Ref<ButtonTimerWidget> _welcomeBackButton;
  Ref<ButtonWithNotifier> _newsButton;
  Ref<PlayerLevelWidget> _levelWidget;
  Ref<SceneObject> _mainCurrencyWidgetParent, _highlightCurrencyWidgetParent;
  Ref<Button> _sanctuaryButton;
  Ref<VIPBannerWidget> _vipBannerWidget;
  Ref<GameObjectPoolerComponent> _currencyWidgetPooler, _staminaWidgetPooler;
  Ref<Transform> _doobersSanctuaryTarget;  // The target of rewards without a counter.
  Ref<Label> _playerName;
};

// The bar above the world map and its menus, with the player's name and level, currencies, and buttons to
// some screens. A WorldMapHeaderConfigurer on each screen decides what the bar shows there. The main menu's
// state opens the bar once and handles its events.
class WorldMapHeaderView final : public TessarinView,
                                 public ICurrencyCounters,
                                 public IUserDataView,
                                 public ILocalizedView,
                                 public IGameContentView,
                                 public ISessionSpriteView,
                                 public IRewardView,
                                 public ITimeView,
                                 WorldMapHeaderViewFields {
 public:
  struct Parameters {
    Ref<Tessarin::DoobersView> DoobersView;
    Ref<BaseUISubsystem> UI;  // Shows the rewards of a new level.
    // All offers of the session. The map is updated during the session.
    const Tessarin::StoreOffers* StoreOffers = nullptr;
    // These are shown flying to the counters later, so the counters don't include them yet.
    List<Reward> ReceivedRewards;
  };

  Event<const Text&> OnShopRequested;           // Passes the currency's id.
  Event<const Text&> OnRefillStaminaRequested;  // Passes the currency's id.
  Event<> OnInboxRequested, OnWelcomeBackRequested, OnNewsRequested, OnSettingsRequested,
      OnSanctuaryRequested;
  Event<> OnNewDay;  // There may be new gifts. While the gift button is hidden, this waits.
  Event<const Text&, const List<Reward>&, const List<Reward>&> OnLevelUpViewClosed;  // See PlayerLevelWidget.

  // While an event is set, screens that support it show the event's currencies instead of their own.
  void SetEvent(const TessarinEvent& eventData);
  void ClearEvent();
  void ApplyConfiguration(Ref<const WorldMapHeaderConfiguration> configuration);
  void SetTitle(const Text& localizationKey, const Ref<Sprite>& iconSprite);
  const Ref<const WorldMapHeaderConfiguration>& GetCurrentConfiguration() const {
    return _currentConfiguration;
  }
  const Text& GetCurrentTitle() const { return _currentTitle; }
  const Ref<Sprite>& GetCurrentSprite() const { return _currentSprite; }
  // The part of the screen between the title and the currencies. Is absent where the header has no title.
  std::optional<Rect> GetRoomBesideTitle() const;

  void UpdateCurrencyTexts(std::string_view currencyId, int balance, bool shouldPlaySFX);
  void UpdateAllCurrencyTexts();

  void SetInboxNotifier(bool isOn);
  void SetWelcomeBackNotifier(bool isOn);
  void SetHardCurrencyNotifier(bool isOn) { SetCurrencyNotifier("HC", isOn); }
  void SetSoftCurrencyNotifier(bool isOn) { SetCurrencyNotifier("SC", isOn); }

  Ref<const Transform> GetCurrencyWidgetTransform(const Text& currencyId,
                                                  const Text& currencyGroup) const override;
  void SetReceivedRewards(List<Reward> rewards) { _receivedRewards = std::move(rewards); }
  void ClearReceivedRewards() { _receivedRewards = {}; }
  void KillDoobers();

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  void Subscribe();
  void ShowPlayerName();
  void StartWelcomeBackCountdown();
  void HandleSubscriptionsChanged();
  CurrencyWidgetServices GetWidgetServices() const;

  // Defined in WorldMapHeaderCounters.cpp:
  void SetupCurrencyWidgets();
  void SetupCurrencies(const List<HeaderCurrency>& currencies, bool isHighlighted);
  void SetupCurrency(const Text& currencyId, CurrencyConfiguration::Type widgetType, bool isHighlighted);
  void SetupCurrencyWidget(const Text& currencyId, int amount, SceneObject* parent);
  void SetupStaminaWidget(const Text& staminaId, int amount, SceneObject* parent);
  void TeardownCurrencyWidgets();
  void SetCurrencyNotifier(std::string_view currencyId, bool isOn);
  int GetForeseenBalance(std::string_view currencyId) const;

  // Returns the counter of that currency, or null if there is none of that class.
  template <class T>
  T* FindWidget(std::string_view currencyId) const;

  Ref<const WorldMapHeaderConfiguration> _currentConfiguration;
  Text _currentTitle;
  Ref<Sprite> _currentSprite;
  Ref<DoobersView> _doobersView;
  Ref<BaseUISubsystem> _ui;
  const StoreOffers* _storeOffers = nullptr;
  List<Reward> _receivedRewards;
  Map<Ref<SceneObject>> _currencyWidgets;  // By the ids of the currencies.
  const TessarinEvent* _currentEventData = nullptr;
  // What the present counters belong to: the id of an event, or the name of a configuration.
  Text _currentHeaderCurrencySourceIdentifier;
};

}  // namespace Tessarin
