#include "State/Menus/ChallengeState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/UserDataController.h"
#include "State/Menus/ClaimedRewards.h"
#include "State/Navigation/GoToController.h"
#include "State/Session/DailyObjectivesRequest.h"
#include "State/Tutorial/FTUEController.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Challenges/ChallengesView.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

static constexpr const char* kDoober = "DailyObjective";     // The configuration of the flying icon.
static constexpr std::string_view kLocation = "Challenges";  // This screen, as go-to targets call it.
static constexpr const char* kRewardsOrigin = "daily_quest";

// Until the screen is open, returns the tab with which it is going to open.
StateContext ChallengeState::GetBackStateData() const {
  if (!_challengesView) return {ContextType::Challenges, GetTessarinStateMachine().GetTargetContext().Focus};
  return {ContextType::Challenges, _challengesView->AreDailyObjectivesOpen
                                       ? ChallengesView::kDailyObjectivesFocus
                                       : ChallengesView::kAchievementsFocus};
}

void ChallengeState::OnEnter() {
  const SessionServices& services = GetServices();
  _doobersView = services.sessionUI->FindView<DoobersView>();
  _doobersView->OnDooberFinished.add(this, [this](const Text&) { _challengesView->UpdateTrackerWidget(); });
  ShowView(GetTessarinStateMachine().GetTargetContext().Focus, /*shouldSetupTracker=*/true);
  ListenToView();
  services.userDataController->GetDailyObjectiveDataController().OnDailyObjectivesUpdated.add(
      this, &ChallengeState::HandleDailyObjectivesUpdated);
  // The day's objectives may have been requested in vain.
  if (services.userDataController->GetDailyObjectiveDataController().GetEndsAt() <=
      VantorTimeExtensions::NowInSeconds(*services.vantorTime))
    forget(FetchDailyObjectivesAsync(services.backendCore));
}

void ChallengeState::ListenToView() {
  ChallengesView& view = *_challengesView;
  view.OnBackRequested.add(this, &ChallengeState::GoBack);
  view.OnClaimAchievementRequested.add(this, &ChallengeState::HandleClaimAchievementRequested);
  view.OnClaimAllAchievementsRequested.add(this, &ChallengeState::HandleClaimAllAchievementsRequested);
  view.OnClaimDailyObjectiveRequested.add(this, &ChallengeState::HandleClaimDailyObjectiveRequested);
  view.OnClaimAllDailyObjectivesRequested.add(this, &ChallengeState::HandleClaimAllDailyObjectivesRequested);
  view.OnRefreshDailyObjectivesRequested.add(this, &ChallengeState::HandleRefreshDailyObjectivesRequested);
  view.OnGoToRequested.add(this, &ChallengeState::HandleGoToRequested);
}

void ChallengeState::OnExit() { GetServices().sessionUI->CloseView(_challengesView.get()); }

// ---- Claims

void ChallengeState::HandleClaimAchievementRequested(const Achievement& progress) {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(ShowClaimAsync(ChallengeClaims::ClaimAchievementAsync(GetServices(), progress, BlockInput())));
}

void ChallengeState::HandleClaimAllAchievementsRequested() {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(ShowClaimAsync(ChallengeClaims::ClaimAllAchievementsAsync(GetServices(), {}, BlockInput())));
}

void ChallengeState::HandleClaimDailyObjectiveRequested(const Objective& progress,
                                                        const Ref<const Transform>& startTarget,
                                                        const Ref<const Transform>& endTarget,
                                                        bool isFromTracker) {
  if (GetServices().userDataController->ChallengeRequestSent) return;
  _dooberStartTarget = startTarget;
  _dooberEndTarget = endTarget;
  _claimedTrackerWidgetReward = isFromTracker;
  forget(ClaimDailyObjectiveAsync(progress));
}

// The results are shown when the data is updated.
void ChallengeState::HandleClaimAllDailyObjectivesRequested() {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(SendAsync(GetServices().backendCore->CreateRequest<ClaimAllDailyObjectivesRequest>()));
}

void ChallengeState::HandleRefreshDailyObjectivesRequested() {
  if (!GetServices().userDataController->ChallengeRequestSent)
    forget(SendAsync(GetServices().backendCore->CreateRequest<RefreshDailyObjectivesRequest>()));
}

Task<> ChallengeState::ShowClaimAsync(Task<List<Reward>> claim) {
  const SessionServices services = GetServices();
  const List<Reward> rewards = co_await claim;
  if (!IsActive()) co_return ReleaseRewards(services, rewards);
  RefreshView(rewards, /*showDoober=*/false);
}

// The results are shown when the data is updated, which happens before the request ends.
Task<> ChallengeState::ClaimDailyObjectiveAsync(Objective progress) {
  const auto request = GetServices().backendCore->CreateRequest<ClaimDailyObjectiveRequest>();
  request->data.body.dailyObjectiveId = progress->GetDailyObjective().id;
  progress->IsPredictedClaimed = true;
  {
    const engine::OnExit clearPrediction([&progress] { progress->IsPredictedClaimed = false; });
    co_await SendAsync(request);
  }
  if (!request->GetSuccess()) RefreshView({}, /*showDoober=*/false);
}

// Only the back key waits for the end of a request. The screen's own button doesn't.
ChallengeClaims::BlockInput ChallengeState::BlockInput() const {
  return [ui = GetServices().sessionUI, view = _challengesView](bool isBlocked) {
    if (!view) return;
    view->BlockAllClaimInput(isBlocked);
    const auto* rewards = ui->FindView<GenericRewardsView>();
    view->CanRequestBackAction = !isBlocked && !(rewards && rewards->IsOpen());
  };
}

template <class TRequest>
Task<> ChallengeState::SendAsync(std::shared_ptr<TRequest> request) {
  const SessionServices services = GetServices();
  co_await ChallengeClaims::SendAsync(services, request, BlockInput());
  if (const auto* answer = request->GetSuccess(); answer && !IsActive())
    ReleaseRewards(services, answer->rewards);
}

// ---- Changes of the data

// At the end of the day, the data counts unclaimed rewards as claimed, but they are in the inbox. Only
// rewards that the player claims here are added at once.
void ChallengeState::HandleDailyObjectivesUpdated(const std::vector<Objective>& justCompleted,
                                                  const List<Reward>& justClaimedRewards) {
  const bool isClaiming = GetServices().userDataController->ChallengeRequestSent;
  const bool isTrackerCompleted = std::ranges::any_of(justCompleted, [](const Objective& each) {
    return each->GetDailyObjective().set == ChallengesView::kTrackerSet;
  });
  RefreshView(isClaiming ? justClaimedRewards : List<Reward>(),
              isTrackerCompleted && _dooberStartTarget && _dooberEndTarget);
}

void ChallengeState::RefreshView(const List<Reward>& rewards, bool showDoober) {
  const SessionServices& services = GetServices();
  // While the screen opens or closes there is no place for them, but the counters must not wait for ever.
  if (_challengesView->GetState() != Aldoran::UI::ViewState::Opened) return ReleaseRewards(services, rewards);
  if (showDoober) _doobersView->ShowDoobers(kDoober, _dooberStartTarget, _dooberEndTarget);
  // After a claim in the list the tracker moves on when the icons arrive. Whatever else changes it, such as a new day, it
  // shows at once.
  const bool isClaiming = services.userDataController->ChallengeRequestSent;
  ShowView("", _claimedTrackerWidgetReward || !isClaiming);
  ShowClaimedRewards(services, {rewards, kRewardsOrigin, _dooberStartTarget, _challengesView});
}

void ChallengeState::ShowView(const Text& focus, bool shouldSetupTracker) {
  const SessionServices& services = GetServices();
  const GameDefinitions& definitions = *services.gameDefinitionDataController;
  _challengesView = services.sessionUI->ShowView<ChallengesView>(
      {.Achievements = &definitions.GetAchievements(),
       .DailyObjectives = &definitions.GetDailyObjectives(),
       .IsLastMainFTUESequenceCompleted = services.ftueController->IsLastMainFTUESequenceCompleted(),
       .Focus = focus,
       .ShouldSetupTracker = shouldSetupTracker});
}

// A target that leads here doesn't change the player's place.
void ChallengeState::HandleGoToRequested(const GoToData& goTo) {
  const bool leadsHere = goTo.location == kLocation;  // Asked first, because the entry may go.
  GetServices().goToController->GoToLocation(goTo);
  if (leadsHere) RefreshView({}, /*showDoober=*/false);
}

}  // namespace Tessarin
