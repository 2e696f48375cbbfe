#pragma once
#include "Data/Rules/SquadMissionUtils.h"
#include "engine/scene/Component.h"
#include "engine/time/Duration.h"
#include "framework/Names.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
}  // namespace engine
namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

class CostWidget;
class PopupController;
class ProgressBarWidget;
class RewardController;
class SpritesContainer;
class TooltipControllerBehaviour;
struct CharacterDatabase;
struct PopupData;
struct SkipSquadMissionPopupData;

// The services that the card of a squad mission and its parts need.
struct SquadMissionServices {
  Ref<const ILocalizationProvider> Localization;
  Ref<const SpritesContainer> Sprites;
  Ref<const CharacterDatabase> Characters;
  Ref<const UserDataController> UserData;
  Ref<const GameDefinitions> GameDefinitions;
  Ref<const Aldoran::Vantor::Time::VantorTime> Time;
  Ref<PopupController> Popups;  // Null if this card doesn't offer to skip missions.
  Ref<const RewardController> Rewards;
  Ref<TooltipControllerBehaviour> Tooltips;
};

struct SquadMissionActionWidgetFields {
  Ref<Button> _goButton, _skipButton, _claimButton;
  Ref<CostWidget> _goCost;             // On the start button.
  Ref<SceneObject> _absenceNote;       // Shown with the start button.
  Ref<SceneObject> _fakeLockedButton;  // Shown in place of the start button while the squad isn't ready.
  Ref<CanvasGroup> _buttonsCanvasGroup;
  Ref<SceneObject> _timerGroup, _completedGroup;
  Ref<Label> _inProgressText, _timerText;
  Ref<ProgressBarWidget> _progressBar;
  float _progressBarSmoothingTime = 0.3f;  // Seconds.
};

// The progress of a squad mission, with one button: to start it, to skip the remaining time, or to claim the
// rewards. It updates itself as time passes.
class SquadMissionActionWidget final : public Component, SquadMissionActionWidgetFields {
 public:
  enum class ActionState { Playable, InProgressPredicted, InProgress, Completed };
  using Mission = std::shared_ptr<const ActiveSquadMission>;

  Event<ActionState> OnActionStateChanged;  // Raised before the widget shows the new state.
  Event<const Mission&> OnGoRequested;
  Event<const std::shared_ptr<SkipSquadMissionPopupData>&> OnPurchaseSkipPopupRequested;
  Event<const ActionInstance&> OnClaimRequested;
  // Raised when the mission is over, so there is nothing left to skip.
  Event<const std::shared_ptr<PopupData>&> OnTryCancelPopupRequested;

  void Initialize(Mission mission, const SquadMissionServices& services, bool areRequirementsSatisfied);
  void Teardown();
  void SetButtonsInteractable(bool isInteractable) const;
  ActionState GetState() const { return _actionState; }

 protected:
  void onCreated() override;
  void onUpdate() override;

 private:
  ActionState EvaluateState() const;
  void UpdateState(bool isForced);
  void ShowState();
  void UpdateTime(bool isForced);
  Duration ShowTime(double seconds) const;

  void HandleGoClicked();
  void HandleSkipClicked();
  void HandleClaimClicked();
  void HandlePopupClosed(const std::shared_ptr<PopupData>& data);
  bool IsAboutThis(const PopupData* data) const;
  void CancelSkipPopup();

  Mission _mission;  // Null while the card is in its pool.
  SquadMissionServices _services;
  bool _areMissionRequirementsSatisfied = false;
  ActionState _actionState = ActionState::Playable;
  double _nextMissionProgressTime = 0;  // When the text has to be updated next, in Unix seconds.
  double _goClickedAt = -1;             // In the loop's real time.
};

}  // namespace Tessarin
