#pragma once
#include "GameData/Rewards.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class ItemAmountWidget;

// The values are used as bits in the masks of templates. "Missed" shares its bits with the upcoming and the
// collected day.
enum class WelcomeBackDayState { None = 0, UpComingDay = 1, CanBeCollected = 2, Collected = 4, Missed = 5 };

struct WelcomeBackDayWidgetFields {
  Ref<Label> _title;
  // Only the object of the day's state is active.
  Ref<SceneObject> _upComingDayObject, _canBeCollectedObject, _collectedObject, _missedObject;
  Ref<SceneObject> _highlightObject;
  Ref<ItemAmountWidget> _itemAmountWidget;
  Ref<Button> _claimDayButton;
  Ref<Picture> _fxGlowItem;
  // Masks of the states in which the title is shown, the picture glows, and a touch opens the reward's
  // tooltip.
  std::int32_t _titleActivateStates = 0, _fxGlowActivateStates = 0, _tooltipTriggerableStates = 0;
};

// A day of the calendar with its gift.
class WelcomeBackDayWidget final : public Component, WelcomeBackDayWidgetFields {
 public:
  Event<int, WelcomeBackDayState> OnClaimDayRequested;  // Raised at every touch, whatever the day's state.

  // Without a reward the cell stays empty.
  void Initialize(const std::optional<Reward>& reward, int indexDay, bool isHighlightDay,
                  const RewardWidgetServices& services);
  void SetState(WelcomeBackDayState state);
  void SetTooltipVisible(bool isVisible);

  int GetIndexDay() const { return _indexDay; }  // The day's place in the calendar, from 0.
  WelcomeBackDayState GetState() const { return _welcomeBackDayState; }
  const std::optional<Reward>& GetReward() const { return _reward; }
  bool IsHighlightWidget() const;

 protected:
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;

 private:
  bool Matches(std::int32_t states) const { return (static_cast<int>(_welcomeBackDayState) & states) != 0; }
  void HandleClicked();

  WelcomeBackDayState _welcomeBackDayState = WelcomeBackDayState::None;
  std::optional<Reward> _reward;
  int _indexDay = 0;
  Ref<TooltipControllerBehaviour> _tooltipController;
};

}  // namespace Tessarin
