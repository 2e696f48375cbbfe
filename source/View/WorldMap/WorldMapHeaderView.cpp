/*
 * Controls what the bar shows from opening to closing and forwards its buttons as events.
 * PrepareOpening must run before OnStartOpening, because it stores the parameters and initializes
 * the pools that the level widget and the counters need. Configuration, event and language changes
 * all end in SetupCurrencyWidgets, which decides by the source identifier whether to rebuild the
 * counters. Clearing that identifier forces a rebuild, as closing and a language change do.
 */
#include "View/WorldMap/WorldMapHeaderView.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Constants/Time.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/BaseUISubsystem.h"
#include "View/Widgets/ButtonTimerWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "View/WorldMap/CurrencyTrackerWidget.h"
#include "View/WorldMap/PlayerLevelWidget.h"
#include "View/WorldMap/VIPBannerWidget.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::WorldMapHeaderView, Tessarin::TessarinView,
                               Tessarin::WorldMapHeaderViewFields>;

namespace Tessarin {

// ---- Opening and closing

void WorldMapHeaderView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  auto given = args.Read<Parameters>();
  _doobersView = given.DoobersView;
  if (_doobersView) _doobersView->SetWorldMapHeaderView(this);
  _ui = given.UI;
  _storeOffers = given.StoreOffers;
  // SetupCurrency subtracts these, so they only affect counters that are made while the list is
  // filled.
  _receivedRewards = std::move(given.ReceivedRewards);
  // Both pools must be ready before the first SetupCurrencyWidgets call, which spawns from them.
  _currencyWidgetPooler->Initialize();
  _staminaWidgetPooler->Initialize();

  ShowPlayerName();
  Listen(GetUserDataController()->GetPlayerDataController().OnPlayerProfileUpdated,
         [this](const std::string&, const std::string&) { ShowPlayerName(); });
  _vipBannerWidget->Initialize(GetGameDefinitionDataController(), GetUserDataController(),
                               GetLocalizationProvider(), GetVantorTime());
}

void WorldMapHeaderView::ShowPlayerName() {
  const std::string& name = GetUserDataController()->GetPlayerDataController().GetPlayerName();
  // The substitute for a blank name is a localized text, which is why a language change calls this
  // method too.
  _playerName->setText(isBlank(name) ? GetLocalizationProvider()->GetText("sanctuary_title") : name);
}

void WorldMapHeaderView::OnStartOpening() {
  TessarinView::OnStartOpening();
  StartWelcomeBackCountdown();
  Subscribe();
  _levelWidget->Setup({GetLocalizationProvider(), GetUserDataController(), _ui,
                       GetGameDefinitionDataController(), GetRewardController()});
}

void WorldMapHeaderView::OnStartClosing() {
  TessarinView::OnStartClosing();
  if (!GetUserDataController()) return;  // A new view is closed once before it gets its services.
  TeardownCurrencyWidgets();
  _currentHeaderCurrencySourceIdentifier = {};  // So that the next opening makes them anew.
}

void WorldMapHeaderView::Subscribe() {
  Listen(_settingsButton->onClicked, [this] { OnSettingsRequested(); });
  Listen(_sanctuaryButton->onClicked, [this] { OnSanctuaryRequested(); });
  Listen(_inboxButton->OnClick, [this] { OnInboxRequested(); });
  Listen(_newsButton->OnClick, [this] { OnNewsRequested(); });
  Listen(_welcomeBackButton->OnClick, [this] { OnWelcomeBackRequested(); });
  // The countdown covers a single day, so it has to be started again each time it runs out.
  Listen(_welcomeBackButton->OnTimerExpired, [this] {
    OnNewDay();
    StartWelcomeBackCountdown();
  });
  Listen(_levelWidget->OnLevelUpViewClosed,
         [this](const Text& origin, const List<Reward>& displayed, const List<Reward>& all) {
           OnLevelUpViewClosed(origin, displayed, all);
         });
  Listen(GetLocalizationProvider()->OnLocalizationChanged, [this] {
    // Passes the remembered key and sprite back in, so that the text is looked up in the new
    // language.
    SetTitle(_currentTitle, _currentSprite);
    ShowPlayerName();
    // Without this, SetupCurrencyWidgets would see an unchanged source and keep the old counters.
    _currentHeaderCurrencySourceIdentifier = {};  // The numbers have another format.
    SetupCurrencyWidgets();
  });
  Listen(GetUserDataController()->GetSubscriptionDataController().OnDataUpdated,
         &WorldMapHeaderView::HandleSubscriptionsChanged);
}

// A new gift is available from each midnight, UTC.
void WorldMapHeaderView::StartWelcomeBackCountdown() {
  const auto now = static_cast<std::int64_t>(VantorTimeExtensions::NowInSeconds(*GetVantorTime()));
  constexpr std::int64_t day = Constants::Time::kSecondsInDay;
  // Rounds down to the last midnight and adds a day. With 86400 seconds a day, 200000 - 27200 +
  // 86400 gives 259200, the start of the next day. At exactly midnight the result is a full day
  // ahead, not the present moment.
  _welcomeBackButton->Setup(GetVantorTime(), GetLocalizationProvider(), now - now % day + day);
}

void WorldMapHeaderView::HandleSubscriptionsChanged() {
  // Subscriptions affect the colors of stamina counters only; plain counters are passed over.
  for (const auto& [id, widget] : _currencyWidgets)
    if (auto* stamina = widget->find<StaminaWidget>()) stamina->TryApplyVIPColors();
  _vipBannerWidget->Refresh();
}

void WorldMapHeaderView::KillDoobers() {
  // The doobers view is an optional parameter, so there may be nothing to stop.
  if (_doobersView) _doobersView->KillDoobers();
}

void WorldMapHeaderView::SetInboxNotifier(bool isOn) { _inboxButton->SetNotifier(isOn); }
void WorldMapHeaderView::SetWelcomeBackNotifier(bool isOn) { _welcomeBackButton->SetNotifier(isOn); }

// ---- The contents

void WorldMapHeaderView::SetEvent(const TessarinEvent& eventData) {
  // Keeps the address, not a copy. The event must stay alive until ClearEvent or the next
  // SetEvent.
  _currentEventData = &eventData;
  SetupCurrencyWidgets();
}

void WorldMapHeaderView::ClearEvent() {
  // With no event, the counters fall back to the currencies of the current configuration.
  _currentEventData = nullptr;
  SetupCurrencyWidgets();
}

void WorldMapHeaderView::ApplyConfiguration(Ref<const WorldMapHeaderConfiguration> configuration) {
  // Null keeps the present configuration, so a screen without one leaves the bar as it was.
  if (!configuration) return;
  if (configuration != _currentConfiguration) {
    _currentConfiguration = std::move(configuration);
    // The parameter has been moved from, so the settings are read through the member.
    const WorldMapHeaderConfiguration& now = *_currentConfiguration;
    using enum WorldMapHeaderConfigurationFields::BackgroundType;
    _titleContainer->setActive(now.IsTitleEnabled);
    _inboxButton->object().setActive(now.IsInboxEnabled);
    _settingsButton->object().setActive(now.IsSettingsEnabled);
    _welcomeBackButton->object().setActive(now.IsWelcomeBackEnabled);
    _newsButton->object().setActive(now.IsNewsEnabled);
    // Beside a title there is no room for the level. It goes on telling the player of new ones.
    _levelWidget->object().setActive(now.IsPlayerLevelWidgetEnabled);
    // Alpha only hides the level, so touches are switched off along with it to keep an invisible
    // widget from catching them.
    if (auto* level = _levelWidget->object().find<CanvasGroup>()) {
      level->alpha = now.IsTitleEnabled ? 0 : 1;
      level->blocksTouches = !now.IsTitleEnabled;
    }
    _fullBannerBackgroundImage->object().setActive(now.SelectedBackgroundType == FullBanner);
    _rightSideBackgroundImage->object().setActive(now.SelectedBackgroundType == RightSideOnly);
  }
  // Runs even for an unchanged configuration: closing removes the counters but keeps the
  // configuration, so reopening the same screen still has to make them.
  SetupCurrencyWidgets();
}

void WorldMapHeaderView::SetTitle(const Text& localizationKey, const Ref<Sprite>& iconSprite) {
  // Both values are kept for the language change and for the getters. A blank key is remembered
  // too, but the label keeps its former text.
  _currentTitle = localizationKey;
  _currentSprite = iconSprite;
  if (!isBlank(localizationKey)) _titleText->setText(GetLocalizationProvider()->GetText(localizationKey));
  ShowOrHide(*_titleIconImage, iconSprite);
}

std::optional<Rect> WorldMapHeaderView::GetRoomBesideTitle() const {
  if (!_titleContainer->active()) return std::nullopt;
  const auto& title = Rectangle::of(_titleText->object());
  // Text can want more width than its box has. A preferred width of 420 in a box of 300 counts as
  // 300, while 180 stays 180, and the free room starts there.
  const float titleWidth = std::min(_titleText->preferredWidth(), title.size().x);
  // The width is in the label's own units, so the point is converted before it is combined with
  // screen positions.
  const float left = title.toScreen(title.rect().min() + Vec2{titleWidth, 0}).x;
  // The room ends at the left edge of the highlighted counters' parent.
  const float right = Rectangle::of(*_highlightCurrencyWidgetParent).screenRect().min().x;
  const Rect bar = title.screenRect();
  return Rect{left, bar.y, right - left, bar.height};
}

}  // namespace Tessarin
