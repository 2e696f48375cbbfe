#pragma once
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Contains everything that is played: the world map, its menus and the missions. It decides where the game
// begins, shows toasts for completed challenges, and requests new daily objectives when the old ones have
// ended.
class GameplayState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;
  void Update(float deltaTime) override;

 private:
  void DelayNotificationGoTo() const;
  void HandleAchievementsUpdated(const AchievementDataController::Achievements& completedAchievements,
                                 const List<Reward>& claimedRewards);
  void HandleDailyObjectivesUpdated(const DailyObjectiveDataController::Objectives& completedDailyObjectives,
                                    const List<Reward>& claimedRewards);

  // The end, in Unix seconds, of the objectives for which new ones were last requested.
  std::optional<std::int64_t> _refreshedEndsAt;
  double _refreshedAt = 0;
};

}  // namespace Tessarin
