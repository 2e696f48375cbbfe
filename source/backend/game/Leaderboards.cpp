/*
 * Keeps the player's scores and builds the rankings around them. A ranking isn't stored: each
 * request makes up the rivals again from a fixed seed and the elapsed share of the event, adds the
 * player, sorts and numbers all entries. Pages for the client and the final settlement use the
 * same ranking, so both agree on his place. Overall ranks choose the rewards and leagues, and
 * ranks within a league are for display.
 */
#include "backend/game/Leaderboards.h"

#include "Data/Requests/Player.h"
#include "Data/Rules/LeaderboardUtils.h"
#include "backend/game/Game.h"
#include "backend/game/Inbox.h"

namespace backend::game {
namespace {

// Null when no event uses the leaderboard, or when the player has no record of that event.
const EventRecord* occurrenceOf(const Player& player, const Leaderboard& leaderboard) {
  for (const auto& [id, event] : player.content.Events)
    if (event.leaderboardId == leaderboard.id) return player.record.events.find(id);
  return nullptr;
}

// Returns a number from 0 to 1. It is 1 for a leaderboard without an event, whose rivals have their final
// scores.
double elapsedShareOf(const Player& player, const EventRecord* occurrence) {
  // An occurrence without a positive length counts as over, which also avoids a division by zero.
  // Otherwise, a start at 1000, an end at 2000 and a present time of 1250 give 0.25.
  if (!occurrence || occurrence->endDate <= occurrence->startDate) return 1;
  const auto elapsed = static_cast<double>(player.now() - occurrence->startDate);
  return std::clamp(elapsed / static_cast<double>(occurrence->endDate - occurrence->startDate), 0.0, 1.0);
}

// Most rivals begin late and play little, and a few play a lot. Their points are those of whole fights.
// The same occurrence always has the same rivals.
List<LeaderboardScore> makeUpRivals(const Player& player, const Leaderboard& leaderboard) {
  constexpr std::array names{"Anouk", "Bram", "Cleo", "Dario", "Edda", "Finn", "Greta",
                             "Hamid", "Ines", "Joss", "Kaia",  "Lio",  "Mina", "Nils",
                             "Odile", "Pim",  "Runa", "Sami",  "Tove", "Ugo"};
  const EventRecord* occurrence = occurrenceOf(player, leaderboard);
  const double elapsed = elapsedShareOf(player, occurrence);
  const double best = player.settings().bestRivalScore * elapsed;
  // The start date is the seed, so a rival keeps his name and zeal between requests while his
  // score grows. The draws below must keep their number and order and must not depend on the
  // elapsed time, or the rivals would change during the event.
  Random random(occurrence ? occurrence->startDate : 0);
  List<LeaderboardScore> rivals = noItems;
  // Counting from 1 leaves one place for the player: 100 users mean 99 rivals.
  for (std::int32_t number = 1; number < leaderboard.segment.maxUsers; ++number) {
    const std::string name = names[static_cast<std::size_t>(random.intIn(0, names.size()))];
    const double zeal = random.fraction();
    // The suffix belongs to the name and also sets the worth of a victory. 4321 gives 14321 points
    // in a league leaderboard, and 10000 + 800 + 5 * 100 = 11300 in another, as the division drops
    // the remainder.
    const std::int32_t suffix = random.intIn(1'000, 10'000);
    // A boss fight brings points for all damage, another one 100 for each enemy.
    const std::int32_t victory =
        10'000 + (leaderboard.gameSpecificData.isLeagueLeaderboard ? suffix : 800 + suffix / 800 * 100);
    // A rival with a zeal of 0.2 begins after a fifth of the time, and even the laziest after a
    // quarter.
    const bool hasBegun = elapsed > (1 - zeal) / 4;
    // The cube keeps most scores low. With a best score of 960000, a zeal of 0.5 leaves an eighth,
    // 120000; at 12000 a victory that is 10, and with the first one 11 victories.
    const std::int32_t victories = hasBegun ? 1 + toInt(best * zeal * zeal * zeal / victory) : 0;
    rivals.push_back({.id = "rival-" + std::to_string(number),
                      .playerName = name + "#" + std::to_string(suffix),
                      .score = victories * victory});
  }
  return rivals;
}

// Ranks that meet no reward criterion belong to the lowest league.
std::int32_t leagueOfRank(const Leaderboard& leaderboard, std::int32_t rank) {
  // Without leagues everybody is in league 0, where the league rank equals the overall rank.
  if (!leaderboard.gameSpecificData.isLeagueLeaderboard || leaderboard.rewardsCriteria.empty()) return 0;
  const std::int32_t index = LeaderboardUtils::GetRewardsCriteriaIndexFromRank(leaderboard, rank);
  return index >= 0 ? index : capped(std::ssize(leaderboard.rewardsCriteria) - 1);
}

// Returns all players, the best one first. The player is included when he has a score.
List<LeaderboardScore> rankingOf(const Player& player, const Leaderboard& leaderboard) {
  List<LeaderboardScore> ranking = makeUpRivals(player, leaderboard);
  // He comes before those who have as many points.
  if (const std::int32_t* score = player.record.scores.find(leaderboard.id))
    ranking.insert(ranking.begin(),
                   {.id = player.userId(), .playerName = player.record.name.view(), .score = *score});
  ranking = LeaderboardUtils::Sort(std::move(ranking), LeaderboardSortingMethod::ScoreDescending);
  std::int32_t rank = 0;
  // Counts the entries of each league so far. If the first criterion covers ranks 1 to 10, rank 12
  // becomes the second place of league 1.
  std::map<std::int32_t, std::int32_t> leagueSizes;
  for (LeaderboardScore& entry : ranking) {
    entry.rank = ++rank;
    entry.leagueIndex = leagueOfRank(leaderboard, rank);
    entry.leagueRank = ++leagueSizes[entry.leagueIndex];
  }
  return ranking;
}

// Null when the player has no score. The result points into the ranking, which must outlive it.
const LeaderboardScore* findOwn(const List<LeaderboardScore>& ranking, const Player& player) {
  const LeaderboardScore* own = std::ranges::find(ranking, Text(player.userId()), &LeaderboardScore::id);
  return own == ranking.end() ? nullptr : own;
}

// Returns a page of one league: around the player for a window, or else beginning with the start rank.
void listScores(const GetLeaderboardScoresRequest& asked, Player& player) {
  const GetLeaderboardScoresRequest::Query& query = asked.query;
  const Leaderboard& leaderboard =
      lookUp(player.definitions.GetLeaderboards(), query.leaderboardId, "leaderboard");
  const std::int32_t limit = std::min(query.limit.value_or(20), player.settings().largestPage);
  if (limit < 1) throw Refusal::ofInput("a page has at least 1 entry");
  const List<LeaderboardScore> ranking = rankingOf(player, leaderboard);
  const LeaderboardScore* own = findOwn(ranking, player);
  // Without a score the player belongs where the next rank after the last rival would be.
  const std::int32_t home =
      own ? own->leagueIndex : leagueOfRank(leaderboard, capped(std::ssize(ranking) + 1));

  LeaderboardScores page{
      .id = leaderboard.id, .leagueIndex = query.leagueIndex.value_or(home), .scores = noItems};
  // Scores descend, so the last assignment wins: the threshold is the lowest score of the leagues
  // above, but at least 1.
  for (const LeaderboardScore& entry : ranking) {
    if (entry.leagueIndex == page.leagueIndex) ++page.leagueSize;
    if (entry.leagueIndex < page.leagueIndex) page.nextLeagueThreshold = std::max(entry.score, 1);
  }
  std::int32_t first = std::max(query.startRank.value_or(1), 1);
  // Puts the player in the middle, but fills the page at the league's end. With a limit of 20 and
  // 100 entries, rank 50 begins at 40, rank 98 at 81 and rank 3 at 1.
  if (query.isWindow.value_or(false) && own && page.leagueIndex == home)
    first = std::max(std::min(own->leagueRank - limit / 2, page.leagueSize - limit + 1), 1);
  // The difference is only taken once the rank has reached the start, and unlike a sum of start
  // and limit it can't overflow for a huge start rank.
  for (const LeaderboardScore& entry : ranking)
    if (entry.leagueIndex == page.leagueIndex && entry.leagueRank >= first &&
        entry.leagueRank - first < limit)
      page.scores.push_back(entry);
  player.answer.updatedData.leaderboardScores[leaderboard.id] = std::move(page);
}

}  // namespace

void answerLeaderboards(Game& game) { game.answer(listScores); }

void addScore(Player& player, const Text& leaderboardId, std::int32_t points) {
  // Called only to refuse an unknown id before the next line creates an entry for it.
  lookUp(player.definitions.GetLeaderboards(), leaderboardId, "leaderboard");
  std::int32_t& score = player.record.scores[leaderboardId];
  // The sum is made in 64 bits and then capped, so a high score can't overflow.
  score = capped(std::int64_t{score} + points);
}

// The event's record must still be there: without its start date the seed would be 0 and the
// rivals others than the player has seen. The score stays in the record, so a second call would
// send the rewards again.
void settleLeaderboard(Player& player, const Text& leaderboardId) {
  const Leaderboard* leaderboard = player.definitions.GetLeaderboards().find(leaderboardId);
  // Having a score also guarantees that findOwn below returns an entry.
  if (!leaderboard || !player.record.scores.contains(leaderboardId)) return;
  const List<LeaderboardScore> ranking = rankingOf(player, *leaderboard);
  const LeaderboardScore& own = *findOwn(ranking, player);
  // The overall rank decides, not the one within the league. A negative index means that no
  // criterion fits, and the default rewards are sent.
  const std::int32_t index = LeaderboardUtils::GetRewardsCriteriaIndexFromRank(*leaderboard, own.rank);
  // He reads the place that the ranking has shown him.
  List<Json> place{Json(own.rank)};
  // Leagues count from 0 but their name keys from 1, so league 0 has the key with LeagueName_1.
  if (leaderboard->gameSpecificData.isLeagueLeaderboard)
    place = {Json(own.leagueRank),
             Json("Leaderboard_BossEvent_LeagueName_" + std::to_string(own.leagueIndex + 1) + "_name")};
  send(player, {leaderboard->rewardsMessageData.title,
                leaderboard->rewardsMessageData.body,
                index >= 0 ? leaderboard->rewardsCriteria[static_cast<std::size_t>(index)].rewards
                           : leaderboard->defaultRewards,
                {.localizationParameters = std::move(place)}});
}

}  // namespace backend::game
