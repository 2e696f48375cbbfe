#pragma once
#include "GameData/Leaderboards.h"
#include "View/Rewards/RewardWidgetServices.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class ItemAmountWidget;
struct LeagueTemplate;

// Leagues are indexed from 0, the highest league; their names count from 1.
namespace LeagueNames {

std::string GetName(int leagueIndex, const ILocalizationProvider& texts);
std::string GetRequirement(const DataModels::LeaderboardRewardCriteria& league,
                           const ILocalizationProvider& texts);
Text GetTemplateId(int leagueIndex);

}  // namespace LeagueNames

struct CurrentLeagueWidgetFields {
  Ref<Label> _leagueTitle, _otherLeagueTitle;  // For the player's own league and for any other.
  Ref<Picture> _leagueImage;
  Ref<ItemAmountWidget> _mainRewardWidget;
  Ref<SceneObject> _ownerLeagueBackground, _otherLeagueBackground;
};

// Shows the league whose ranks a leaderboard lists, with its best reward.
class CurrentLeagueWidget final : public Component, CurrentLeagueWidgetFields {
 public:
  void Setup(const DataModels::LeaderboardRewardCriteria& rewardCriteria, int leagueIndex,
             int playerLeagueIndex, const LeagueTemplate* leagueTemplate,
             const RewardWidgetServices& services);

 protected:
  void onCreated() override;
  void onDestroyed() override;

 private:
  RewardWidgetServices _services;
};

}  // namespace Tessarin
