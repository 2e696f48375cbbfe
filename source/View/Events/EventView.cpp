/*
 * Runs the screen of one selected event and the list of the other visible ones. SetSelection keeps
 * the event, its status and its place in _eventsData together; after LoadEvents it has to run
 * again before FillList, which leaves the selected event out by that place. Tabs change through a
 * single routine, _tabChange, which plays the exit of the old tab, stores the new _tabState and
 * then plays the entry. _isBossTab remembers which look the open tab came in with, as the
 * selection may change meanwhile. Clicks, expired timers and tab changes go out as events for
 * others to act on.
 */
#include "View/Events/EventView.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/Leaderboards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Events/EventAchievementsTab.h"
#include "View/Events/EventInfoWindow.h"
#include "View/Events/EventLeaderboardTab.h"
#include "View/Events/EventLeagueLeaderboardTab.h"
#include "View/Events/EventsCollectionWidget.h"
#include "View/Shop/EventShopButtonWidget.h"
#include "View/Widgets/LoadableImageWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::EventView, Tessarin::TessarinView, Tessarin::EventViewFields>;

namespace Tessarin {

using namespace Constants::PlayerPrefStrings;

// ---- Opening and closing

void EventView::onCreated() {
  TessarinView::onCreated();
  _eventPoolingScrollHandler->OnShowEventWidget.add(this, &EventView::HandleShowEvent);
  _eventPoolingScrollHandler->OnHideEventWidget.add(this,
                                                    [this](EventWidget& row, int) { HandleHideEvent(row); });
}

void EventView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  _shown = args.Read<Parameters>();
  _shopSpritesController = std::make_shared<WwwSpritesController>();
  LoadEvents();
  // This has to follow LoadEvents, because the index of the selection is searched in _eventsData.
  // Nothing is drawn yet; DoOpen does that.
  SetSelection(_shown.Event);
}

void EventView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _eventPoolingScrollHandler->object().setActive(true);
  ResetTabs();  // The player may be back before the screen has closed.
  ListenToButtons();
  _achievementsTab->Setup(RewardServicesOf(*this), &GetUserDataController()->GetWallet());
}

Steps EventView::DoOpen() {
  if (_eventsData.empty()) {
    ShowNoEvents();
  } else {
    _noEventText->object().setActive(false);
    // FillList relies on the index that PrepareOpening has set. UpdateAchievements comes after
    // ShowSelectedEvent because both set the achievement button and the achievements themselves
    // have the last word.
    FillList();
    ShowSelectedEvent();
    UpdateAchievements();
  }
  return TessarinView::DoOpen();
}

void EventView::OnEndOpening() {
  TessarinView::OnEndOpening();
  // OpenInfoOnce and RecordEventAsSeen dereference the selection, so they can't run without one.
  // DoOpen clears it when there are no events.
  if (!_selectedEventDefinition) return;
  UpdateAchievements();
  const bool isTabRequested = !CanRequestBackAction;  // By the link that has led here.
  if (!isTabRequested) OpenInfoOnce(/*shouldUseDelay=*/true);
  // This has to come after OpenInfoOnce, which compares the time of the last visit with the dates
  // of the event. Recorded first, the current visit would count as the last one and the
  // information would stay closed.
  RecordEventAsSeen();
}

void EventView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _noEventText->object().setActive(false);
  TeardownEventShopButtons();
}

void EventView::OnEndClosing() {
  TessarinView::OnEndClosing();
  _eventPoolingScrollHandler->EmptyScroll();
  ResetTabs();
  // Through ShowSelectedEvent this also tears down both leaderboard tabs, and the league tab
  // stores the player's rank at that point.
  ClearSelectedEvent();
  if (_shopSpritesController) _shopSpritesController->ReleaseAll();
}

void EventView::ListenToButtons() {
  Listen(_mapBackButton->onClicked, &EventView::RequestBack);
  Listen(_characterButton->onClicked, [this] { OnCharacterScreenRequested(); });
  Listen(_dinosaurButton->onClicked, [this] { OnDinosaurScreenRequested(); });
  Listen(_tabBackButton->onClicked, &EventView::CloseTab);
  Listen(_infoButton->onClicked, [this] { OpenTab(TabState::Info, false); });
  Listen(_leaderboardButton->onClicked, [this] { OpenTab(TabState::Leaderboard, false); });
  Listen(_achievementButton->onClicked, &EventView::OpenAchievementTab);
  Listen(_leagueLeaderboardTab->OnPlayRequested, [this] { OnLeagueLeaderboardPlayRequested(); });
  Listen(_selectedEventBannerWidget->OnTimerExpired,
         [this](const TessarinEvent& event) { OnSelectedEventTimerExpired(event); });
  // What he has not claimed before the end comes as a message.
  Listen(GetUserDataController()->GetAchievementDataController().OnAchievementsUpdated,
         [this](const auto&, const auto&) {
           if (_selectedEventStatus == EventStatus::Ended) UpdateAchievements();
         });
  Listen(_shopButtonCollectionWidget->OnEventShopButtonClicked,
         [this](const DataModels::EventShopButton& button) { OnShopRequested(button); });
}

// The back key goes to a visible tooltip first, then to the base class and only then to an open
// tab. OpenTab clears CanRequestBackAction and CloseTab sets it again, so a true value here means
// that there is no tab to close.
bool EventView::BackRequested(bool isFTUECurrentlyPlaying) {
  if (GetTooltipController()->TryHideTooltip()) return true;
  if (TessarinView::BackRequested(isFTUECurrentlyPlaying)) return true;
  if (CanRequestBackAction || IsCurrentlyBlockingInput() || isFTUECurrentlyPlaying) return false;
  CloseTab();
  return true;
}

// ---- The list: all visible events but the selected one

void EventView::LoadEvents() {
  const EventDataController& events = GetUserDataController()->GetEventDataController();
  _eventsData = events.GetVisibleEvents();
  EventSorter::SortEvents(_eventsData, *GetVantorTime(), events);
}

void EventView::FillList() {
  _eventPoolingScrollHandler->EmptyScroll();
  // The selected event is shown as the banner, so the list has one row less. If it is no longer
  // visible, the index is empty and every event gets a row.
  _eventPoolingScrollHandler->SetCount(static_cast<int>(_eventsData.size()) - (_selectedEventIndex ? 1 : 0));
}

const TessarinEvent& EventView::GetListedEvent(int position) const {
  const auto index = static_cast<std::size_t>(position);
  // Positions from the selected event onwards are shifted by one. With index 2 selected, positions
  // 0, 1, 2 and 3 stand for the events 0, 1, 3 and 4.
  return *_eventsData[_selectedEventIndex && index >= *_selectedEventIndex ? index + 1 : index];
}

void EventView::HandleShowEvent(EventWidget& row, int position) {
  HandleHideEvent(row);  // A row may be bound again.
  row.Setup(GetListedEvent(position),
            {GetVantorTime(), _shown.EventsSpritesController, GetLocalizationProvider(),
             &GetUserDataController()->GetEventDataController()});
  row.OnClicked.add(this, [this](const TessarinEvent& event) { OnEventClicked(event); });
  row.OnTimerExpired.add(this, [this](const TessarinEvent& event) {
    LoadEvents();
    // The reload may have moved or removed the selected event, so its index and status are
    // determined anew before the rows are counted. The banner is not redrawn here.
    SetSelection(_selectedEventDefinition);
    FillList();
    OnEventListTimerExpired(event);
  });
}

void EventView::HandleHideEvent(EventWidget& row) {
  row.OnClicked.remove(this);
  row.OnTimerExpired.remove(this);
}

void EventView::ShowEvent(const TessarinEvent* eventDefinition) {
  LoadEvents();
  if (_eventsData.empty()) return ShowNoEvents();
  _noEventText->object().setActive(false);
  _eventPoolingScrollHandler->object().setActive(true);
  // Either branch sets the index of the selection in the freshly loaded events, which FillList
  // needs afterwards.
  if (eventDefinition)
    SelectEvent(*eventDefinition);
  else
    ClearSelectedEvent();
  FillList();
  for (const auto& row : _eventPoolingScrollHandler->GetShownItems())
    if (auto* widget = row.Item->find<EventWidget>()) widget->PlayRefreshAnim();
}

void EventView::ShowNoEvents() {
  // Clearing the selection doesn't close a tab, so an open one is closed here explicitly.
  if (_tabState != TabState::None) CloseTab();
  ClearSelectedEvent();
  _noEventText->object().setActive(true);
  _eventPoolingScrollHandler->EmptyScroll();
  _eventPoolingScrollHandler->object().setActive(false);
}

// ---- The selected event

void EventView::SetSelection(const TessarinEvent* event) {
  _selectedEventDefinition = event;
  _selectedEventStatus =
      event ? UserDataUtils::GetEventStatus(event, *GetVantorTime()) : EventStatus::Inactive;
  // Events are compared by id, not by address. For a null event nothing matches. An event that is
  // no longer visible stays selected, but with an empty index.
  const auto entry = std::ranges::find_if(
      _eventsData, [&](const TessarinEvent* each) { return event && each->id == event->id; });
  _selectedEventIndex = entry == _eventsData.end()
                            ? std::nullopt
                            : std::optional(static_cast<std::size_t>(entry - _eventsData.begin()));
}

void EventView::SelectEvent(const TessarinEvent& event) {
  SetSelection(&event);
  ShowSelectedEvent();
  UpdateAchievements();
  // Whether a tab is gone is read from its button, so both calls that show or hide the buttons
  // have to come before this.
  CloseTabIfGone();
  // If the tab has just been closed, its exit animation is still pending and _tabState still names
  // it. Opening the information then replaces that routine and becomes a swap, which hides the old
  // tab first.
  OpenInfoOnce(/*shouldUseDelay=*/false);
  RecordEventAsSeen();
}

void EventView::ClearSelectedEvent() {
  SetSelection(nullptr);
  ShowSelectedEvent();
}

void EventView::ShowSelectedEvent() {
  const TessarinEvent* event = _selectedEventDefinition;
  const bool isAnnounced = _selectedEventStatus == EventStatus::Preview;
  _selectedEventBannerWidget->object().setActive(event);
  _infoButton->object().setActive(event);
  _achievementButton->object().setActive(event && !isAnnounced);
  _leaderboardButton->object().setActive(event && !isAnnounced && !isBlank(event->leaderboardId));
  // This runs even without an event, so that the tabs let go of the previous leaderboard.
  ShowLeaderboard();
  if (!event) return;

  _selectedEventBannerWidget->Setup(
      *event,
      {GetVantorTime(), _shown.EventsSpritesController, GetLocalizationProvider(),
       &GetUserDataController()->GetEventDataController()},
      /*useLargeSprite=*/true);
  _selectedEventBannerWidget->PlayRefreshAnim();
  _bossBackgroundLoadableImageWidget->Initialize(
      event->eventTabBackgroundImage, /*shouldLoadAutomatically=*/true, _shown.BackgroundSpriteController,
      /*shouldEnableImageWhenLoaded=*/false);
  _infoSection->Setup(
      {.HeaderUri = event->descriptionHeader,
       .FooterUri = event->descriptionFooter,
       .DescriptionKey = _selectedEventStatus == EventStatus::Ended ? event->endedDescriptionLocalizationKey
                                                                    : event->descriptionLocalizationKey},
      _shown.EventsSpritesController, GetSessionSpritesContainer(), *GetLocalizationProvider());
}

// Only the visible one of the two tabs follows the scores.
void EventView::ShowLeaderboard() {
  // Both tabs are torn down, as the previous event may have used either of them. Only one is set
  // up again below, and none if the event has no leaderboard.
  _leaderboardTab->Teardown();
  _leagueLeaderboardTab->Teardown();
  for (RankingTab* tab : {static_cast<RankingTab*>(_leaderboardTab.get()),
                          static_cast<RankingTab*>(_leagueLeaderboardTab.get())})
    tab->SetIsOver(_selectedEventStatus == EventStatus::Ended);
  _leaderboardDefinition =
      _selectedEventDefinition
          ? GetGameDefinitionDataController()->GetLeaderboards().find(_selectedEventDefinition->leaderboardId)
          : nullptr;
  if (!_leaderboardDefinition) return;
  const RankingTab::Services services{
      RewardServicesOf(*this), &GetUserDataController()->GetLeaderboardsController(), _shown.LeagueDatabase};
  if (!IsBossEvent()) return _leaderboardTab->Setup(*_leaderboardDefinition, _shown.UserId, services);

  _leagueLeaderboardTab->Setup(*_leaderboardDefinition, _shown.UserId, services);
  const List<LeaderboardRewardCriteria>& leagues = _leaderboardDefinition->rewardsCriteria;
  // The leagues run from the highest to the lowest, so the first reward of the first entry stands
  // for the best one. Either list may be empty.
  if (leagues.empty() || leagues.front().rewards.empty()) return;
  const Text& best = leagues.front().rewards.front().id;
  _firstLeagueRewardImage->setSprite(GetSessionSpritesContainer()->GetCurrencySprite(best));
  _firstLeagueRewardBackgroundImage->setSprite(
      GetSessionSpritesContainer()->GetCurrencyBackgroundSprite(best));
}

bool EventView::IsBossEvent() const {
  // The answer comes from the leaderboard's definition, so it is right for a new selection only
  // after ShowLeaderboard has run. An event without a leaderboard is never a boss event here.
  return _leaderboardDefinition && _leaderboardDefinition->gameSpecificData.isLeagueLeaderboard;
}

void EventView::UpdateAchievements() {
  std::vector<const AchievementDefinition*> achievements;
  if (_selectedEventDefinition)
    achievements = FindListedAchievements(GetGameDefinitionDataController()->GetAchievements(),
                                          _selectedEventDefinition->id);
  _achievementsTab->IsOver = _selectedEventStatus == EventStatus::Ended;
  // Without a selection the list is empty. The tab is still updated, so it doesn't keep the
  // achievements of the previous event, and the button below is hidden.
  _achievementsTab->UpdateAchievements(GetUserDataController()->GetAchievementDataController(), achievements,
                                       _selectedEventDefinition);
  _achievementButton->object().setActive(!achievements.empty());
  SetupShopButtons();  // What the player has just claimed may pay for an offer.
}

EventAchievementsTab& EventView::GetAchievementsTab() const { return *_achievementsTab; }
EventLeaderboardTab& EventView::GetLeaderboardTab() const { return *_leaderboardTab; }
EventLeagueLeaderboardTab& EventView::GetLeagueLeaderboardTab() const { return *_leagueLeaderboardTab; }

void EventView::SetLeaderboardPlayInteractable(bool isInteractable) {
  _leagueLeaderboardTab->SetPlayButtonInteractable(isInteractable);
}

void EventView::SetupShopButtons() {
  // The buttons are removed before the check, so that none are left over when nothing is selected.
  TeardownEventShopButtons();
  if (!_selectedEventDefinition) return;
  // The offers are copied into a new vector because a vector of pointers to mutable offers doesn't
  // convert to one of pointers to const offers.
  _shopButtonCollectionWidget->Setup(
      _selectedEventDefinition->eventShopButtons,
      {GetLocalizationProvider(), _shopSpritesController, GetSessionSpritesContainer(),
       GetUserDataController(), &GetGameDefinitionDataController()->GetGameContent(),
       std::vector<std::shared_ptr<const IStoreOffer>>(CurrentStoreOffers.begin(),
                                                       CurrentStoreOffers.end())});
}

void EventView::TeardownEventShopButtons() { _shopButtonCollectionWidget->TeardownEventShopButtons(); }

// The information opens by itself when the player first sees the event, and again when the event has ended.
void EventView::OpenInfoOnce(bool shouldUseDelay) {
  if (_tabState == TabState::Info) return;
  const TessarinEvent& event = *_selectedEventDefinition;
  const EventDates dates = GetUserDataController()->GetEventDataController().GetEventDates(event);
  // A value of -1 stands for an event that was never viewed. A stored text that isn't a number is
  // treated the same way.
  const double lastViewed =
      parseDouble(KeyValueStoreUtils::GetString(format(kPlayerPrefEventViewedUnixSeconds, event.id), "-1"),
                  invariantCulture)
          .value_or(-1);
  const auto isBefore = [lastViewed](std::int64_t date) { return lastViewed < static_cast<double>(date); };
  const bool isOn =
      _selectedEventStatus == EventStatus::Preview || _selectedEventStatus == EventStatus::Active;
  // Suppose the preview begins at 1000 and the event ends at 2000. A player who last looked at
  // 1500 gets nothing while the event is on, but once it has ended 1500 lies before 2000 and the
  // information opens. That visit is recorded at, say, 2100, so the next one opens nothing. A last
  // visit at 900 opens it during the preview or the event.
  if (lastViewed != -1 && !(isOn && isBefore(dates.PreviewDate)) &&
      !(_selectedEventStatus == EventStatus::Ended && isBefore(dates.EndDate)))
    return;
  OpenTab(TabState::Info, shouldUseDelay);
}

// Needs a selected event. The keys contain the event's id, so each event has its own record.
void EventView::RecordEventAsSeen() const {
  const Text& id = _selectedEventDefinition->id;
  KeyValueStoreUtils::SetString(format(kPlayerPrefLastSeenState, id), reflect::nameOf(_selectedEventStatus));
  KeyValueStoreUtils::SetString(format(kPlayerPrefEventViewedUnixSeconds, id),
                                format("{0}", VantorTimeExtensions::NowInSeconds(*GetVantorTime())));
}

// ---- The tabs of the selected event

void EventView::ResetTabs() {
  // A routine that went on after the reset would set _tabState again and play its animations. The
  // exchange also empties the member, so no stopped routine is kept.
  stopRoutine(std::exchange(_tabChange, nullptr));
  _tabState = TabState::None;
  for (const Ref<SceneObject>& part : _tabObjects) part->setActive(false);
  MarkTab(TabState::None);
}

// A newly selected event may not have the open tab, or may use the other leaderboard.
void EventView::CloseTabIfGone() {
  const Button* button = GetTabButton(_tabState);
  // Both leaderboards share one button, so its visibility can't show that the kind has changed.
  // The look from the time of opening is compared with that of the new event instead.
  const bool isOtherLeaderboard = _tabState == TabState::Leaderboard && _isBossTab != IsBossEvent();
  if (isOtherLeaderboard || (button && !button->object().activeSelf())) CloseTab();
}

void EventView::OpenAchievementTab() {
  OpenTab(TabState::Achievement, /*shouldUseDelayBeforeSwapping=*/false);
}

// While a tab is open, the back key closes it.
void EventView::OpenTab(TabState clickedTab, bool shouldUseDelayBeforeSwapping) {
  CanRequestBackAction = false;
  OnTabOpened(clickedTab);
  // _tabState changes only when the exit animation is over. Until then it names the tab that is
  // still on the screen, which makes this a swap even if that tab is already closing.
  ChangeTab(clickedTab, /*isSwapping=*/_tabState != TabState::None, shouldUseDelayBeforeSwapping);
}

void EventView::CloseTab() {
  CanRequestBackAction = true;
  OnTabClosed();
  ChangeTab(TabState::None, /*isSwapping=*/false, /*shouldUseDelay=*/false);
}

void EventView::ChangeTab(TabState newState, bool isSwapping, bool shouldUseDelay) {
  stopRoutine(std::exchange(_tabChange, nullptr));
  // The buttons change at once, before any delay or animation, so the chosen tab can't be clicked
  // a second time meanwhile.
  MarkTab(newState);
  _tabChange = startRoutine(DoAnimateTabChange(newState, isSwapping, shouldUseDelay));
}

void EventView::MarkTab(TabState chosen) {
  // The looks are walked in step with the tabs below, so _tabLooks needs an entry for each of them
  // in that order. With None, all three buttons are enabled and look closed.
  auto look = _tabLooks.begin();
  for (const TabState tab : {TabState::Info, TabState::Leaderboard, TabState::Achievement}) {
    GetTabButton(tab)->setInteractable(tab != chosen);
    look->WhileOpen->setActive(tab == chosen);
    look->WhileClosed->setActive(tab != chosen);
    ++look;
  }
}

Steps EventView::DoAnimateTabChange(TabState newState, bool isSwapping, bool shouldUseDelay) {
  if (shouldUseDelay) co_yield PauseInputForSeconds(_tabAutoOpenDelaySeconds);
  // The exit uses the old _tabState and _isBossTab. That is why both are overwritten only after it
  // has finished.
  co_yield DoExitTab(isSwapping);
  _tabState = newState;  // Whoever wants another tab in the middle of it has to hide this one.
  co_yield DoEnterTab(newState, isSwapping);
  // The event may have expired during the animation.
  if (newState != TabState::Leaderboard || !_selectedEventDefinition) co_return;
  if (IsBossEvent())
    _leagueLeaderboardTab->Open();
  else
    _leaderboardTab->Open();
  TellLeaderboardOpened();
}

Steps EventView::DoExitTab(bool isSwapping) {
  if (_tabState != TabState::None) {
    const EventViewAnimationTriggers& names = _animationTriggers;
    const bool isBoss = _isBossTab;
    // The frame depends on the boss look for every tab, the content only for the leaderboard.
    // Swapping from the information to the leaderboard in a boss event hides with hideBossTabSwap
    // and hideInfoTrigger, and then opens with openBossTabSwap and showBossLeaderboardTrigger.
    const Text& frame = isBoss ? (isSwapping ? names.hideBossTabSwap : names.hideBossTab)
                               : (isSwapping ? names.hideTabSwap : names.hideTab);
    const Text& content = _tabState == TabState::Info          ? names.hideInfoTrigger
                          : _tabState == TabState::Achievement ? names.hideAchievementsTrigger
                          : isBoss                             ? names.hideBossLeaderboardTrigger
                                                               : names.hideLeaderboardTrigger;
    co_yield DoParallelAnimationsAsync({nameHash(frame), nameHash(content)});
  }
  // This is outside the condition, so the shop buttons are also rebuilt when there was no tab to
  // hide.
  SetupShopButtons();
}

Steps EventView::DoEnterTab(TabState tab, bool isSwapping) {
  // Closing ends here and leaves _isBossTab as it was. Its value matters only while a tab is open.
  if (tab == TabState::None) co_return;
  const EventViewAnimationTriggers& names = _animationTriggers;
  const bool isBoss = _isBossTab = IsBossEvent();
  const Text& frame = isBoss ? (isSwapping ? names.openBossTabSwap : names.openBossTab)
                             : (isSwapping ? names.openTabSwap : names.openTab);
  const Text& content = tab == TabState::Info          ? names.showInfoTrigger
                        : tab == TabState::Achievement ? names.showAchievementsTrigger
                        : isBoss                       ? names.showBossLeaderboardTrigger
                                                       : names.showLeaderboardTrigger;
  co_yield DoParallelAnimationsAsync({nameHash(frame), nameHash(content)});
}

Button* EventView::GetTabButton(TabState tab) const {
  switch (tab) {
    case TabState::Info: return _infoButton.get();
    case TabState::Leaderboard: return _leaderboardButton.get();
    case TabState::Achievement: return _achievementButton.get();
    case TabState::None: break;
  }
  // None has no button. CloseTabIfGone relies on the null to leave a closed state alone.
  return nullptr;
}

void EventView::TellLeaderboardOpened() {
  // The display event takes no context of its own, so the view's context is replaced for this one
  // call and put back afterwards. The caller has checked that an event is selected.
  const auto ownContext = std::exchange(
      _context, Aldoran::UI::ViewContext{_selectedEventDefinition->id,
                                         _selectedEventDefinition->leaderboardId, "leaderboard_event"});
  SendViewDisplayEvent(Aldoran::UI::ViewDisplayAction::Open);
  _context = ownContext;
}

}  // namespace Tessarin
