#pragma once
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Around all that is played: the world map, its menus and the missions. It decides where the game begins, tells of
// completed challenges with toasts, and asks for new daily objectives when those of the day have ended.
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

  // The objectives that were last found to have ended, and when. Unix seconds.
  std::optional<std::int64_t> _refreshedEndsAt;
  double _refreshedAt = 0;
};

}  // namespace Tessarin
