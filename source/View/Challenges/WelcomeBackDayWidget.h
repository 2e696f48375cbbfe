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

// The numbers serve as bits in authored masks. A missed day has those of an upcoming and of a collected one.
enum class WelcomeBackDayState { None = 0, UpComingDay = 1, CanBeCollected = 2, Collected = 4, Missed = 5 };

struct WelcomeBackDayWidgetFields {
  Ref<Label> _title;
  Ref<SceneObject> _upComingDayObject, _canBeCollectedObject, _collectedObject,
      _missedObject;  // Only that of the day's state is active.
  Ref<SceneObject> _highlightObject;
  Ref<ItemAmountWidget> _itemAmountWidget;
  Ref<Button> _claimDayButton;
  Ref<Picture> _fxGlowItem;
  // In which states the title shows, the picture glows, and a touch shows the reward's tooltip.
  std::int32_t _titleActivateStates = 0, _fxGlowActivateStates = 0, _tooltipTriggerableStates = 0;
};

// One day of a calendar, with its gift.
class WelcomeBackDayWidget final : public Component, WelcomeBackDayWidgetFields {
 public:
  Event<int, WelcomeBackDayState> OnClaimDayRequested;  // Raised at every touch, whatever the state.

  // Without a reward the cell shows none.
  void Initialize(const std::optional<Reward>& reward, int indexDay, bool isHighlightDay,
                  const RewardWidgetServices& services);
  void SetState(WelcomeBackDayState state);
  void SetTooltipVisible(bool isVisible);

  int GetIndexDay() const { return _indexDay; }  // The day's place in the calendar, from 0.
  WelcomeBackDayState GetState() const { return _welcomeBackDayState; }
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
