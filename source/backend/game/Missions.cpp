#include "backend/game/Missions.h"

#include "Data/Requests/Missions.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/MissionHistoryUtils.h"
#include "Data/Rules/MissionOutcome.h"
#include "Utilities/Constants/Rewards.h"
#include "backend/game/Deed.h"
#include "backend/game/FightReport.h"
#include "backend/game/Game.h"
#include "backend/game/MissionLoot.h"
#include "backend/game/Rewards.h"
#include "engine/core/OnExit.h"
#include "engine/reflection/Enumeration.h"

namespace backend::game {
namespace {

Text periodOf(const Player& player, const Stage& stage) {
  return MissionHistoryUtils::GetPeriodKey(stage.group, player.content, player.exactTime());
}

// Returns the mission's history in the present period. Histories of earlier occurrences of an event are
// deleted, and the count starts again in each cycle.
MissionHistory& historyOf(Player& player, const Stage& stage, const Text& period) {
  const Mission& mission = stage.mission;
  MissionHistorySplinteredState& part = player.record.histories[mission.identifier];
  if (!part.objectId)
    part = player.newPart<MissionHistorySplinteredState>("missionHistory", mission.identifier);
  if (!part.data.missionHistories.contains(period))
    part.data.missionHistories = {{period, {.seenDialogs = noItems}}};

  MissionHistory& history = part.data.missionHistories.at(period);
  history.repetitionCount = MissionHistoryUtils::GetRepetitionsCount(&history, mission, player.exactTime());
  history.resetTime = MissionHistoryUtils::GetNextResetTime(&history, mission, player.exactTime());
  // For the client a limit only holds until the reset, so one without cycles gets the end of the year 9999.
  if (mission.cycleDuration == 0 && mission.maxRepetitions > 0) history.resetTime = 253'402'300'799;
  return history;
}

DifficultyHistory& entryOf(MissionHistory& history, const MissionDifficulty& difficulty) {
  auto& entries = history.difficultyHistories;
  DifficultyHistory* entry = std::ranges::find(entries, difficulty.id, &DifficultyHistory::difficultyId);
  return entry != entries.end() ? *entry : entries.emplace_back(DifficultyHistory{difficulty.id});
}

void countVictory(MissionHistory& history, const MissionDifficulty& difficulty) {
  DifficultyHistory& entry = entryOf(history, difficulty);
  entry.difficultyCompleted = true;
  ++entry.repetitionCount;
  ++history.repetitionCount;
}

void useFreeAttempt(Player& player, const Mission& mission) {
  std::int32_t* attempts = player.record.freeAttempts.find(mission.freeAttemptStoreOfferId);
  if (!attempts || *attempts < 1) throw Refusal::ofRule("noFreeAttempt", "no free attempt was bought");
  --*attempts;
}

// Stores the seed of the room in the mission's history, from which the client reads it.
void chooseRoom(Player& player, const Stage& stage, const Text& period, std::int32_t drawnSeed) {
  const MissionDifficulty& difficulty = stage.difficulty;
  DifficultyHistory& entry = entryOf(historyOf(player, stage, period), difficulty);
  if (difficulty.keepSeedOnFail) {
    if (contains(player.record.notWonYet, difficulty.id)) return;
    player.record.notWonYet.push_back(difficulty.id);
  }
  entry.levelGenerationSeed = difficulty.seed != 0 ? difficulty.seed : drawnSeed;
}

// Ends a run that was never reported. Its price isn't returned. A free attempt is, and the client only uses it again
// if the fight had not begun.
void dropRun(Player& player) {
  const auto run = std::exchange(player.record.run, std::nullopt);
  if (run && run->freeAttemptOfferId) ++player.record.freeAttempts[run->freeAttemptOfferId];
}

void startMission(const StartMissionRequest& asked, Player& player) {
  const auto& [chapterId, missionId, difficultyId, characterIds, isFree] = asked.body;
  const Stage stage = Stage::find(player.content, chapterId, missionId, difficultyId);
  stage.checkIsPlayable(player);
  const auto squad = stage.checkSquad(player, characterIds);
  dropRun(player);  // It may give back the attempt that this one needs.
  if (isFree)
    useFreeAttempt(player, stage.mission);
  else
    player.pay(stage.costs(player));

  Random random = player.newRandom();
  MissionRun run{drawLoot(player, stage, squad, random), periodOf(player, stage)};
  chooseRoom(player, stage, run.period, random.intIn(1, std::numeric_limits<std::int32_t>::max()));
  run.resetTime = historyOf(player, stage, run.period).resetTime;
  if (isFree) run.freeAttemptOfferId = stage.mission.freeAttemptStoreOfferId;
  player.record.run = run;
  player.record.winnings.reset();
  player.answer.updatedData.missionInfo = run.info;
}

std::optional<Winnings> winningsOf(const MissionDifficulty& difficulty, const List<Reward>& rewards) {
  if (difficulty.endMissionAdRewardOfferId.empty()) return std::nullopt;
  Cost won{difficulty.multipliedCurrencyId, 0, Constants::RewardTypes::kCurrency};
  if (won.id.empty()) won.id = Constants::Currencies::kSoftCurrency;
  for (const Reward& reward : rewards)
    if (reward.id == won.id && reward.type == won.type)
      won.amount = capped(std::int64_t{won.amount} + reward.amount);
  return Winnings{difficulty.endMissionAdRewardOfferId, won};
}

// The run's record contains the amounts without perks, because the client adds these itself when it shows
// them.
void grantForMission(Player& player, const Stage& stage, List<Reward> drawn, bool isVictory) {
  List<Text> perkSources;
  RewardsUtils::FillVIPPerkSources(perkSources, stage.mission.identifier, player.content);
  RewardsUtils::ApplySubscriptionPerks(drawn, player.content.VIPs, perkSources, player);
  grant(player, drawn);
  player.record.winnings = isVictory ? winningsOf(stage.difficulty, drawn) : std::nullopt;
}

Deed endOf(const Mission& mission, const char* state) {
  return {"missionFinished",
          {{"missionId", mission.identifier}, {"missionType", mission.type}, {"missionState", state}}};
}

void reportEnd(Player& player, const Mission& mission, const char* state) {
  report(player, endOf(mission, state));
}

void finishMission(const MissionFinishedRequest& asked, Player& player) {
  const MissionFinishedRequest::Body& told = asked.body;
  const bool isUnderWay =
      player.record.run &&
      (told.missionUniqueId.empty() || told.missionUniqueId == player.record.run->info.missionUniqueId);
  if (!isUnderWay) throw Refusal::ofRule("noMissionStarted", "this mission is not under way");
  const MissionRun run = *player.record.run;
  const engine::OnExit end([&] { player.record.run.reset(); });  // An event that is over counts until then.
  const Stage stage =
      Stage::find(player.content, run.info.chapterId, run.info.missionId, run.info.difficultyId);
  const bool isVictory = told.isPlayerAlive && !told.isMissionAbandoned;
  const MissionOutcome outcome{isVictory, told.isMissionAbandoned, told.reachedWave};

  MissionHistory& history = historyOf(player, stage, run.period);
  for (const Text& dialogId : told.dialogIds)
    if (!contains(history.seenDialogs, dialogId)) history.seenDialogs.push_back(dialogId);
  if (told.isMissionAbandoned) return reportEnd(player, stage.mission, "Abandoned");
  if (isVictory) {
    countVictory(history, stage.difficulty);
    // Who has begun yesterday's mission before midnight may still win today's.
    if (run.resetTime != 0 && run.resetTime != history.resetTime) --history.repetitionCount;
    remove(player.record.notWonYet, stage.difficulty.id);
  }

  List<Reward> rewards = outcome.ChooseRewards(run.info, stage.mission);
  if (outcome.KeepsCollectedRewards(stage.difficulty))
    append(rewards, findCollected(run.info, told.collectedRewardIds));
  grantForMission(player, stage, std::move(rewards), isVictory);
  if (told.missionStats) reportFight(player, stage.mission, *told.missionStats);
  const bool isSuccessful = isVictory && !HasWonNoRound(told.missionStats);
  reportEnd(player, stage.mission, isSuccessful ? "Successful" : "Failed");
  const bool hasFoughtBoss = told.missionStats && told.missionStats->bossFightStats;
  if (isSuccessful || !hasFoughtBoss) return;
  Deed participation = endOf(stage.mission, "Successful");  // It still brings the points for taking part.
  participation.isOnlyForRankings = true;
  report(player, participation);
}

// A mission without skip requirements can't be skipped: the client shows the button only if there are some.
void skipMission(const SkipMissionRequest& asked, Player& player) {
  const auto& [chapterId, missionId, difficultyId] = asked.body;
  const Stage stage = Stage::find(player.content, chapterId, missionId, difficultyId);
  stage.checkIsPlayable(player);
  if (stage.mission.skipRequirements.empty())
    throw Refusal::ofRule("notAvailable", missionId + " can't be skipped");
  player.require(stage.mission.skipRequirements, "skipping " + missionId);
  player.pay(stage.costs(player));
  dropRun(player);  // Reported later, it could be a victory beyond the mission's limit.

  Random random = player.newRandom();
  List<Reward> rewards = draw(player, skipRewardsOf(player, stage), random);
  countVictory(historyOf(player, stage, periodOf(player, stage)), stage.difficulty);
  grantForMission(player, stage, std::move(rewards), true);
  reportEnd(player, stage.mission, "Successful");
}

}  // namespace

void answerMissions(Game& game) {
  game.answer(startMission);
  game.answer(finishMission);
  game.answer(skipMission);
}

void markAsWon(Player& player, const Text& missionId) {
  const Stage stage = Stage::find(player.content, missionId);
  countVictory(historyOf(player, stage, periodOf(player, stage)), stage.difficulty);
}

}  // namespace backend::game
