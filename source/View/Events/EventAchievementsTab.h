#pragma once
#include "View/Challenges/AchievementWidget.h"
#include "framework/UI/Subscriber.h"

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

// The achievements of a live event. What can be claimed comes first, and what is all claimed is left out. The tab claims
// nothing itself: its owner does, blocks the buttons meanwhile, and updates the list afterwards.
class EventAchievementsTab final : public Component,
                                   public Aldoran::UI::Subscriber,
                                   EventAchievementsTabFields {
 public:
  Event<const std::shared_ptr<AchievementProgress>&> OnClaimAchievementRequested;
  Event<const Text&> OnClaimAllAchievementsRequested;  // Passes the event's id.
  Event<const DataModels::GoToData&> OnGoToRequested;

  bool IsOver = false;  // Whether the event has ended, and its goals can't be reached any more.

  // At each opening of the screen.
  void Setup(const RewardWidgetServices& services, Ref<Aldoran::Vantor::Wallet::VantorWallet> wallet);
  void UpdateAchievements(const AchievementDataController& achievementDataController,
                          const std::vector<const AchievementDefinition*>& filteredAchievements,
                          const DataModels::TessarinEvent* currentEvent);
  void BlockAllClaimInput(bool shouldBlock);
  void HandleAchivementButtonClicked();  // Opens or closes the section. Templates bind their button to it.

 private:
  void HandleShowAchievement(AchievementWidget& row, int index);
  void HandleHideAchievement(AchievementWidget& row);

  RewardWidgetServices _services;
  Ref<Aldoran::Vantor::Wallet::VantorWallet> _wallet;
  std::vector<AchievementEntry> _achievements;
  bool _claimAllButtonEnabled = false;
  const DataModels::TessarinEvent* _currentEvent = nullptr;
};

}  // namespace Tessarin
