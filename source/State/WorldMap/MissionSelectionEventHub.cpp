/*
 * Runs the event mode of the map: it opens and closes the screen of the events, switches between
 * events, and answers that screen's shop, achievement and leaderboard requests. A choice of an
 * event goes through the chapter controller first, then to the view and the map, and
 * SetCurrentEvent decides whether scores must be fetched. One stored task stands for the latest
 * score request, and while it runs one further query can wait in _nextScores. Work that outlasts a
 * call holds the state by shared pointer and looks at the view again after waiting. Handlers are
 * registered under the state's address and have to be removed when the view closes.
 */
#include "State/WorldMap/MissionSelectionEventHub.h"

#include <numeric>

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/LeaderboardsController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/LeaguePopupData.h"
#include "Data/Rules/LeaderboardUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Templates/Databases.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/WorldMapController.h"
#include "GameData/GameContent.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Menus/ChallengeClaims.h"
#include "State/Menus/ClaimedRewards.h"
#include "State/Navigation/GoToController.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/MissionHubNotifiers.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/Events/EventAchievementsTab.h"
#include "View/Events/EventLeaderboardTab.h"
#include "View/Events/EventLeagueLeaderboardTab.h"
#include "View/Events/EventView.h"
#include "View/Events/LeaderboardRewardTiersPopup.h"
#include "View/Events/LeaguesPopup.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/core/OnExit.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

// FetchScoresAround starts 10 ranks before the middle of the visible ones, half of this size.
// Change both together, or the chunk is no longer centred.
static constexpr int kLeaderboardChunkSize = 20;
// ShowLeagues releases the atlas by the same name under which LoadLeagueAtlasAsync acquires it.
static constexpr const char* kLeagueAtlas = "UI_LeagueBackgrounds";

// Coroutines take this pointer so that the state stays alive until they end.
std::shared_ptr<MissionSelectionState> MissionSelectionEventHub::GetState() const {
  return std::static_pointer_cast<MissionSelectionState>(_state.shared_from_this());
}
const SessionServices& MissionSelectionEventHub::GetServices() const { return _state.GetServices(); }
// The result is dereferenced unchecked, so the state must run inside a WorldMapState.
WorldMapState& MissionSelectionEventHub::GetWorldMapState() const {
  return *_state.GetOuterState<WorldMapState>();
}
ChapterSetupController& MissionSelectionEventHub::GetChapters() const { return _state.GetChapters(); }
WorldMapController& MissionSelectionEventHub::GetWorldMap() const { return _state.GetWorldMap(); }

// ---- Entering and leaving an event

// Does nothing without the screen of the events, because the player could not leave them again.
void MissionSelectionEventHub::OpenEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId) {
  if (!GetServices().sessionUI->FindView<EventView>()) return;
  // The controller may fall back to a default, so the steps below use the event it returns and not
  // the one asked for.
  const TessarinEvent* selected = GetChapters().SelectAndEnableEventOrDefault(targetEvent);
  GetWorldMap().SwapToEventChapter(GetChapters().GetSelectedChapter(), selected, focusedMissionId,
                                   /*shouldAnimate=*/true);
  _state.CloseCenterView();
  OpenEventHubView(selected);
}

// The view must be stored before LookUpOffers, which writes into it, and the offers must be there
// before the view is shown. Handlers are added last, so whatever the view raises while it is being
// set up finds none of them.
void MissionSelectionEventHub::OpenEventHubView(const TessarinEvent* event) {
  const SessionServices& services = GetServices();
  _eventHubView = services.sessionUI->FindView<EventView>();
  if (!_eventHubView) return;
  _openEventTab = {};
  LookUpOffers();
  services.sessionUI->ShowView<EventView>(
      {.EventsSpritesController = GetWorldMapState().GetMap().GetEventsSpritesController().get(),
       .Event = event,
       .UserId = services.vantorLoginHelper->GetVantorUserId(),
       .BackgroundSpriteController = services.missionBannerSpriteController.get(),
       .LeagueDatabase = services.databaseController->GetDatabases()->LeagueDatabase});
  SetCurrentEvent(event);
  ListenToEventHub();
}

// Each handler added here needs its matching line in CloseEventHubView. Without it the handler
// would stay on the view, and the next opening would add it a second time.
void MissionSelectionEventHub::ListenToEventHub() {
  EventView& view = *_eventHubView;
  view.OnEventClicked.add(&_state, [this](const TessarinEvent& event) { SelectEvent(&event); });
  view.OnBackRequested.add(&_state, [this] {
    CloseEventHub(/*shouldAnimate=*/true);
    return true;
  });
  view.OnCharacterScreenRequested.add(&_state, [this] { _state.GoTo(ContextType::Character); });
  view.OnDinosaurScreenRequested.add(&_state, [this] { _state.GoTo(ContextType::Dinosaur); });
  // The expired event is selected again instead of just redrawn, so the chapter controller can put
  // another one in its place.
  view.OnSelectedEventTimerExpired.add(&_state, [this](const TessarinEvent& event) {
    SelectEvent(&event);
    GetWorldMapState().RefreshEventData();
  });
  view.OnEventListTimerExpired.add(&_state,
                                   [this](const TessarinEvent&) { GetWorldMapState().RefreshEventData(); });
  view.OnShopRequested.add(
      &_state, [this](const DataModels::EventShopButton& button) { HandleEventShopRequested(button); });
  // Plays the first mission of the chapter, the same one whose requirements SetCurrentEvent checks
  // for the play button.
  view.OnLeagueLeaderboardPlayRequested.add(&_state, [this] {
    const DataModels::Chapter* chapter = GetChapters().GetSelectedChapter();
    if (chapter && !chapter->missions.empty()) _state.HandleMissionSelected(chapter->missions[0]);
  });
  // Coming back here opens the same tab again.
  view.OnTabOpened.add(&_state, [this](EventView::TabState tab) { _openEventTab = reflect::nameOf(tab); });
  view.OnTabClosed.add(&_state, [this] { _openEventTab = {}; });

  EventAchievementsTab& achievements = view.GetAchievementsTab();
  achievements.OnClaimAchievementRequested.add(&_state,
                                               [this](const std::shared_ptr<AchievementProgress>& progress) {
                                                 HandleClaimAchievementRequested(progress);
                                               });
  achievements.OnClaimAllAchievementsRequested.add(
      &_state, [this](const Text& eventId) { HandleClaimAllAchievementsRequested(eventId); });
  achievements.OnGoToRequested.add(&_state, [this](GoToData goTo) {  // A copy, because its entry may go.
    _eventHubView->CloseTab();
    GetServices().goToController->GoToLocation(goTo);
  });
  EventLeaderboardTab& scores = view.GetLeaderboardTab();
  // Scrolling and the appearance of an empty row both ask for scores, so rows without data are
  // filled even when the list stands still.
  scores.OnRankScrollValueUpdated.add(&_state, [this] { TryUpdateLeaderboardScores(); });
  scores.OnEmptyWidgetShowned.add(&_state, [this] { TryUpdateLeaderboardScores(); });
  scores.OnLeaderboardRewardTiersPopupRequested.add(&_state, [this] { ShowRewardTiers(); });
  EventLeagueLeaderboardTab& leagues = view.GetLeagueLeaderboardTab();
  leagues.OnRankScrollValueUpdated.add(&_state, [this] { TryUpdateLeagueLeaderboardScores(); });
  leagues.OnEmptyWidgetShowned.add(&_state, [this] { TryUpdateLeagueLeaderboardScores(); });
  leagues.OnLeaguePopupRequested.add(&_state, [this] { ShowLeagues(); });
  // Without a score of his own the player has no league to jump to, and the request is ignored.
  leagues.OnMyLeagueRequested.add(&_state, [this] {
    if (const LeaderboardScore* own = FindOwnScore())
      _eventHubView->GetLeagueLeaderboardTab().ChangeLeague(own->leagueIndex);
  });
}

// May be called when nothing is open; the event and the waiting query are cleared in any case. It
// leaves _openEventTab alone, so the name of the tab outlasts the closing of the view. A score
// request that is already running is not cancelled.
void MissionSelectionEventHub::CloseEventHubView() {
  _currentEvent = nullptr;
  _nextScores.reset();
  // The member is null before the view closes, so a repeated call returns early and other methods
  // already see the hub as closed.
  const Ref<EventView> view = std::exchange(_eventHubView, nullptr);
  if (!view) return;
  view->OnEventClicked.remove(&_state);
  view->OnBackRequested.remove(&_state);
  view->OnCharacterScreenRequested.remove(&_state);
  view->OnDinosaurScreenRequested.remove(&_state);
  view->OnSelectedEventTimerExpired.remove(&_state);
  view->OnEventListTimerExpired.remove(&_state);
  view->OnShopRequested.remove(&_state);
  view->OnLeagueLeaderboardPlayRequested.remove(&_state);
  view->OnTabOpened.remove(&_state);
  view->OnTabClosed.remove(&_state);
  view->GetAchievementsTab().OnClaimAchievementRequested.remove(&_state);
  view->GetAchievementsTab().OnClaimAllAchievementsRequested.remove(&_state);
  view->GetAchievementsTab().OnGoToRequested.remove(&_state);
  view->GetLeaderboardTab().OnRankScrollValueUpdated.remove(&_state);
  view->GetLeaderboardTab().OnEmptyWidgetShowned.remove(&_state);
  view->GetLeaderboardTab().OnLeaderboardRewardTiersPopupRequested.remove(&_state);
  view->GetLeagueLeaderboardTab().OnRankScrollValueUpdated.remove(&_state);
  view->GetLeagueLeaderboardTab().OnEmptyWidgetShowned.remove(&_state);
  view->GetLeagueLeaderboardTab().OnLeaguePopupRequested.remove(&_state);
  view->GetLeagueLeaderboardTab().OnMyLeagueRequested.remove(&_state);
  // The view closes after its handlers are gone. An OnTabClosed raised by the closing therefore
  // cannot wipe the remembered tab.
  GetServices().sessionUI->CloseView(view.get());
}

// The mode changes before the chapter is read, because the map swaps to whatever chapter is
// selected at that moment. Unlike CloseEventHubView, this also forgets the open tab and brings the
// centre view back.
void MissionSelectionEventHub::CloseEventHub(bool shouldAnimate) {
  GetChapters().SetEventModeEnabled(false);
  GetWorldMap().SwapToRegularChapter(GetChapters().GetSelectedChapter(), {}, shouldAnimate);
  CloseEventHubView();
  _openEventTab = {};
  _state.OpenCenterView();
}

// ---- The choice of the event

bool MissionSelectionEventHub::HasLeaderboard() const {
  return _currentEvent && !isBlank(_currentEvent->leaderboardId);
}

// Also runs for an unchanged event after a refresh. Then it asks for scores again only if the
// player's own score is missing and no request is running, so a failed try is repeated but a
// pending one is not doubled. Another event fetches at once, even during a running request.
void MissionSelectionEventHub::SetCurrentEvent(const TessarinEvent* event) {
  const bool isAnother = std::exchange(_currentEvent, event) != event;
  // The waiting query names the leaderboard of the previous event.
  if (isAnother) _nextScores.reset();
  if (!HasLeaderboard()) return;
  // The last try may have failed.
  if (isAnother || (!FindOwnScore() && !IsFetchingScores()))
    FetchScores(
        {.IsWindow = true, .LeaderboardId = _currentEvent->leaderboardId, .Limit = kLeaderboardChunkSize});
  const DataModels::Chapter* chapter = GetChapters().GetSelectedChapter();
  if (!chapter || chapter->missions.empty()) return;
  // Playing needs an event that is active now and a first mission whose requirements are met.
  // Without a leaderboard or a mission the method has returned above and leaves the button as it
  // is.
  _eventHubView->SetLeaderboardPlayInteractable(
      UserDataUtils::IsActive(*_currentEvent, *GetServices().vantorTime) &&
      RequirementsUtils::Evaluate(chapter->missions[0].requirements, *GetServices().userDataController,
                                  GetServices().gameDefinitionDataController->GetGameContent()));
}

// Needs an open view and does not check for it; ShowEvent is the entry that works in both cases.
// The offers are renewed before the view shows the event, so its shop buttons are built from
// current ones.
void MissionSelectionEventHub::SelectEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId) {
  const TessarinEvent* selected = GetChapters().SelectEventOrDefault(targetEvent);
  LookUpOffers();
  _eventHubView->ShowEvent(selected);
  SetCurrentEvent(selected);
  GetWorldMap().SwapToEventChapter(GetChapters().GetSelectedChapter(), selected, focusedMissionId,
                                   /*shouldAnimate=*/true);
}

void MissionSelectionEventHub::ShowEvent(const TessarinEvent* event, const Text& focusedMissionId) {
  _eventHubView ? SelectEvent(event, focusedMissionId) : OpenEvent(event, focusedMissionId);
}

// Passing the current event again keeps a waiting query, but retries a missing score and judges
// the play button anew.
void MissionSelectionEventHub::RefreshEvents() {
  if (!_eventHubView) return;
  LookUpOffers();
  _eventHubView->RefreshEvents();
  SetCurrentEvent(_currentEvent);
}

// Does nothing unless the event is visible now, available to the player and has chapter data.
void MissionSelectionEventHub::GoToEvent(const TessarinEvent& event, bool showAchievements) {
  const SessionServices& services = GetServices();
  if (!UserDataUtils::IsVisible(event, *services.vantorTime) ||
      !services.userDataController->GetEventDataController().IsEventAvailable(event) ||
      !GetChapters().TryGetChapterDataForEvent(event))
    return;
  ShowEvent(&event, {});
  // The view is checked again because OpenEvent may have returned without opening one.
  if (showAchievements && _eventHubView) _eventHubView->OpenAchievementTab();
}

// Takes the names that OnTabOpened stores. A name that matches no tab is ignored.
void MissionSelectionEventHub::OpenEventTab(std::string_view name) {
  const auto tab = reflect::valueOf<EventView::TabState>(name);
  if (_eventHubView && _currentEvent && tab)
    _eventHubView->OpenTab(*tab, /*shouldUseDelayBeforeSwapping=*/false);
}

// ---- The event's shop buttons

// An event that begins while the view is open brings new ones.
void MissionSelectionEventHub::LookUpOffers() {
  _eventHubView->CurrentStoreOffers = MissionHubNotifiers::FindCurrentStoreOffers(GetServices());
}

// The shop is asked again at the tap, since entries may have changed after the view got its
// offers. The first offer in the button's own order that the shop shows wins: with A, B and C on
// the button and B and C in the shop, B opens. If none is shown, the shop opens with an empty id.
void MissionSelectionEventHub::HandleEventShopRequested(const DataModels::EventShopButton& button) {
  const MissionHubNotifiers::StoreItems items = MissionHubNotifiers::FindCurrentStoreItems(GetServices());
  const auto isShown = [&items](const DataModels::ShopOffer& offer) {
    return !isBlank(offer.offerId) && items.contains(offer.offerId);
  };
  const auto offer = std::ranges::find_if(button.shopOffers, isShown);
  _state.GoTo(ContextType::Shop, offer == button.shopOffers.end() ? Text() : Text(offer->offerId));
}

// ---- Achievements

static ChallengeClaims::BlockInput BlockAchievements(Ref<EventView> view) {
  // The function holds its own reference to the view, so a claim can lift the block even after the
  // hub has let go of that view.
  return [view = std::move(view)](bool isBlocked) {
    if (view) view->GetAchievementsTab().BlockAllClaimInput(isBlocked);
  };
}

// A tap is dropped while a challenge request is marked as sent. The same flag guards claiming all,
// so the two kinds of claim do not overlap.
void MissionSelectionEventHub::HandleClaimAchievementRequested(
    const std::shared_ptr<AchievementProgress>& progress) {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(ShowClaimAsync(GetState(), ChallengeClaims::ClaimAchievementAsync(
                                          GetServices(), progress, BlockAchievements(_eventHubView))));
}

void MissionSelectionEventHub::HandleClaimAllAchievementsRequested(const Text& eventId) {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(ShowClaimAsync(GetState(), ChallengeClaims::ClaimAllAchievementsAsync(
                                          GetServices(), eventId, BlockAchievements(_eventHubView))));
}

// The player may leave the map before this ends.
Task<> MissionSelectionEventHub::ShowClaimAsync(std::shared_ptr<MissionSelectionState> state,
                                                Task<List<Reward>> claim) {
  const SessionServices services = state->GetServices();
  const List<Reward> rewards = co_await claim;
  // If the state has ended during the wait, the rewards go to ReleaseRewards and no popup appears
  // over another screen.
  if (!state->IsActive()) co_return ReleaseRewards(services, rewards);
  // The view is read from the hub after the wait, because it may have been closed or opened anew
  // in the meantime.
  if (const Ref<EventView>& view = state->_eventHub._eventHubView) view->UpdateAchievements();
  ShowClaimedRewards(services, {.Rewards = rewards, .Origin = "mission_completed"});
}

// ---- Leaderboards

const LeaderboardScore* MissionSelectionEventHub::FindOwnScore() const {
  if (!HasLeaderboard()) return nullptr;
  const auto* scores = GetServices().userDataController->GetLeaderboardsController().GetLeaderboards().find(
      _currentEvent->leaderboardId);
  return scores ? (*scores)->ScoreByUserId.find(GetServices().vantorLoginHelper->GetVantorUserId()) : nullptr;
}

// The place is noted before the query is moved away. The new task replaces the stored one, so
// IsFetchingScores speaks of the latest request.
void MissionSelectionEventHub::FetchScores(LeaderboardQuery query) {
  _fetchedPlace = {query.StartRank, query.LeagueIndex};
  Catch(_getLeaderboardScoresTask.emplace(LeaderboardsController::SendGetLeaderboardScoresRequestAsync(
      GetServices().backendCore.get(), std::move(query))));
}

void MissionSelectionEventHub::TryUpdateLeaderboardScores() {
  FetchScoresAround(_eventHubView->GetLeaderboardTab().GetDisplayedRanks(), {});
}

// Ranks here belong to the league on display, so its index goes into the query and becomes part of
// the fetched place.
void MissionSelectionEventHub::TryUpdateLeagueLeaderboardScores() {
  const EventLeagueLeaderboardTab& tab = _eventHubView->GetLeagueLeaderboardTab();
  FetchScoresAround(tab.GetDisplayedRanks(), tab.GetCurrentLeagueIndex());
}

void MissionSelectionEventHub::FetchScoresAround(const std::set<std::int32_t>& ranks,
                                                 std::optional<std::int32_t> leagueIndex) {
  // The check for no ranks also keeps the division below from dividing by zero.
  if (!HasLeaderboard() || ranks.empty()) return;
  // Centres the chunk on the average visible rank, summed in 64 bits so that large ranks do not
  // overflow. Ranks 41 to 50 average 45, so the query starts at 35 and its 20 scores reach rank
  // 54. Ranks 1 to 8 average 4, and the start of -6 is raised to 1.
  const auto middle = std::accumulate(ranks.begin(), ranks.end(), std::int64_t{}) / std::ssize(ranks);
  LeaderboardQuery query{.IsWindow = false,
                         .LeaderboardId = _currentEvent->leaderboardId,
                         .Limit = kLeaderboardChunkSize,
                         .StartRank = static_cast<std::int32_t>(std::max<std::int64_t>(middle - 10, 1)),
                         .LeagueIndex = leagueIndex};
  // During a request just the newest place is kept. If 35 is being fetched and the player scrolls
  // to 60, then 60 waits; if he scrolls back to 35, the waiting query is dropped, because its
  // answer is already on the way.
  if (!IsFetchingScores()) return FetchScores(std::move(query));
  // The list may come to rest before the answer is here.
  if (std::pair(query.StartRank, query.LeagueIndex) == _fetchedPlace)
    _nextScores.reset();
  else
    _nextScores = std::move(query);
}

bool MissionSelectionEventHub::IsFetchingScores() const {
  return _getLeaderboardScoresTask && !_getLeaderboardScoresTask->done();
}

// Has to be called repeatedly, since the end of a request does not start the waiting query by
// itself. The slot is emptied before the request goes out, so each waiting query is sent once.
void MissionSelectionEventHub::FetchScoresWhereTheListRests() {
  if (_nextScores && !IsFetchingScores()) FetchScores(*std::exchange(_nextScores, std::nullopt));
}

// Gives the definition from the game's content, with its reward criteria. The scores that players
// have reached come from the LeaderboardsController instead.
const DataModels::Leaderboard* MissionSelectionEventHub::FindLeaderboard() const {
  return HasLeaderboard() ? GetServices().gameDefinitionDataController->GetLeaderboards().find(
                                _currentEvent->leaderboardId)
                          : nullptr;
}

void MissionSelectionEventHub::ShowRewardTiers() {
  const DataModels::Leaderboard* leaderboard = FindLeaderboard();
  if (!leaderboard) return;
  const LeaderboardScore* own = FindOwnScore();
  const auto popup = std::make_shared<LeaderboardRewardTiersPopupData>();
  // An index of -1 stands for a player without a score.
  popup->PlayerIndex = own ? LeaderboardUtils::GetRewardsCriteriaIndexFromRank(*leaderboard, own->rank) : -1;
  popup->RewardsCriteria = leaderboard->rewardsCriteria;
  GetServices().popupController->ShowPopup<LeaderboardRewardTiersPopup>(popup);
}

void MissionSelectionEventHub::ShowLeagues() {
  const DataModels::Leaderboard* leaderboard = FindLeaderboard();
  if (!leaderboard) return;
  const SessionServices& services = GetServices();
  const auto popup = std::make_shared<LeaguesPopupData>();
  // Both stay at -1 without a score of the player's own; after the event's end the threshold alone
  // does.
  popup->PlayerLeagueIndex = popup->NextLeagueThreshold = -1;
  if (const LeaderboardScore* own = FindOwnScore()) {
    // This lookup cannot miss, because FindOwnScore has just found a score in the same
    // leaderboard.
    const auto& scores = *services.userDataController->GetLeaderboardsController().GetLeaderboards().at(
        _currentEvent->leaderboardId);
    // The popup gets the points still missing, not the threshold itself: a threshold of 500 and a
    // score of 320 give 180. A league without an entry counts as 0, which gives -320.
    const auto threshold = scores.LeagueThresholdByLeagueIndex.find(own->leagueIndex);
    popup->PlayerLeagueIndex = own->leagueIndex;
    // After the end nobody rises any more.
    if (UserDataUtils::IsActive(*_currentEvent, *services.vantorTime))
      popup->NextLeagueThreshold =
          (threshold == scores.LeagueThresholdByLeagueIndex.end() ? 0 : threshold->second) - own->score;
  }
  popup->RewardsCriteria = leaderboard->rewardsCriteria;
  popup->LeagueDatabase = services.databaseController->GetDatabases()->LeagueDatabase;
  popup->MultiSourceSpriteController = services.missionBannerSpriteController;
  popup->GameSpecificData = leaderboard->gameSpecificData;
  // Loading starts before the popup is shown, and the popup receives the task so that it can wait
  // for the atlas.
  popup->BackgroundAtlasLoadingTask = LoadLeagueAtlasAsync(services.spriteAtlasController);
  // The popup is passed on as a shared pointer, which keeps it alive while the scores of the
  // league are fetched.
  popup->OnGoToLeagueRequested.add(&_state, [this](LeaguesPopupData& asked, std::int32_t leagueIndex) {
    forget(GoToLeagueAsync(GetState(), std::static_pointer_cast<PopupData>(asked.shared_from_this()),
                           leagueIndex));
  });
  // Balances the loading above by releasing the atlas once the popup is closed for good; one that
  // will come back keeps it. The handler does not use the hub, so it still works after the player
  // has left the map. The raw pointer is just compared, and so does not keep the popup alive.
  services.popupController->OnPopupClosed.add(
      popup.get(), [popup = popup.get(), popups = Ref(services.popupController.get()),
                    atlases = services.spriteAtlasController](const std::shared_ptr<PopupData>& closed) {
        if (closed.get() == popup && !popups->WillComeBack(*closed))
          atlases->ReleaseSpriteAtlas(kLeagueAtlas);
      });
  _state.ShowPopup<LeaguesPopup>(popup);
}

// The controller comes in by value, so that it lives until the loading has finished.
Task<> MissionSelectionEventHub::LoadLeagueAtlasAsync(std::shared_ptr<SpriteAtlasController> atlases) {
  co_await atlases->AcquireSpriteAtlasAsync(kLeagueAtlas, /*useVariants=*/true);
}

Task<> MissionSelectionEventHub::GoToLeagueAsync(std::shared_ptr<MissionSelectionState> state,
                                                 std::shared_ptr<PopupData> popup, std::int32_t leagueIndex) {
  // The state parameter keeps the hub reachable through the waiting below.
  MissionSelectionEventHub& hub = state->_eventHub;
  // The popup has cleared its list already, so it closes in any case.
  const engine::OnExit close(
      [popup, popups = hub.GetServices().popupController] { popups->TryToCancelPopup(popup); });
  const auto* scores =
      hub.HasLeaderboard()
          ? hub.GetServices().userDataController->GetLeaderboardsController().GetLeaderboards().find(
                hub._currentEvent->leaderboardId)
          : nullptr;
  if (!scores) co_return;
  // A league without a known size has no scores here yet, so its first chunk is fetched before the
  // tab changes to it. This request does not queue behind a running one but takes its place as the
  // stored task.
  if (!(*scores)->LeagueSizeByLeagueIndex.contains(leagueIndex)) {
    hub.FetchScores({.IsWindow = false,
                     .LeaderboardId = hub._currentEvent->leaderboardId,
                     .Limit = kLeaderboardChunkSize,
                     .StartRank = 1,
                     .LeagueIndex = leagueIndex});
    co_await *hub._getLeaderboardScoresTask;
  }
  // The event screen may have closed during the wait. The popup closes after this line, when the
  // guard above goes out of scope.
  if (hub._eventHubView) hub._eventHubView->GetLeagueLeaderboardTab().ChangeLeague(leagueIndex);
}

}  // namespace Tessarin
