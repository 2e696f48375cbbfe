#pragma once
#include "Data/Requests/Challenges.h"
#include "State/Menus/ChallengeClaims.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class ChallengesView;
class DailyObjectiveProgress;
class DoobersView;

// The screen of achievements and daily objectives. It claims their rewards and shows them. While a claim is
// being sent, here or on the screen of the live events, others are ignored.
class ChallengeState final : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override;  // Contains the open tab.

 protected:
  void OnEnter() override;
  void OnExit() override;

 private:
  using Achievement = std::shared_ptr<AchievementProgress>;
  using Objective = std::shared_ptr<DailyObjectiveProgress>;

  void ListenToView();
  void HandleClaimAchievementRequested(const Achievement& progress);
  void HandleClaimAllAchievementsRequested();
  void HandleClaimDailyObjectiveRequested(const Objective& progress, const Ref<const Transform>& startTarget,
                                          const Ref<const Transform>& endTarget, bool isFromTracker);
  void HandleClaimAllDailyObjectivesRequested();
  void HandleRefreshDailyObjectivesRequested();

  Task<> ShowClaimAsync(Task<List<Reward>> claim);
  Task<> ClaimDailyObjectiveAsync(Objective progress);
  template <class TRequest>
  Task<> SendAsync(std::shared_ptr<TRequest> request);
  ChallengeClaims::BlockInput BlockInput() const;

  void HandleDailyObjectivesUpdated(const std::vector<Objective>& justCompleted,
                                    const List<Reward>& justClaimedRewards);
  void RefreshView(const List<Reward>& rewards, bool showDoober);
  void ShowView(const Text& focus, bool shouldSetupTracker);
  void HandleGoToRequested(const GoToData& goTo);

  Ref<ChallengesView> _challengesView;
  Ref<DoobersView> _doobersView;
  // Belong to the last claim of a daily objective: where its icons start, and where the objective's own icon
  // ends on the tracker.
  Ref<const Transform> _dooberStartTarget, _dooberEndTarget;
  bool _claimedTrackerWidgetReward = false;  // True if the last claim was for a reward of the tracker.
};

}  // namespace Tessarin
