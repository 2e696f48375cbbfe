#include <numeric>

#include "Core/AssetLoader/DatabaseController.h"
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
#include "View/Toasts/IToastController.h"
#include "engine/core/OnExit.h"
#include "framework/Utils/Async/TaskExtensions.h"

// The live events. While the player looks at one, the map shows its missions, and the EventView replaces the
// usual screen.
namespace Tessarin {

static constexpr int kLeaderboardChunkSize = 20;
static constexpr const char* kLeagueAtlas = "UI_LeagueBackgrounds";

// ---- Entering and leaving an event

// Does nothing without the screen of the events, because the player could not leave them again.
void MissionSelectionState::OpenEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId) {
  if (!GetServices().sessionUI->FindView<EventView>()) return;
  const TessarinEvent* selected = GetChapters().SelectAndEnableEventOrDefault(targetEvent);
  GetWorldMap().SwapToEventChapter(GetChapters().GetSelectedChapter(), selected, focusedMissionId,
                                   /*shouldAnimate=*/true);
  CloseCenterView();
  OpenEventHubView(selected);
}

void MissionSelectionState::OpenEventHubView(const TessarinEvent* event) {
  const SessionServices& services = GetServices();
  _eventHubView = services.sessionUI->FindView<EventView>();
  if (!_eventHubView) return;
  _eventHubView->CurrentStoreOffers = MissionHubNotifiers::FindCurrentStoreOffers(services);
  services.sessionUI->ShowView<EventView>(
      {.EventsSpritesController = GetOuterState<WorldMapState>()->GetMap().GetEventsSpritesController().get(),
       .Event = event,
       .UserId = services.vantorLoginHelper->GetVantorUserId(),
       .BackgroundSpriteController = services.missionBannerSpriteController.get(),
       .LeagueDatabase = services.databaseController->GetDatabases()->LeagueDatabase});
  SetCurrentEvent(event);
  ListenToEventHub();
}

void MissionSelectionState::ListenToEventHub() {
  EventView& view = *_eventHubView;
  view.OnEventClicked.add(this, [this](const TessarinEvent& event) { SelectEvent(&event); });
  view.OnBackRequested.add(this, [this] {
    CloseEventHub(/*shouldAnimate=*/true);
    return true;
  });
  view.OnCharacterScreenRequested.add(this, [this] { GoTo(ContextType::Character); });
  view.OnDinosaurScreenRequested.add(this, [this] { GoTo(ContextType::Dinosaur); });
  view.OnSelectedEventTimerExpired.add(this, [this](const TessarinEvent& event) {
    SelectEvent(&event);
    GetOuterState<WorldMapState>()->RefreshEventData();
  });
  view.OnEventListTimerExpired.add(
      this, [this](const TessarinEvent&) { GetOuterState<WorldMapState>()->RefreshEventData(); });
  view.OnShopRequested.add(this, &MissionSelectionState::HandleEventShopRequested);
  view.OnLeagueLeaderboardPlayRequested.add(this, [this] {
    const Chapter* chapter = GetChapters().GetSelectedChapter();
    if (chapter && !chapter->missions.empty()) HandleMissionSelected(chapter->missions[0]);
  });
  // Coming back here opens the same tab again.
  view.OnTabOpened.add(this, [this](EventView::TabState tab) { _openEventTab = reflect::nameOf(tab); });
  view.OnTabClosed.add(this, [this] { _openEventTab = {}; });

  EventAchievementsTab& achievements = view.GetAchievementsTab();
  achievements.OnClaimAchievementRequested.add(this, &MissionSelectionState::HandleClaimAchievementRequested);
  achievements.OnClaimAllAchievementsRequested.add(
      this, &MissionSelectionState::HandleClaimAllAchievementsRequested);
  achievements.OnGoToRequested.add(this, [this](GoToData goTo) {  // A copy, because its entry may go.
    _eventHubView->CloseTab();
    GetServices().goToController->GoToLocation(goTo);
  });
  EventLeaderboardTab& scores = view.GetLeaderboardTab();
  scores.OnRankScrollValueUpdated.add(this, &MissionSelectionState::TryUpdateLeaderboardScores);
  scores.OnEmptyWidgetShowned.add(this, &MissionSelectionState::TryUpdateLeaderboardScores);
  scores.OnLeaderboardRewardTiersPopupRequested.add(this, &MissionSelectionState::ShowRewardTiers);
  EventLeagueLeaderboardTab& leagues = view.GetLeagueLeaderboardTab();
  leagues.OnRankScrollValueUpdated.add(this, &MissionSelectionState::TryUpdateLeagueLeaderboardScores);
  leagues.OnEmptyWidgetShowned.add(this, &MissionSelectionState::TryUpdateLeagueLeaderboardScores);
  leagues.OnLeaguePopupRequested.add(this, &MissionSelectionState::ShowLeagues);
  leagues.OnMyLeagueRequested.add(this, [this] {
    if (const LeaderboardScore* own = FindOwnScore())
      _eventHubView->GetLeagueLeaderboardTab().ChangeLeague(own->leagueIndex);
  });
}

void MissionSelectionState::CloseEventHubView() {
  _currentEvent = nullptr;
  _nextScores.reset();
  const Ref<EventView> view = std::exchange(_eventHubView, nullptr);
  if (!view) return;
  view->OnEventClicked.remove(this);
  view->OnBackRequested.remove(this);
  view->OnCharacterScreenRequested.remove(this);
  view->OnDinosaurScreenRequested.remove(this);
  view->OnSelectedEventTimerExpired.remove(this);
  view->OnEventListTimerExpired.remove(this);
  view->OnShopRequested.remove(this);
  view->OnLeagueLeaderboardPlayRequested.remove(this);
  view->OnTabOpened.remove(this);
  view->OnTabClosed.remove(this);
  view->GetAchievementsTab().OnClaimAchievementRequested.remove(this);
  view->GetAchievementsTab().OnClaimAllAchievementsRequested.remove(this);
  view->GetAchievementsTab().OnGoToRequested.remove(this);
  view->GetLeaderboardTab().OnRankScrollValueUpdated.remove(this);
  view->GetLeaderboardTab().OnEmptyWidgetShowned.remove(this);
  view->GetLeaderboardTab().OnLeaderboardRewardTiersPopupRequested.remove(this);
  view->GetLeagueLeaderboardTab().OnRankScrollValueUpdated.remove(this);
  view->GetLeagueLeaderboardTab().OnEmptyWidgetShowned.remove(this);
  view->GetLeagueLeaderboardTab().OnLeaguePopupRequested.remove(this);
  view->GetLeagueLeaderboardTab().OnMyLeagueRequested.remove(this);
  GetServices().sessionUI->CloseView(view.get());
}

void MissionSelectionState::CloseEventHub(bool shouldAnimate) {
  GetChapters().SetEventModeEnabled(false);
  GetWorldMap().SwapToRegularChapter(GetChapters().GetSelectedChapter(), {}, shouldAnimate);
  CloseEventHubView();
  _openEventTab = {};
  OpenCenterView();
}

// ---- The choice of the event

bool MissionSelectionState::HasLeaderboard() const {
  return _currentEvent && !isBlank(_currentEvent->leaderboardId);
}

void MissionSelectionState::SetCurrentEvent(const TessarinEvent* event) {
  const bool isAnother = std::exchange(_currentEvent, event) != event;
  if (isAnother) _nextScores.reset();
  if (!HasLeaderboard()) return;
  // The last try may have failed.
  if (isAnother || (!FindOwnScore() && !IsFetchingScores()))
    FetchScores(
        {.IsWindow = true, .LeaderboardId = _currentEvent->leaderboardId, .Limit = kLeaderboardChunkSize});
  const Chapter* chapter = GetChapters().GetSelectedChapter();
  if (!chapter || chapter->missions.empty()) return;
  _eventHubView->SetLeaderboardPlayInteractable(
      UserDataUtils::IsActive(*_currentEvent, *GetServices().vantorTime) &&
      RequirementsUtils::Evaluate(chapter->missions[0].requirements, *GetServices().userDataController,
                                  GetServices().gameDefinitionDataController->GetGameContent()));
}

void MissionSelectionState::SelectEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId) {
  const TessarinEvent* selected = GetChapters().SelectEventOrDefault(targetEvent);
  _eventHubView->ShowEvent(selected);
  SetCurrentEvent(selected);
  GetWorldMap().SwapToEventChapter(GetChapters().GetSelectedChapter(), selected, focusedMissionId,
                                   /*shouldAnimate=*/true);
}

void MissionSelectionState::GoToEvent(const TessarinEvent& event, bool showAchievements) {
  const SessionServices& services = GetServices();
  if (!UserDataUtils::IsVisible(event, *services.vantorTime) ||
      !services.userDataController->GetEventDataController().IsEventAvailable(event) ||
      !GetChapters().TryGetChapterDataForEvent(event))
    return services.toastController->AddToastToQueue(
        std::make_shared<ToastData>(ToastData{.TitleLocKey = event.nameLocalizationKey,
                                              .DescriptionLocKey = "events_notNow",
                                              .Type = ToastData::ToastType::Error}));
  if (GetChapters().IsInEventMode && _eventHubView)
    SelectEvent(&event);
  else
    OpenEvent(&event, {});
  if (showAchievements && _eventHubView) _eventHubView->OpenAchievementTab();
}

void MissionSelectionState::OpenEventTab(std::string_view name) {
  const auto tab = reflect::valueOf<EventView::TabState>(name);
  if (_eventHubView && _currentEvent && tab)
    _eventHubView->OpenTab(*tab, /*shouldUseDelayBeforeSwapping=*/false);
}

// ---- The event's shop buttons

void MissionSelectionState::HandleEventShopRequested(const DataModels::EventShopButton& button) {
  const MissionHubNotifiers::StoreItems items = MissionHubNotifiers::FindCurrentStoreItems(GetServices());
  const auto isShown = [&items](const DataModels::ShopOffer& offer) {
    return !isBlank(offer.offerId) && items.contains(offer.offerId);
  };
  const auto offer = std::ranges::find_if(button.shopOffers, isShown);
  GoTo(ContextType::Shop, offer == button.shopOffers.end() ? Text() : Text(offer->offerId));
}

// ---- Achievements

static ChallengeClaims::BlockInput BlockAchievements(Ref<EventView> view) {
  return [view = std::move(view)](bool isBlocked) {
    if (view) view->GetAchievementsTab().BlockAllClaimInput(isBlocked);
  };
}

void MissionSelectionState::HandleClaimAchievementRequested(
    const std::shared_ptr<AchievementProgress>& progress) {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(ShowClaimAsync(
        ChallengeClaims::ClaimAchievementAsync(GetServices(), progress, BlockAchievements(_eventHubView))));
}

void MissionSelectionState::HandleClaimAllAchievementsRequested(const Text& eventId) {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(ShowClaimAsync(ChallengeClaims::ClaimAllAchievementsAsync(GetServices(), eventId,
                                                                     BlockAchievements(_eventHubView))));
}

// The player may leave the map before this ends.
Task<> MissionSelectionState::ShowClaimAsync(Task<List<Reward>> claim) {
  const SessionServices services = GetServices();
  const List<Reward> rewards = co_await claim;
  if (!IsActive()) co_return ReleaseRewards(services, rewards);
  if (_eventHubView) _eventHubView->UpdateAchievements();
  ShowClaimedRewards(services, {.Rewards = rewards, .Origin = "mission_completed"});
}

// ---- Leaderboards

const LeaderboardScore* MissionSelectionState::FindOwnScore() const {
  if (!HasLeaderboard()) return nullptr;
  const auto* scores = GetServices().userDataController->GetLeaderboardsController().GetLeaderboards().find(
      _currentEvent->leaderboardId);
  return scores ? (*scores)->ScoreByUserId.find(GetServices().vantorLoginHelper->GetVantorUserId()) : nullptr;
}

void MissionSelectionState::FetchScores(LeaderboardQuery query) {
  _fetchedPlace = {query.StartRank, query.LeagueIndex};
  Catch(_getLeaderboardScoresTask.emplace(LeaderboardsController::SendGetLeaderboardScoresRequestAsync(
      GetServices().backendCore.get(), std::move(query))));
}

void MissionSelectionState::TryUpdateLeaderboardScores() {
  FetchScoresAround(_eventHubView->GetLeaderboardTab().GetDisplayedRanks(), {});
}

void MissionSelectionState::TryUpdateLeagueLeaderboardScores() {
  const EventLeagueLeaderboardTab& tab = _eventHubView->GetLeagueLeaderboardTab();
  FetchScoresAround(tab.GetDisplayedRanks(), tab.GetCurrentLeagueIndex());
}

void MissionSelectionState::FetchScoresAround(const std::set<std::int32_t>& ranks,
                                              std::optional<std::int32_t> leagueIndex) {
  if (!HasLeaderboard() || ranks.empty()) return;
  const auto middle = std::accumulate(ranks.begin(), ranks.end(), std::int64_t{}) / std::ssize(ranks);
  LeaderboardQuery query{.IsWindow = false,
                         .LeaderboardId = _currentEvent->leaderboardId,
                         .Limit = kLeaderboardChunkSize,
                         .StartRank = static_cast<std::int32_t>(std::max<std::int64_t>(middle - 10, 1)),
                         .LeagueIndex = leagueIndex};
  if (!IsFetchingScores()) return FetchScores(std::move(query));
  // The list may come to rest before the answer is here.
  if (std::pair(query.StartRank, query.LeagueIndex) == _fetchedPlace)
    _nextScores.reset();
  else
    _nextScores = std::move(query);
}

bool MissionSelectionState::IsFetchingScores() const {
  return _getLeaderboardScoresTask && !_getLeaderboardScoresTask->done();
}

void MissionSelectionState::FetchScoresWhereTheListRests() {
  if (_nextScores && !IsFetchingScores()) FetchScores(*std::exchange(_nextScores, std::nullopt));
}

const DataModels::Leaderboard* MissionSelectionState::FindLeaderboard() const {
  return HasLeaderboard() ? GetServices().gameDefinitionDataController->GetLeaderboards().find(
                                _currentEvent->leaderboardId)
                          : nullptr;
}

void MissionSelectionState::ShowRewardTiers() {
  const DataModels::Leaderboard* leaderboard = FindLeaderboard();
  if (!leaderboard) return;
  const LeaderboardScore* own = FindOwnScore();
  const auto popup = std::make_shared<LeaderboardRewardTiersPopupData>();
  popup->PlayerIndex = own ? LeaderboardUtils::GetRewardsCriteriaIndexFromRank(*leaderboard, own->rank) : -1;
  popup->RewardsCriteria = leaderboard->rewardsCriteria;
  GetServices().popupController->ShowPopup<LeaderboardRewardTiersPopup>(popup);
}

void MissionSelectionState::ShowLeagues() {
  const DataModels::Leaderboard* leaderboard = FindLeaderboard();
  if (!leaderboard) return;
  const SessionServices& services = GetServices();
  const auto popup = std::make_shared<LeaguesPopupData>();
  popup->PlayerLeagueIndex = popup->NextLeagueThreshold = -1;
  if (const LeaderboardScore* own = FindOwnScore()) {
    const auto& scores = *services.userDataController->GetLeaderboardsController().GetLeaderboards().at(
        _currentEvent->leaderboardId);
    const auto threshold = scores.LeagueThresholdByLeagueIndex.find(own->leagueIndex);
    popup->PlayerLeagueIndex = own->leagueIndex;
    popup->NextLeagueThreshold =
        (threshold == scores.LeagueThresholdByLeagueIndex.end() ? 0 : threshold->second) - own->score;
  }
  popup->RewardsCriteria = leaderboard->rewardsCriteria;
  popup->LeagueDatabase = services.databaseController->GetDatabases()->LeagueDatabase;
  popup->MultiSourceSpriteController = services.missionBannerSpriteController;
  popup->GameSpecificData = leaderboard->gameSpecificData;
  popup->BackgroundAtlasLoadingTask = LoadLeagueAtlasAsync(services.spriteAtlasController);
  popup->OnGoToLeagueRequested.add(this, [this](LeaguesPopupData& asked, std::int32_t leagueIndex) {
    forget(GoToLeagueAsync(std::static_pointer_cast<PopupData>(asked.shared_from_this()), leagueIndex));
  });
  services.popupController->OnPopupClosed.add(
      popup.get(), [popup = popup.get(), popups = Ref(services.popupController.get()),
                    atlases = services.spriteAtlasController](const std::shared_ptr<PopupData>& closed) {
        if (closed.get() == popup && !popups->WillComeBack(*closed))
          atlases->ReleaseSpriteAtlas(kLeagueAtlas);
      });
  services.popupController->ShowPopup<LeaguesPopup>(popup);
}

Task<> MissionSelectionState::LoadLeagueAtlasAsync(std::shared_ptr<SpriteAtlasController> atlases) {
  co_await atlases->AcquireSpriteAtlasAsync(kLeagueAtlas, /*useVariants=*/true);
}

Task<> MissionSelectionState::GoToLeagueAsync(std::shared_ptr<PopupData> popup, std::int32_t leagueIndex) {
  // The popup has cleared its list already, so it closes in any case.
  const engine::OnExit close(
      [popup, popups = GetServices().popupController] { popups->TryToCancelPopup(popup); });
  const auto* scores =
      HasLeaderboard() ? GetServices().userDataController->GetLeaderboardsController().GetLeaderboards().find(
                             _currentEvent->leaderboardId)
                       : nullptr;
  if (!scores) co_return;
  if (!(*scores)->LeagueSizeByLeagueIndex.contains(leagueIndex)) {
    FetchScores({.IsWindow = false,
                 .LeaderboardId = _currentEvent->leaderboardId,
                 .Limit = kLeaderboardChunkSize,
                 .StartRank = 1,
                 .LeagueIndex = leagueIndex});
    co_await *_getLeaderboardScoresTask;
  }
  if (_eventHubView) _eventHubView->GetLeagueLeaderboardTab().ChangeLeague(leagueIndex);
}

}  // namespace Tessarin
