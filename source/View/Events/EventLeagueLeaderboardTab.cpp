/*
 * Shows the ranking of one league at a time and lets the player look into the others.
 * _currentLeagueIndex selects the league for the list size, the score lookup and the league
 * widget; it is -1 until Build finds the player's own score or ChangeLeague sets it. The player's
 * index and previous rank are always taken from his own league, whichever one is shown. Teardown
 * stores his rank and league for the next comparison and then forgets the shown league.
 */
#include "View/Events/EventLeagueLeaderboardTab.h"

#include "Data/Presentation/ItemTemplates.h"
#include "Utilities/Constants/StoredValues.h"
#include "View/Events/CurrentLeagueWidget.h"
#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::EventLeagueLeaderboardTab, Tessarin::RankingTab,
                               Tessarin::EventLeagueLeaderboardTabFields>;

namespace Tessarin {

void EventLeagueLeaderboardTab::onCreated() {
  RankingTab::onCreated();
  _openLeaguesPopupButton->onClicked.add(this, [this] { OnLeaguePopupRequested(); });
  _playButton->onClicked.add(this, [this] { OnPlayRequested(); });
  _myLeagueButton->onClicked.add(this, [this] { OnMyLeagueRequested(); });
}

// The rank is stored only here and after the animation: a player who switches tabs before its end sees it
// again.
void EventLeagueLeaderboardTab::Teardown() {
  // This comes before the base teardown because storing needs the player's score. The check
  // matters as Teardown may also be called on a tab that has no leaderboard.
  if (GetLeaderboard()) StorePlayerRank();
  RankingTab::Teardown();
  _currentLeagueIndex = -1;
}

void EventLeagueLeaderboardTab::SetPlayButtonInteractable(bool isInteractable) {
  _playButton->setInteractable(isInteractable);
}

// ---- The list

std::optional<std::int32_t> EventLeagueLeaderboardTab::FindSize(std::int32_t leagueIndex) const {
  if (!GetScores()) return std::nullopt;
  const auto size = GetScores()->LeagueSizeByLeagueIndex.find(leagueIndex);
  return size == GetScores()->LeagueSizeByLeagueIndex.end() ? std::nullopt : std::optional(size->second);
}

void EventLeagueLeaderboardTab::Build() {
  const LeaderboardScore* own = FindOwnScore();
  ShowList(own);
  if (own) {
    // Only the first build with a score picks the player's league. Later builds keep the league
    // chosen through ChangeLeague.
    if (_currentLeagueIndex == -1) _currentLeagueIndex = own->leagueIndex;
    if (const std::optional<std::int32_t> size = FindSize(_currentLeagueIndex)) FillList(*size);
  }
  ShowPlayerRow(own, own && _currentLeagueIndex == own->leagueIndex);
  _myLeagueButton->object().setActive(own && _currentLeagueIndex != own->leagueIndex);
  ShowLeague(own);
}

void EventLeagueLeaderboardTab::ShowLeague(const LeaderboardScore* own) {
  _openLeaguesPopupButton->object().setActive(own);
  const List<LeaderboardRewardCriteria>& leagues = GetLeaderboard()->rewardsCriteria;
  const auto lowest = static_cast<std::int32_t>(leagues.size()) - 1;
  // League 0 is the highest. A player without a score sees that one, even if another index was
  // set.
  const std::int32_t shown = own ? std::max(_currentLeagueIndex, 0) : 0;
  // Without any leagues, lowest is -1 and shown is 0, so this returns before the list is indexed.
  if (shown > lowest) return;
  // Everybody begins in the lowest league.
  const std::int32_t playerLeague = own ? own->leagueIndex : lowest;
  _currentLeagueWidget->Setup(
      leagues[static_cast<std::size_t>(shown)], shown, playerLeague,
      GetServices().LeagueDatabase->GetTemplateById(LeagueNames::GetTemplateId(shown)),
      GetServices().Rewards);
}

void EventLeagueLeaderboardTab::ChangeLeague(std::int32_t leagueIndex) {
  if (!GetLeaderboard()) return;
  // The old rows go first, since FindScoreAtRank looks up ranks in whichever league is current.
  ClearList();
  _currentLeagueIndex = leagueIndex;
  Build();
}

const LeaderboardScore* EventLeagueLeaderboardTab::FindScoreAtRank(std::int32_t rank) const {
  if (!GetScores()) return nullptr;
  const auto& leagues = GetScores()->ScoreByRankByLeagueIndex;
  const auto league = leagues.find(_currentLeagueIndex);
  if (league == leagues.end()) return nullptr;
  const auto score = league->second.find(rank);
  return score == league->second.end() ? nullptr : &score->second;
}

// ---- The player

std::optional<std::int32_t> EventLeagueLeaderboardTab::FindPlayerIndex() const {
  const LeaderboardScore* own = FindOwnScore();
  const std::optional<std::int32_t> size = own ? FindSize(own->leagueIndex) : std::nullopt;
  // Indices start at 0: in a league of 50, rank 7 gives 6. A rank beyond the size gives the size
  // itself, so rank 60 gives 50.
  return size ? std::optional(own->leagueRank > *size ? *size : own->leagueRank - 1) : std::nullopt;
}

// Ranks of different leagues can't be compared.
std::optional<std::int32_t> EventLeagueLeaderboardTab::FindPreviousRank() const {
  using namespace Constants::PlayerPrefStrings;
  const LeaderboardScore* own = FindOwnScore();
  const std::optional<std::int32_t> size = own ? FindSize(own->leagueIndex) : std::nullopt;
  if (!size) return std::nullopt;
  const int rank = ReadStored(kPreviousLeaderboardRank), league = ReadStored(kPreviousLeaderboardLeague);
  const bool isSameLeague = league == -1 || league == own->leagueIndex;
  // In a league of 50, climbing from 12 to 8 returns 12. A stored rank of 60 returns nothing, as
  // the list has no such row. A stored league of -1 passes as the same league.
  return own->leagueRank < rank && isSameLeague && *size >= rank ? std::optional(rank) : std::nullopt;
}

void EventLeagueLeaderboardTab::ShowPlayer() {
  ScrollToPlayer(/*isTweened=*/false);
  TryPrepareMove();
}

void EventLeagueLeaderboardTab::StorePlayerRank() const {
  RankingTab::StorePlayerRank();
  // The league is kept beside the rank so that FindPreviousRank can tell whether the two ranks are
  // comparable.
  if (const LeaderboardScore* own = FindOwnScore())
    Store(Constants::PlayerPrefStrings::kPreviousLeaderboardLeague, own->leagueIndex);
}

}  // namespace Tessarin
