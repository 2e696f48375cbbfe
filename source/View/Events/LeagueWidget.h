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
  // Opens the full list of rewards. Shown only when there are more than fit.
  Ref<Button> _showOtherRewardsButton;
};

// The rewards of a league, apart from its best one.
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
  // Shows the points that the player still needs for this league.
  Ref<SceneObject> _leagueThresholdContainer;
  Ref<Label> _leagueThresholdText;
  Ref<Picture> _leagueIconImage;
  Ref<LoadableImageWidget> _leagueBackgroundImageWidget;
  Ref<ItemAmountWidget> _mainRewardWidget;
  Ref<LeagueRewardsWidget> _leagueRewardsWidget;
  Ref<CanvasGroup> _canvasGroup;
  float _alphaForPreviousLeagues = 0.6f;
  // Backgrounds for leagues below the player's, the player's own, and those above.
  Ref<SceneObject> _previousLeagueBackground, _currentLeagueBackground, _nextLeagueBackground;
  Ref<SceneObject> _currentLeagueOverlay, _currentLeagueVFX;
  Ref<Button> _goToLeagueButton;
  bool IsAnimated = false;  // The animation of the button's press sets and clears it.
};

// An entry in the list of leagues.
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
