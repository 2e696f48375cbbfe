#pragma once
#include "Data/Popups/PopupData.h"
#include "Data/Presentation/ItemTemplates.h"
#include "GameData/Leaderboards.h"

namespace Tessarin {

class MultiSourceSpriteController;

// The rewards for each place of a leaderboard.
struct LeaderboardRewardTiersPopupData : PopupData {
  std::int32_t PlayerIndex = 0;
  List<LeaderboardRewardCriteria> RewardsCriteria;
};

// The player has reached a higher league.
struct LeagueIncreasePopupData : PopupData {
  std::int32_t PlayerLeagueIndex = 0;
  std::int32_t PlayerPreviousPoints = 0;
  std::int32_t PlayerCurrentPoints = 0;
  List<LeaderboardRewardCriteria> RewardCriterias;
  Ref<const Tessarin::LeagueDatabase> LeagueDatabase;
};

// A list of all leagues.
struct LeaguesPopupData : PopupData {
  std::int32_t PlayerLeagueIndex = 0;
  std::int32_t NextLeagueThreshold = 0;
  List<LeaderboardRewardCriteria> RewardsCriteria;
  Ref<const Tessarin::LeagueDatabase> LeagueDatabase;
  std::shared_ptr<Tessarin::MultiSourceSpriteController> MultiSourceSpriteController;
  LeaderboardDefinitionCustomData GameSpecificData;
  std::optional<Task<>> BackgroundAtlasLoadingTask;              // Loads the pictures behind the leagues.
  Event<LeaguesPopupData&, std::int32_t> OnGoToLeagueRequested;  // Passes the league's index.
};

}  // namespace Tessarin
