/*
 * Opens the world map with the screen over it, then acts on what the player, a link or a finished
 * animation asks for. Entry subscribes to the map and to links, shows the selected chapter or
 * event, and applies a link that is already waiting. OpenAsync then builds the center view, unless
 * an event is shown, and plays the opening animation; once the nodes have finished theirs, at most
 * one prompt follows by itself. The event mode of the ChapterSetupController decides which screen
 * belongs over the map. A chapter is selected there first, and only then does the map swap to it.
 */
#include "State/WorldMap/MissionSelectionState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/InboxUtils.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/WorldMapController.h"
#include "GameData/Achievements.h"
#include "GameData/GameContent.h"
#include "State/Login/AttributionEvents.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Navigation/GoToController.h"
#include "State/Question.h"
#include "State/Session/ContentUnlockController.h"
#include "State/Session/FirebaseMessagingController.h"
#include "State/Session/PlayerProfileController.h"
#include "State/Session/RateAppController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/GachaManager.h"
#include "State/Store/OfferwallManager.h"
#include "State/Store/SalesFlowController.h"
#include "State/Store/UnseenRewards.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/AutomaticNews.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/MissionHubNotifiers.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/FTUEEvents.h"
#include "View/Events/EventView.h"
#include "View/Inbox/NewsView.h"
#include "View/Popups/Popup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/ShownRewards.h"
#include "View/Roster/UnlockDinoPopup.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/IToastController.h"
#include "View/WorldMap/WorldMapCenterView.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

static constexpr std::string_view kLatestGoTo = "Latest";  // The focus that means the default chapter.
static constexpr std::string_view kLeaderboardTab = "Leaderboard";

// The outer WorldMapState must have its map loaded before this state is entered, since this method
// and GetChapters dereference what that map holds.
WorldMapController& MissionSelectionState::GetWorldMap() const {
  return *GetOuterState<WorldMapState>()->GetMap().GetWorldMapController();
}
ChapterSetupController& MissionSelectionState::GetChapters() const {
  return *GetOuterState<WorldMapState>()->GetMap().GetChapterSetupController();
}
void MissionSelectionState::GoTo(ContextType target, Text focus) {
  GetTessarinStateMachine().SetTargetContext(target, std::move(focus));
}

// ---- Entry and exit

void MissionSelectionState::OnEnter() {
  const SessionServices& services = GetServices();
  const FTUEDatabase& tutorial = *services.databaseController->GetDatabases()->FTUEDatabase;
  // Kept in a field because OpenAsync reads it later, perhaps only after a popup has closed.
  _isInitialAnimation = GetParameters<Parameters>().IsInitialAnimation;
  FTUEEvents::SendEvent(tutorial.BlockSquadMissionsEvent);
  FTUEEvents::SendEvent(tutorial.BlockWavesEvent);
  AttributionEvents::PlanDayTwoRetentionOnce(*services.vantorTime);
  AttributionEvents::SendTutorialCompletionOnce();
  FTUEEvents::SendContextualEvent("queue-contextual");
  FTUEEvents::SendEvent(tutorial.EnterWorldMapUIEvent);

  WorldMapController& map = GetWorldMap();
  map.OnMissionSelected.add(this, &MissionSelectionState::HandleMissionSelected);
  map.OnChapterAnimationCompleted.add(this, &MissionSelectionState::HandleChapterAnimationCompleted);
  map.OnNodeAnimationCompleted.add(this, &MissionSelectionState::HandleNodeAnimationCompleted);
  map.OnLeaderboardRequested.add(this, [this] { _eventHub.OpenEventTab(kLeaderboardTab); });
  // While a chapter is being unlocked, HandleChapterAnimationCompleted sends this event after the
  // animation. Otherwise it goes out here, so that the tutorial doesn't wait for an animation that
  // won't play.
  if (!map.IsUnlockingNewChapter()) FTUEEvents::SendEvent(tutorial.ChapterUnlockedDoneEvent);
  services.goToController->OnGoToUpdated.add(this, &MissionSelectionState::HandleGoToUpdated);
  services.lifecycleDispatcher->Register(this);
  map.EnableInput();

  ShowPresentSelection();
  // The subscription above reports later changes, so a link that was set before entry needs this
  // direct call. It comes after ShowPresentSelection because the link may replace the chapter or
  // event just shown.
  HandleGoToUpdated();
  if (services.ftueController->IsLastMainFTUESequenceCompleted())
    forget(services.firebaseMessagingController->VerifyIfAnyClaimablePromoCodes());
  services.toastController->ResumeQueue();

  // Who comes back from a menu finds the tab that he has left open.
  const LastPlayedMissionData* last = GetOuterState<WorldMapState>()->GetLastPlayedMissionData();
  const Chapter* chapter = GetChapters().GetSelectedChapter();
  // A remembered tab wins over this default. Without one, the leaderboard opens only if the last
  // played mission belongs to the chapter that is selected now, after any link has been applied.
  if (_eventHub.GetOpenTab().empty() && _eventHub.HasLeaderboard() && last && last->Mission && chapter &&
      chapter->TryGetMission(last->Mission->identifier))
    _eventHub.OpenEventTab(kLeaderboardTab);
}

void MissionSelectionState::ShowPresentSelection() {
  ChapterSetupController& chapters = GetChapters();
  // Event mode without an EventView would leave the map with no screen of its own, so the regular
  // chapter is restored first and the opening goes on as usual.
  if (chapters.IsInEventMode && !GetServices().sessionUI->FindView<EventView>()) {
    chapters.SetEventModeEnabled(false);
    GetWorldMap().SwapToRegularChapter(chapters.GetSelectedChapter(), {}, /*shouldAnimate=*/false);
  }
  if (!chapters.IsInEventMode) return OpenOnceNothingCoversTheMap();

  // The event may have ended while the player was in a menu.
  const TessarinEvent* before = chapters.GetSelectedEvent();
  // The refresh may put another event, or none, in place of the old one. The earlier pointer is
  // therefore only compared afterwards and not read.
  chapters.RefreshCurrentSelection();
  const TessarinEvent* event = chapters.GetSelectedEvent();
  if (event == before) {
    OpenOnceNothingCoversTheMap();
  } else {
    // Another event brings another chapter, so the map swaps at once and OpenAsync is skipped. The
    // flag must then be set here, as OpenAsync would otherwise have done it.
    GetWorldMap().SwapToEventChapter(chapters.GetSelectedChapter(), event, {}, /*shouldAnimate=*/false);
    _isOpeningComplete = true;
  }
  _eventHub.OpenEventHubView(event);
}

// Undoes the entry: both screens close, and DisableInput and Unregister answer the EnableInput and
// Register in OnEnter. CloseCenterView can be called even if the center view was never opened.
void MissionSelectionState::OnExit() {
  _eventHub.CloseEventHubView();
  CloseCenterView();
  GetWorldMap().DisableInput();
  GetServices().lifecycleDispatcher->Unregister(this);
}

void MissionSelectionState::Update(float) {
  // The notifiers live only as long as the center view, hence the check in each frame.
  if (_notifiers) _notifiers->WatchSquads();
  _eventHub.FetchScoresWhereTheListRests();
}

// Events may have started or ended while the game was paused, so the nodes and both kinds of
// screen are brought up to date. SetupEvents needs an open center view, which is missing when the
// map opened on an event.
void MissionSelectionState::OnUnpause() {
  GetWorldMap().UpdateNodes();
  if (_worldMapCenterView) SetupEvents();
  _eventHub.RefreshEvents();
}

// ---- The opening

bool MissionSelectionState::IsUnlockDinoPopupShown() const {
  const Popup* current = GetServices().popupController->GetCurrentPopup();
  return current && current->GetViewType() == ViewType::Of<UnlockDinoPopup>();
}

// Only an UnlockDinoPopup delays the opening. It then starts from HandlePopupClosed, so exactly
// one of the two branches leads to OpenAsync.
void MissionSelectionState::OpenOnceNothingCoversTheMap() {
  if (IsUnlockDinoPopupShown())
    GetServices().popupController->OnPopupClosed.add(this, &MissionSelectionState::HandlePopupClosed);
  else
    forget(OpenAsync());
}

void MissionSelectionState::HandlePopupClosed(const std::shared_ptr<PopupData>& data) {
  PopupController& popups = *GetServices().popupController;
  if (!IsUnlockDinoPopupShown() || popups.WillComeBack(*data)) return;
  // Unsubscribing comes before the opening, so that the next popup to close doesn't start the
  // opening a second time.
  popups.OnPopupClosed.remove(this);
  forget(OpenAsync());
}

Task<> MissionSelectionState::OpenAsync() {
  // In event mode the center view stays unset, which is why code outside this screen's own setup
  // checks _worldMapCenterView before using it.
  if (!GetChapters().IsInEventMode) OpenCenterView();
  co_await nextFrame();  // A link may open the events in this frame, and lessons ask which screen is open.
  if (GetServices().ftueController->IsLastMainFTUESequenceCompleted() &&
      UnseenRewards::TryShow(GetServices())) {
    // Unseen rewards lie over the map and can be used already, so the flag is set before the wait.
    // Without them it turns true only after the opening animation.
    _isOpeningComplete = true;
    co_await WaitUntilTheMapIsFreeAsync();
  }
  co_await GetWorldMap().AnimateOpeningAsync(_isInitialAnimation);
  const SessionServices& services = GetServices();
  _isOpeningComplete = true;
  FTUEEvents::SendEvent(services.databaseController->GetDatabases()->FTUEDatabase->EnterWorldMapEvent);
}

void MissionSelectionState::HandleNodeAnimationCompleted() {
  const SessionServices& services = GetServices();
  // Nothing opens by itself during the main tutorial, before the player has a valid name, or when
  // a contextual lesson is ready to play. The event below is sent in each of these cases too, so a
  // lesson queued in OnEnter can start.
  if (services.ftueController->IsLastMainFTUESequenceCompleted() &&
      services.playerProfileController->PlayerHasValidName() &&
      !services.ftueController->IsAnyContextualSequenceReadyToPlay())
    OpenNextByItself();
  FTUEEvents::SendContextualEvent("start-contextual");
}

// The next mission is unlocked before his eyes, not behind a window.
Task<> MissionSelectionState::WaitUntilTheMapIsFreeAsync() {
  // The three kinds of cover are asked about again in each frame, because one may follow another:
  // a popup can close and rewards appear before the map is free.
  const auto isCovered = [](const SessionServices& services) {
    return services.popupController->GetCurrentPopup() || AreRewardsShown(*services.sessionUI) ||
           services.gachaManager->IsOpeningCrates();
  };
  while (isCovered(GetServices())) co_await nextFrame();
}

// Opens at most one thing. What the player sees now doesn't open again today, so the next one follows when he
// returns to the map.
void MissionSelectionState::OpenNextByItself() {
  const SessionServices& services = GetServices();
  // The order is the priority: welcome back, then news, then a sale, then the rating prompt. The
  // first two lead to another context and return, so the later ones aren't tried on this visit.
  if (services.userDataController->GetWelcomeBackController().CanShowWelcomeBack())
    return GoTo(ContextType::WelcomeBack);
  auto* news = services.sessionUI->FindView<NewsView>();
  if (news && AutomaticNews::AreDue(services)) {
    // Set before the change of context, so that the view already knows it wasn't the player who
    // asked for the news.
    news->IsAutoOpening = true;
    return GoTo(ContextType::News);
  }
  // A sale puts off the rating prompt until HandleSaleClosed, so that the two don't lie over each
  // other. Without a sale the prompt is tried at once, still under its own requirements.
  if (TryOpenSale())
    services.popupController->OnPopupClosed.add(this, &MissionSelectionState::HandleSaleClosed);
  else
    services.rateAppController->TryToTriggerRateAppFlow(/*bypassRequirements=*/false);
}

// Places after a completed chapter have sales of their own.
bool MissionSelectionState::TryOpenSale() {
  const SessionServices& services = GetServices();
  const LastPlayedMissionData* last = GetOuterState<WorldMapState>()->GetLastPlayedMissionData();
  // If the last played chapter counts as completed in the mission history, the sale is looked up
  // under "ChapterCompleted". With no last mission, no chapter in it, or an uncompleted chapter,
  // "WorldMap" is used.
  const bool isChapterCompleted =
      last && last->Chapter &&
      services.userDataController->GetMissionHistoryDataController().IsChapterCompleted(
          last->Chapter->identifier);
  return services.salesFlowController->TryOpenSalePopup(isChapterCompleted ? "ChapterCompleted" : "WorldMap",
                                                        SalesFlowController::State::Enter);
}

void MissionSelectionState::HandleSaleClosed(const std::shared_ptr<PopupData>& data) {
  const SessionServices& services = GetServices();
  // Other popups may close first, and a sale may step aside and come back. In both cases the
  // subscription stays, and the rating prompt waits for the sale to close for good.
  if (!dynamic_cast<const SalesPopupData*>(data.get()) || services.popupController->WillComeBack(*data))
    return;
  services.popupController->OnPopupClosed.remove(this, &MissionSelectionState::HandleSaleClosed);
  services.rateAppController->TryToTriggerRateAppFlow(/*bypassRequirements=*/false);
}

// ---- The screen over the map

void MissionSelectionState::OpenCenterView() {
  const SessionServices& services = GetServices();
  _worldMapCenterView = services.sessionUI->ShowView<WorldMapCenterView>();
  ListenToCenterView();
  _worldMapCenterView->SetupChapters(
      services.databaseController->GetDatabases()->CharacterDatabase,
      GetOuterState<WorldMapState>()->GetMap().GetEventsSpritesController().get());
  const ChapterSetupController& chapters = GetChapters();
  // The view needs both the chapter and its group, so it stays unpopulated until both are
  // selected.
  if (chapters.GetSelectedChapter() && chapters.GetSelectedChapterGroup())
    _worldMapCenterView->PopulateChapters(*chapters.GetSelectedChapter(),
                                          *chapters.GetSelectedChapterGroup());
  SetupEvents();
  _worldMapCenterView->SetupSquadMission(SquadMissionUtils::GetNextRefreshTime(
      *services.userDataController, services.gameDefinitionDataController->GetGameContent()));
  // Built anew for each opened view, because the notifiers write to that view. CloseCenterView
  // drops them before it closes it.
  _notifiers = std::make_shared<MissionHubNotifiers>(services, _worldMapCenterView);
  _notifiers->UpdateAll();
  SetupOffers();
  forget(InboxUtils::UpdateMessagesAsync(services.backendCore.get(), services.userDataController.get()));
}

// Needs an open center view. It runs on opening and again on unpausing, so the lock on events
// follows the tutorial's progress.
void MissionSelectionState::SetupEvents() {
  _worldMapCenterView->SetupEvents(
      GetOuterState<WorldMapState>()->GetMap().GetEventsSpritesController().get(),
      GetServices().ftueController->IsWaveEventLockSequenceCompleted());
}

void MissionSelectionState::SetupOffers() {
  const SessionServices& services = GetServices();
  // The offerwall needs all three: the lesson on events completed, the feature switched on, and
  // access from the map allowed by the game constants.
  _worldMapCenterView->SetupOfferwall(
      services.ftueController->IsWaveEventLockSequenceCompleted() &&
      services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled("offerwall") &&
      services.gameDefinitionDataController->GetGameContent().GetGameConstants().offerwallMapAccess);
  const auto club = MissionHubNotifiers::FindClubOffer(services);
  // The id is kept so that a later tap opens the shop at the same offer that made the button
  // appear. An empty id hides the button and makes its handler do nothing.
  _vipOfferId = club ? club->GetId() : Text();
  _worldMapCenterView->SetupVIPShopOffer(!_vipOfferId.empty());
}

// Each subscription made here has its counterpart in CloseCenterView. One that is added here must
// be removed there too.
void MissionSelectionState::ListenToCenterView() {
  WorldMapCenterView& view = *_worldMapCenterView;
  view.OnCharactersRequested.add(this, [this] { GoTo(ContextType::Character); });
  view.OnDinosaursRequested.add(this, [this] { GoTo(ContextType::Dinosaur); });
  view.OnChallengesRequested.add(this, [this] { GoTo(ContextType::Challenges); });
  view.OnShopRequested.add(this, [this] { GoTo(ContextType::Shop); });
  view.OnSquadRequested.add(this, [this] { GoTo(ContextType::SquadMissionList); });
  view.OnVIPShopOfferRequested.add(this, [this] {
    if (!_vipOfferId.empty()) GoTo(ContextType::Shop, _vipOfferId);
  });
  view.OnSquadTimerExpired.add(this, [this] {
    forget(SquadMissionUtils::GetSquadMissionsRequestAsync(GetServices().backendCore.get()));
  });
  view.OnOfferwallRequested.add(this, [this] {
    GetServices().offerwallManager->TryShowOfferwall(_worldMapCenterView->object().name());
  });
  view.OnEventHubRequested.add(this, [this] { _eventHub.OpenEvent(nullptr, {}); });
  view.OnSpecificEventRequested.add(this,
                                    [this](const TessarinEvent& event) { _eventHub.OpenEvent(&event, {}); });
  view.OnEventExpired.add(
      this, [this](const DataModels::TessarinEvent&) { GetOuterState<WorldMapState>()->RefreshEventData(); });
  view.OnNewChapterRequested.add(this, &MissionSelectionState::HandleChapterClicked);
  view.OnBackRequested.add(this, &MissionSelectionState::HandleBackRequested);
}

void MissionSelectionState::CloseCenterView() {
  _notifiers = nullptr;
  // The field is emptied before the view is taken apart, so code that checks it finds no
  // half-closed view, and a second call ends at the null check.
  const Ref<WorldMapCenterView> view = std::exchange(_worldMapCenterView, nullptr);
  if (!view) return;
  view->ClearChapters();
  view->OnCharactersRequested.remove(this);
  view->OnDinosaursRequested.remove(this);
  view->OnChallengesRequested.remove(this);
  view->OnShopRequested.remove(this);
  view->OnSquadRequested.remove(this);
  view->OnVIPShopOfferRequested.remove(this);
  view->OnSquadTimerExpired.remove(this);
  view->OnOfferwallRequested.remove(this);
  view->OnEventHubRequested.remove(this);
  view->OnSpecificEventRequested.remove(this);
  view->OnEventExpired.remove(this);
  view->OnNewChapterRequested.remove(this);
  view->OnBackRequested.remove(this);
  GetServices().sessionUI->CloseView(view.get());
}

// ---- Missions and chapters

void MissionSelectionState::HandleMissionSelected(const Mission& mission) {
  const Chapter* chapter = GetChapters().GetSelectedChapter();
  // The daily mission shows on the map of every chapter.
  if (mission.type == reflect::nameOf(MissionType::Daily)) {
    const GameContent& content = GetServices().gameDefinitionDataController->GetGameContent();
    // The selected chapter would be the wrong one for a daily mission, so its own chapter is
    // looked up. If there is none, the selected one stays.
    if (const Chapter* own = content.TryGetChapterFromMissionId(mission.identifier)) chapter = own;
  }
  // The setup controller must hold the mission before the context changes, since the mission setup
  // is where that change leads. Without a chapter it gets an empty id.
  GetOuterState<WorldMapState>()->GetMap().GetStandardMissionSetupController()->SelectMissionAndChapter(
      mission.identifier, chapter ? chapter->identifier : Text());
  GoTo(ContextType::StandardMissionSetup);
}

// Serves both a tap in the center view and the move after a completed chapter. It doesn't leave
// event mode, so a caller that may be in it calls LeaveEvents first.
void MissionSelectionState::HandleChapterClicked(const ChapterGroup& group, const Chapter& chapter) {
  GetChapters().SelectChapter(&group, &chapter);
  GetWorldMap().SwapToRegularChapter(&chapter, /*focusedMissionId=*/{}, /*shouldAnimate=*/true);
}

// Called when the chapter is completed. The player goes to the chapter that he has chosen in a popup, or else
// to the newest one.
void MissionSelectionState::HandleChapterAnimationCompleted(const Chapter& currentChapter) {
  const SessionServices& services = GetServices();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const Chapter* chapter = nullptr;
  // A chosen id that the content doesn't know gives null and doesn't fall back to the newest
  // chapter. The check after this then keeps the player on the current one.
  if (const std::optional<Text> chosen = services.contentUnlockController->TryGetSelectedChapter())
    chapter = content.TryGetChapterFromId(*chosen);
  else
    chapter = UserDataUtils::GetLastUnlockedChapterAndGroup(*services.userDataController, content).Chapter;
  if (!chapter) chapter = &currentChapter;

  FTUEEvents::SendEvent(services.databaseController->GetDatabases()->FTUEDatabase->ChapterUnlockedDoneEvent);
  const ChapterGroup* group = content.TryGetChapterGroupFromChapterId(chapter->identifier);
  // Without a group the map stays where it is, but the tutorial has had its event by then and
  // isn't held up.
  if (!group) return;
  LeaveEvents(/*shouldAnimate=*/true);
  HandleChapterClicked(*group, *chapter);
  if (_worldMapCenterView) _worldMapCenterView->PopulateChapters(*chapter, *group);
}

// ---- Links that lead to a place on the map

// The focus may be an event, one of its achievements, a group of chapters, a chapter, a mission, or a tab of
// the events.
void MissionSelectionState::HandleGoToUpdated() {
  GoToController& goTo = *GetServices().goToController;
  // An event link is tried first, then one to the plain map, and only then the free-form focus.
  // The first that is present decides, and the others are ignored.
  if (const auto event = goTo.TryGetGoToContextFocus(ContextType::Event)) return GoToEvents(*event);
  if (goTo.TryGetGoToContextFocus(ContextType::WorldMap)) return LeaveEvents(/*shouldAnimate=*/true);
  const std::optional<Text> focus = goTo.TryGetGoToContextFocus(ContextType::MissionSelection);
  if (!focus || isBlank(*focus)) return;
  if (*focus == kLatestGoTo) {
    // The events close without animation, so that the swap to the chapter is the only movement
    // seen.
    LeaveEvents(/*shouldAnimate=*/false);
    GetChapters().SelectDefaultChapter();
    GetWorldMap().SwapToRegularChapter(GetChapters().GetSelectedChapter(), {}, /*shouldAnimate=*/true);
    return;
  }
  const GameDefinitions& definitions = *GetServices().gameDefinitionDataController;
  const GameContent& content = definitions.GetGameContent();
  // The focus is one id without a kind, so the lookups run in a fixed order, and the first match
  // ends the search.
  if (const TessarinEvent* event = content.Events.find(*focus)) return _eventHub.GoToEvent(*event, false);
  const AchievementDefinition* achievement = definitions.GetAchievements().find(*focus);
  // An achievement whose event isn't in the content doesn't end the search; the focus is still
  // tried as a group, chapter, mission and tab.
  if (const TessarinEvent* event =
          achievement ? FindNamed(content.Events, achievement->gameSpecificData.eventId) : nullptr)
    return _eventHub.GoToEvent(*event, /*showAchievements=*/true);
  if (const ChapterGroup* group = content.TryGetChapterGroupFromId(*focus)) {
    // A group leads to the last chapter unlocked in it. If none is unlocked the map stays put, and
    // the focus isn't tried as anything else.
    if (const Chapter* last = UserDataUtils::GetLastUnlockedChapterInChapterGroup(
            *group, *GetServices().userDataController, content))
      GoToChapter(*group, *last, {});
    return;
  }
  const Chapter* chapter = content.TryGetChapterFromId(*focus);
  // A chapter id is found directly, and GoToChapter gets an empty mission id. A mission id finds
  // no chapter at first, then the one that contains it, and is itself passed on so that the map
  // focuses on that mission.
  const bool isMission = !chapter;
  if (isMission) chapter = content.TryGetChapterFromMissionId(*focus);
  const ChapterGroup* group =
      chapter ? content.TryGetChapterGroupFromChapterId(chapter->identifier) : nullptr;
  if (group)
    GoToChapter(*group, *chapter, isMission ? *focus : Text());
  else
    _eventHub.OpenEventTab(*focus);
}

// Notifications lead here. Without an event, or once it has gone, the one that matters most now is shown.
void MissionSelectionState::GoToEvents(const Text& eventId) {
  // Until this lesson is completed, a link to the events does nothing.
  if (GetServices().ftueController->IsWaveEventLockSequenceCompleted())
    _eventHub.ShowEvent(
        FindNamed(GetServices().gameDefinitionDataController->GetGameContent().Events, eventId), {});
}

void MissionSelectionState::LeaveEvents(bool shouldAnimate) {
  if (GetChapters().IsInEventMode) _eventHub.CloseEventHub(shouldAnimate);
}

void MissionSelectionState::GoToChapter(const ChapterGroup& group, const Chapter& chapter,
                                        const Text& missionId) {
  ChapterSetupController& chapters = GetChapters();
  // Chapters of an event are shown through the event hub, which must know the event. That path
  // returns before LeaveEvents, since the map is to be in event mode.
  if (group.category == reflect::nameOf(ChapterCategory::Event)) {
    const TessarinEvent* event =
        FindNamed(GetServices().gameDefinitionDataController->GetGameContent().Events, group.eventId);
    return _eventHub.ShowEvent(event, missionId);
  }
  LeaveEvents(/*shouldAnimate=*/false);
  // The daily mission appears on the map of every chapter, so the default chapter is shown with
  // the mission in focus. The daily group isn't selected, and so the center view isn't told to
  // display it.
  const bool isDaily = group.category == reflect::nameOf(ChapterCategory::Daily);
  if (isDaily)
    chapters.SelectDefaultChapter();
  else
    chapters.SelectChapter(&group, &chapter);
  GetWorldMap().SwapToRegularChapter(chapters.GetSelectedChapter(), missionId, /*shouldAnimate=*/true);
  if (!isDaily && _worldMapCenterView) _worldMapCenterView->DisplaySelectedChapter(group, chapter);
}

// ---- Closing the game

bool MissionSelectionState::HandleBackRequested() {
  const auto isVisible = [](const View* view) {
    return view->IsOpen() && view->GetCanvas().activeAndEnabled();
  };
  // Returns false without asking when a popup is current and a view of the persistent UI is open
  // and active. In all other cases the question is shown and the result is true.
  if (GetServices().popupController->GetCurrentPopup() &&
      std::ranges::any_of(GetServices().persistentUI->GetViewController()->GetViews(), isVisible))
    return false;
  forget(AskToLeaveGameAsync());
  return true;
}

Task<> MissionSelectionState::AskToLeaveGameAsync() {
  // The exit token ties the question to this state, so it doesn't outlive the player's stay on the
  // map.
  const bool leaves = co_await AskAsync(GetServices().popupController.get(),
                                        {.titleKey = "Leave_Game_title",
                                         .descriptionKey = "Leave_Game_desc",
                                         .confirmKey = "btn_Continue",
                                         .cancelKey = "btn_Cancel",
                                         .priority = 0},
                                        GetExitToken());
  // Consent sends the game to the background and doesn't end the process, so OnUnpause may run
  // later.
  if (leaves) Device::sendToBackground();
}

}  // namespace Tessarin
