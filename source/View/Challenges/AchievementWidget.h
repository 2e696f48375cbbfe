#pragma once
#include "Data/Player/AchievementDataController.h"
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "engine/maths/Color.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
class Picture;
}  // namespace engine
namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

class ItemAmountWidget;
class ProgressBarWidget;
class RewardCollectionWidget;

// An achievement as an entry of a list.
struct AchievementEntry {
  const AchievementDefinition* Definition = nullptr;
  std::shared_ptr<AchievementProgress> Progress;  // Null before the player has made any progress.

  bool IsClaimable() const;
};

// Returns the achievements of the event that a list may show, or with an empty id those that belong to no
// event.
std::vector<const AchievementDefinition*> FindListedAchievements(
    const Map<AchievementDefinition>& achievements, const Text& eventId);

// Returns the entries in the order of the list: those with something to claim first, in reverse order.
// Achievements that are claimed completely are left out.
std::vector<AchievementEntry> ArrangeAchievements(
    const std::vector<const AchievementDefinition*>& achievements,
    const AchievementDataController& achievementDataController);

// Lets guided sequences point at the claim button of one achievement.
class AchievementCollectButton final : public UXIdSubstringProvider {
 public:
  void Setup(Text achievementId);
  void Clear();
  std::optional<Text> TryGetUXIdSubstring() const override;

 private:
  Text _achievementId = "";
};

struct AchievementWidgetFields {
  Ref<Label> _titleText, _descriptionText, _progressText;
  Ref<Button> _claimButton, _goToButton;
  Ref<SceneObject> _loadingWidget;
  Ref<Picture> _backgroundImage;
  Ref<ProgressBarWidget> _progressBar;
  Ref<RewardCollectionWidget> _rewardCollectionWidget;
  Ref<SceneObject> _claimableOverlay;
  Color _inProgressColor = Color::white, _completeColor = Color::white;  // Colours of the background.
  Ref<AchievementCollectButton> _achievementCollectButton;
};

// An entry in a list of achievements: the next tier with its rewards, and a button to claim it or to work on
// it. A click on "claim" only shows that a claim is running: the listener sends it, and calls Setup() again
// when it has ended.
class AchievementWidget final : public UXIdSubstringProvider, AchievementWidgetFields {
 public:
  enum class State { Unclaimable, Claimable, ClaimInProgress };

  Event<const std::shared_ptr<AchievementProgress>&> OnClaimRequested;
  Event<const GoToData&> OnGoToRequest;

  // The progress is null when the player has not begun.
  void Setup(const AchievementDefinition& achievement, std::shared_ptr<AchievementProgress> progress,
             const RewardWidgetServices& services, Ref<Aldoran::Vantor::Wallet::VantorWallet> vantorWallet);
  void HideGoToButton();  // For a goal that can't be reached any more.
  void Teardown();
  void UpdateState();  // Doesn't redraw the entry.
  State GetState() const { return _state; }

  std::optional<Text> TryGetUXIdSubstring() const override;

 protected:
  void onCreated() override;

 private:
  void SetupStateBasedUI();
  void Claim();
  void HandleGoToClicked();
  void HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive);

  std::shared_ptr<AchievementProgress> _progress;
  State _state = State::Unclaimable;
  GoToData _goToData;
  Ref<TooltipControllerBehaviour> _tooltipController;
};

struct ChallengePoolingScrollHandlerFields {
  Ref<CanvasGroup> _canvasGroup;
};

// A list of achievements. Its owner fills the entries when they are shown.
class ChallengePoolingScrollHandler final : public PoolingScrollHandler<AchievementWidget>,
                                            ChallengePoolingScrollHandlerFields {
 public:
  // Passes the item and its index.
  Event<AchievementWidget&, int> OnShowChallengeWidget, OnHideChallengeWidget;

  void FillScroll(int count) { SetCount(count); }  // Also scrolls back to the start.
  void SetInteractive(bool isInteractive);

 protected:
  void UpdateShownItem(AchievementWidget& item, int index) override { OnShowChallengeWidget(item, index); }
  void UpdateHiddenItem(AchievementWidget& item, int index) override { OnHideChallengeWidget(item, index); }
};

}  // namespace Tessarin
