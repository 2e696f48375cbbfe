#pragma once
#include "Data/Models/Missions.h"

namespace DataModels {
struct GameContent;
}

// Functions for the history of a mission. It is null when the mission wasn't played in the present period.
// Times are Unix seconds of the backend's clock.
namespace Tessarin::MissionHistoryUtils {

// Returns the key of the present history for the missions of a group. It is "0", or for a live event the
// start of its present run, so that each run has a history of its own.
std::string GetPeriodKey(const ChapterGroup& group, const GameContent& gameContent, double now);

const DifficultyHistory* FindDifficulty(const MissionHistory* history, std::string_view difficultyId);
bool IsCompleted(const MissionHistory* history);  // Whether the mission was won at any difficulty.

// Returns the number of wins in the present cycle.
std::int32_t GetRepetitionsCount(const MissionHistory* history, const Mission& mission, double now);
// Returns 0 when there are no cycles.
std::int64_t GetNextResetTime(const MissionHistory* history, const Mission& mission, double now);

// Whether the mission can't be played again now. A positive limit ends at the history's resetTime.
bool IsMaxRepetitionsCompleted(const MissionHistory* history, const Mission& mission, double now);

}  // namespace Tessarin::MissionHistoryUtils
