/*
 * Turns the achievements of a mission into the points for each loop and for completing the
 * mission. Each achievement passes the checks on tiers and mission, is reduced to a Source, and
 * then writes its single reward amount to the field for that loop and kind. The multipliers come
 * last, because they compare loops with each other.
 */
#include "Data/Missions/BossFightScoring.h"

#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

// Returns null for several values as well, since they wouldn't identify one loop or kind. The
// pointer refers into the filter and is valid only as long as that is.
const Text* FindOnlyValue(const Filter& filter, std::string_view key) {
  const FilterParameter* parameter = filter.filterParameters.find(key);
  return parameter && parameter->values.size() == 1 ? &parameter->values.front() : nullptr;
}

// The source of an achievement's points. Without a loop, it counts the whole fight.
struct Source {
  std::int32_t Loop = -1;
  Text Kind = "";  // "Hero" and "Companion" for damage, "Successful" for time.

  // Goes through all filters, so loop and kind may come from different ones; a later filter
  // overwrites an earlier one. Within one filter, characterType takes precedence over
  // missionState.
  explicit Source(const AchievementDefinition& achievement) {
    for (const Filter& filter : achievement.gameSpecificData.filters) {
      if (const Text* loop = FindOnlyValue(filter, "loopCount")) Loop = parseInt(*loop).value_or(-1);
      if (const Text* character = FindOnlyValue(filter, "characterType"))
        Kind = *character;
      else if (const Text* state = FindOnlyValue(filter, "missionState"))
        Kind = *state;
    }
  }
};

}  // namespace

BossFightScoring BossFightScoring::Read(const Map<AchievementDefinition>& achievements,
                                        std::string_view missionId) {
  BossFightScoring scoring;
  for (const auto& [id, achievement] : achievements) {
    if (achievement.tiers.size() != 1 || !IsUsedInMission(achievement, missionId)) continue;
    const Source source(achievement);
    if (isBlank(source.Kind)) continue;
    BossFightPointsData* points = nullptr;
    // The entry is created before the rewards are checked, so a loop is listed even if its
    // achievement gives no usable points.
    if (source.Loop >= 0) {
      points = &scoring.PointsByLoop[source.Loop];
      points->LoopCount = source.Loop;
    }
    const List<Reward>& rewards = achievement.tiers.front().rewards;
    if (rewards.size() != 1) continue;
    const auto value = static_cast<float>(rewards.front().amount);
    // "Successful" has two meanings: without a loop it rewards the whole mission, with one it
    // rewards each second left.
    if (!points && source.Loop == -1 && source.Kind == "Successful")
      scoring.PointsForMissionCompletion = value;
    else if (points && source.Kind == "Hero")
      points->PointsPerHeroDamage = value;
    else if (points && source.Kind == "Companion")
      points->PointsPerCompanionDamage = value;
    else if (points && source.Kind == "Successful")
      points->PointsPerRemainingSecondAtLoopEnd = value;
  }
  // Must follow the whole pass, as loop 0 may be read after the other loops.
  SetDamagePointsMultipliers(scoring.PointsByLoop);
  return scoring;
}

}  // namespace Tessarin
