#pragma once
#include "GameData/Leaderboards.h"
#include "View/Rewards/RewardWidgetServices.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;
class ItemAmountWidget;
class LoadableImageWidget;
struct LeaguesPopupData;

struct LeagueRewardsWidgetFields {
  Ref<SceneObject> _rewardsContainer;
  Ref<GameObjectPoolerComponent> _poolRewardWidget;
  std::int32_t _maxRewardsToDisplay = 3;
  Ref<Button> _showOtherRewardsButton;  // Shows all of them when there are more.
};

// What a league gives beside its best reward.
class LeagueRewardsWidget final : public Component, LeagueRewardsWidgetFields {
 public:
  void Setup(List<DataModels::Reward> rewards, const RewardWidgetServices& services);
  void Teardown();

 private:
  void AddCell(const DataModels::Reward& reward);

  RewardWidgetServices _services;
  List<DataModels::Reward> _rewards;
  std::vector<Ref<ItemAmountWidget>> _rewardWidgets;
};

struct LeagueWidgetFields {
  Ref<Label> _leagueTitle, _leagueDescription;
  Ref<SceneObject> _leagueThresholdContainer;  // The points that the player still needs for it.
  Ref<Label> _leagueThresholdText;
  Ref<Picture> _leagueIconImage;
  Ref<LoadableImageWidget> _leagueBackgroundImageWidget;
  Ref<ItemAmountWidget> _mainRewardWidget;
  Ref<LeagueRewardsWidget> _leagueRewardsWidget;
  Ref<CanvasGroup> _canvasGroup;
  float _alphaForPreviousLeagues = 0.6f;
  // Behind the leagues below the player's own, his own, and those above.
  Ref<SceneObject> _previousLeagueBackground, _currentLeagueBackground, _nextLeagueBackground;
  Ref<SceneObject> _currentLeagueOverlay, _currentLeagueVFX;
  Ref<Button> _goToLeagueButton;
  bool IsAnimated = false;  // The clip of the button's press switches it on and off.
};

// One league among all.
class LeagueWidget final : public Component, public LeagueWidgetFields {
 public:
  Event<int> OnGoToLeagueRequested;  // Passes the league's index.

  void Setup(const LeaguesPopupData& leagues, int leagueIndex, const RewardWidgetServices& services);
  void SetInteractable(bool isInteractable);
  void Teardown();

 protected:
  void onCreated() override;

 private:
  void ShowBackground(const LeaguesPopupData& leagues);
  void ShowRewards(const List<DataModels::Reward>& rewards);
  void ShowPosition(int playerLeagueIndex);

  RewardWidgetServices _services;
  int _leagueIndex = 0;
};

}  // namespace Tessarin
