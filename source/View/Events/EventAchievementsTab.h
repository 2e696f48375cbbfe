#pragma once
#include "View/Challenges/AchievementWidget.h"

namespace DataModels {
struct GoToData;
struct TessarinEvent;
}  // namespace DataModels

namespace Tessarin {

class ButtonWithNotifier;

struct EventAchievementsTabFields {
  Ref<SceneObject> _loadingSpinner;  // Shown while a claim is under way.
  Ref<ChallengePoolingScrollHandler> _achievementPoolingScrollHandler;
  Ref<SceneObject> _achievementSection;
  Ref<Button> _claimAllButton;
  // Opens the tab. Its badge is shown while something can be claimed.
  Ref<ButtonWithNotifier> _achievementButton;
  Ref<Label> _noMoreAchivementLeft;
};

// The achievements of a live event. Those with something to claim come first, and those that are claimed
// completely are left out. The tab's owner sends the claims, blocks the buttons until they have ended, and
// then updates the list.
class EventAchievementsTab final : public Component, EventAchievementsTabFields {
 public:
  Event<const std::shared_ptr<AchievementProgress>&> OnClaimAchievementRequested;
  Event<const Text&> OnClaimAllAchievementsRequested;  // Passes the event's id.
  Event<const DataModels::GoToData&> OnGoToRequested;

  void Setup(const RewardWidgetServices& services, Ref<Aldoran::Vantor::Wallet::VantorWallet> wallet);
  void UpdateAchievements(const AchievementDataController& achievementDataController,
                          const std::vector<const AchievementDefinition*>& filteredAchievements,
                          const DataModels::TessarinEvent* currentEvent);
  void BlockAllClaimInput(bool shouldBlock);
  void HandleAchivementButtonClicked();  // Opens or closes the section. Templates bind their button to it.

 protected:
  void onCreated() override { Listen(); }

 private:
  void Listen();
  void HandleShowAchievement(AchievementWidget& row, int index);
  void HandleHideAchievement(AchievementWidget& row);

  RewardWidgetServices _services;
  Ref<Aldoran::Vantor::Wallet::VantorWallet> _wallet;
  std::vector<AchievementEntry> _achievements;
  bool _claimAllButtonEnabled = false;
  const DataModels::TessarinEvent* _currentEvent = nullptr;
};

}  // namespace Tessarin
