#pragma once
#include "Data/Player/DailyObjectiveDataController.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class ParticleEffect;
class Picture;
}  // namespace engine
namespace DataModels {
struct GameContent;
}

namespace Tessarin {

class ItemAmountWidget;
class ProgressBarWidget;
class RewardCollectionWidget;
class UserDataController;

// The services that widgets of daily objectives need.
struct DailyObjectiveServices : RewardWidgetServices {
  Ref<const UserDataController> userDataController;
  const DataModels::GameContent* gameContent = nullptr;
};

struct DailyObjectiveWidgetFields {
  Ref<Label> _titleText, _descriptionText, _progressText;
  Ref<Picture> _backgroundImage;  // May be null.
  Ref<ProgressBarWidget> _progressBar;
  Ref<ParticleEffect> _fillVfx;  // Shown while the bar fills; may be null.
  Color _inProgressColor = Color::white, _completeColor = Color::white;  // Colours of the background.
  Text _fillingSoundEvent, _filledSoundEvent;
  float _progressBarSmoothingTime = 0.5f;  // Seconds.
};

// Base of the widgets for daily objectives: their texts, and a progress bar that can move from the last shown
// value.
class DailyObjectiveWidget : public Component, protected DailyObjectiveWidgetFields {
 public:
  // Passes the object at which the reward's icon starts to fly. The flag is true for a claim from the
  // tracker.
  Event<const std::shared_ptr<DailyObjectiveProgress>&, SceneObject&, bool> OnClaimRequested;
  Event<const GoToData&> OnGoToRequest;

  // The progress is null when the backend has not sent any.
  virtual void Setup(const DailyObjectiveDefinition& objective,
                     std::shared_ptr<DailyObjectiveProgress> progress, const DailyObjectiveServices& services,
                     bool usePreviousValue);
  virtual void Teardown() = 0;

 protected:
  void onEnabled() override;
  void onDisabled() override;

  virtual void HandleHolisticBarMoveCompleted();
  virtual void HandleClaimRequest(const std::shared_ptr<DailyObjectiveProgress>& progress,
                                  SceneObject& startTarget);
  void InvokeClaimRequest(const std::shared_ptr<DailyObjectiveProgress>& progress, SceneObject& startTarget,
                          bool isFromTracker) {
    OnClaimRequested(progress, startTarget, isFromTracker);
  }
  void InvokeGoToRequest(const GoToData& goTo) { OnGoToRequest(goTo); }

 private:
  void SetProgressBar(float initial, float filled, float full);

  std::int32_t _previousValue = 0;  // The last value shown since the widget was activated.
};

struct DailyObjectiveBaseWidgetFields {
  Ref<Button> _claimButton, _goToButton;
  Ref<SceneObject> _loadingWidget;
  Ref<RewardCollectionWidget> _rewardCollectionWidget;
  Ref<SceneObject> _claimableOverlay;
  Ref<SceneObject> _unlockedParent, _lockedParent;  // Only one of them is active.
  Ref<Label> _requirementText;
};

// An entry in the list of daily objectives. A click on "claim" only shows that a claim is running: the
// listener sends it, and calls Setup() again when it has ended.
class DailyObjectiveBaseWidget final : public DailyObjectiveWidget, DailyObjectiveBaseWidgetFields {
 public:
  enum class State { Pending, Completed, ClaimInProgress };

  void Setup(const DailyObjectiveDefinition& objective, std::shared_ptr<DailyObjectiveProgress> progress,
             const DailyObjectiveServices& services, bool usePreviousValue) override;
  void Teardown() override;
  void UpdateState();  // Doesn't redraw the entry.
  State GetState() const { return _state; }

 private:
  void ShowRequirements(const List<Requirement>& requirements, const DailyObjectiveServices& services);
  void SetupStateBasedUI();
  void Claim();
  void HandleGoToClicked();

  void HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive);

  std::shared_ptr<DailyObjectiveProgress> _progress;
  Ref<TooltipControllerBehaviour> _tooltipController;
  State _state = State::Pending;
  GoToData _goToData;
};

}  // namespace Tessarin
