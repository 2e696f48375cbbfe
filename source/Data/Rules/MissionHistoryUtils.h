#pragma once
#include "Data/Models/Missions.h"

namespace DataModels {
struct GameContent;
}

// What a mission's history says. The history is null when the mission wasn't played in the present period; times are
// the backend's, in Unix seconds.
namespace Tessarin::MissionHistoryUtils {

// The key under which the missions of a group keep their present history: "0", or for those of a live event the start
// of its present run, so that each run begins anew.
std::string GetPeriodKey(const ChapterGroup& group, const GameContent& gameContent, double now);

const DifficultyHistory* FindDifficulty(const MissionHistory* history, std::string_view difficultyId);
bool IsCompleted(const MissionHistory* history);  // At any difficulty.

// The wins of the present cycle.
std::int32_t GetRepetitionsCount(const MissionHistory* history, const Mission& mission, double now);
// 0 without cycles.
std::int64_t GetNextResetTime(const MissionHistory* history, const Mission& mission, double now);

// Whether the mission can't be played again now. A positive limit holds only until the history's resetTime.
bool IsMaxRepetitionsCompleted(const MissionHistory* history, const Mission& mission, double now);

}  // namespace Tessarin::MissionHistoryUtils
