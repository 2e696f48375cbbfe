/*
 * Shows one ranking for all players of an event, with the reward for the player's place in it.
 * Build draws the list, the player's row and the reward from the current scores, while the
 * overridden lookups tell RankingTab who holds a rank and where the player was before. ShowPlayer
 * prepares the move from the stored rank, and disabling the tab finishes it.
 */
#include "View/Events/EventLeaderboardTab.h"

#include "Data/Rules/LeaderboardUtils.h"
#include "Utilities/Constants/StoredValues.h"
#include "View/Events/LeaderboardRewardTierWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EventLeaderboardTab, Tessarin::RankingTab,
                               Tessarin::EventLeaderboardTabFields>;

namespace Tessarin {

void EventLeaderboardTab::onCreated() {
  RankingTab::onCreated();
  _openLeaderboardRewardTiersPopupButton->onClicked.add(this,
                                                        [this] { OnLeaderboardRewardTiersPopupRequested(); });
}

void EventLeaderboardTab::Build() {
  const Leaderboard& leaderboard = *GetLeaderboard();
  const LeaderboardScore* own = FindOwnScore();
  ShowList(GetScores());
  // The list is as long as the segment allows, not as long as the scores. FindScoreAtRank returns
  // null for a rank that nobody holds.
  if (GetScores()) FillList(leaderboard.segment.maxUsers);
  ShowPlayerRow(own);
  // A tier of -1 means no score or no reward for the rank. The label then speaks of the best
  // reward, and the widget gets tier 0 instead of -1.
  const int tier = own ? LeaderboardUtils::GetRewardsCriteriaIndexFromRank(leaderboard, own->rank) : -1;
  _whoseRewardText->setText(GetServices().Rewards.localizationProvider->GetText(
      tier < 0 ? "leaderboard_bestReward" : "leaderboard_ownReward"));
  _currentRewardTierWidget->Setup(leaderboard.rewardsCriteria, std::max(tier, 0), GetServices().Rewards,
                                  /*isOverlayActive=*/false);
}

const LeaderboardScore* EventLeaderboardTab::FindScoreAtRank(std::int32_t rank) const {
  if (!GetScores()) return nullptr;
  const auto score = GetScores()->ScoreByRank.find(rank);
  return score == GetScores()->ScoreByRank.end() ? nullptr : &score->second;
}

std::optional<std::int32_t> EventLeaderboardTab::FindPlayerIndex() const {
  const LeaderboardScore* own = FindOwnScore();
  return own ? std::optional(own->rank - 1) : std::nullopt;
}

std::optional<std::int32_t> EventLeaderboardTab::FindPreviousRank() const {
  const LeaderboardScore* own = FindOwnScore();
  if (!own) return std::nullopt;
  const int previous = ReadStored(Constants::PlayerPrefStrings::kPreviousLeaderboardRank);
  // A smaller rank is better. Going from 12 to 8 returns 12, but staying at 8 or falling to 15
  // returns nothing.
  return own->rank < previous ? std::optional(previous) : std::nullopt;
}

void EventLeaderboardTab::ShowPlayer() {
  if (!TryPrepareMove()) ScrollToPlayer(/*isTweened=*/false);
}

// The player has seen the new rank, even if the animation of the row was cut short.
void EventLeaderboardTab::onDisabled() {
  RankingTab::onDisabled();
  FinishMove();
}

}  // namespace Tessarin
