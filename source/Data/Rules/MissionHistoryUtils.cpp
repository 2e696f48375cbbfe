/*
 * Reads a mission's history to tell how often it was won, when its cycle ends and whether it may
 * be played again. A history can outlive its cycle, so its count is held against resetTime before
 * it is used.
 */
#include "Data/Rules/MissionHistoryUtils.h"

#include "Data/Rules/EventDates.h"
#include "GameData/GameContent.h"

namespace Tessarin::MissionHistoryUtils {
namespace {

bool IsReset(const MissionHistory& history, double now) {
  // At resetTime itself the old cycle still holds.
  return now > static_cast<double>(history.resetTime);
}

}  // namespace

std::string GetPeriodKey(const ChapterGroup& group, const GameContent& gameContent, double now) {
  const TessarinEvent* event = FindNamed(gameContent.Events, group.eventId);
  return event ? std::to_string(EventDates::At(*event, now).StartDate) : "0";
}

const DifficultyHistory* FindDifficulty(const MissionHistory* history, std::string_view difficultyId) {
  if (!history) return nullptr;
  for (const DifficultyHistory& each : history->difficultyHistories)
    if (each.difficultyId == difficultyId) return &each;
  return nullptr;
}

bool IsCompleted(const MissionHistory* history) {
  return history &&
         std::ranges::any_of(history->difficultyHistories, &DifficultyHistory::difficultyCompleted);
}

std::int32_t GetRepetitionsCount(const MissionHistory* history, const Mission& mission, double now) {
  // Without cycles the count never expires, so resetTime is ignored.
  if (!history || (mission.cycleDuration != 0 && IsReset(*history, now))) return 0;
  return history->repetitionCount;
}

std::int64_t GetNextResetTime(const MissionHistory* history, const Mission& mission, double now) {
  if (mission.cycleDuration == 0) return 0;
  if (!history) return mission.GetNextResetTime(now);
  // Once the stored time has passed, the next one is worked out from it and the cycle's length.
  return IsReset(*history, now) ? NextReset(history->resetTime, mission.cycleDuration, now)
                                : history->resetTime;
}

bool IsMaxRepetitionsCompleted(const MissionHistory* history, const Mission& mission, double now) {
  // A negative limit means no limit, and 0 means that one victory at any difficulty closes the
  // mission for this period. With a limit of 3, the third win closes it until resetTime, which
  // counts here even without a cycle.
  if (mission.maxRepetitions < 0) return false;
  if (mission.maxRepetitions == 0) return IsCompleted(history);
  return history && history->repetitionCount >= mission.maxRepetitions && !IsReset(*history, now);
}

}  // namespace Tessarin::MissionHistoryUtils
