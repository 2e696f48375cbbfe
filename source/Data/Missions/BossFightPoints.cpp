/*
 * Adds up the points of a boss fight by loop, and decides which loops and missions the rules of
 * the content apply to. The aggregator adds damage points to their loop but takes the total from
 * each event, so it never sums the total itself. Evaluate is the shared test for loop numbers, and
 * AreConditionsMet the one for achievement filters.
 */
#include "Data/Missions/BossFightPoints.h"

namespace Tessarin {

void SetDamagePointsMultipliers(std::map<std::int32_t, BossFightPointsData>& pointsByLoop) {
  const auto first = pointsByLoop.find(0);
  // Without this return, the division below would be by zero or have no first loop to compare
  // with.
  if (first == pointsByLoop.end() || first->second.PointsPerHeroDamage == 0) return;
  // With 10 points per damage in loop 0 and 15 in loop 2, loop 2 gets 1.5.
  for (auto& [loop, points] : pointsByLoop)
    if (loop > 0)
      points.DamagePointsMultiplier = points.PointsPerHeroDamage / first->second.PointsPerHeroDamage;
}

BossFightPointsAggregator::BossFightPointsAggregator(std::int32_t numberOfLoops) {
  for (std::int32_t i = 0; i < numberOfLoops; ++i) _pointsPerLoop.emplace_back();
}

void BossFightPointsAggregator::UpdatePoints(const BossFightEvent& bossFightEvent) {
  const auto index = static_cast<std::size_t>(bossFightEvent.LoopCount);
  // Takes the points of a loop outside the list and is then discarded, which spares each case a
  // range check. A negative count becomes a huge index and ends up here too.
  BossFightPointsPerLoop unlisted;
  BossFightPointsPerLoop& loop = index < _pointsPerLoop.size() ? _pointsPerLoop[index] : unlisted;
  switch (bossFightEvent.EventType) {
    case BossFightEvent::Type::HeroDamage: loop.HeroDamagePoints += bossFightEvent.AddedPoints; break;
    case BossFightEvent::Type::CompanionDamage:
      loop.CompanionDamagePoints += bossFightEvent.AddedPoints;
      break;
    case BossFightEvent::Type::LoopPaused:  // The last one, when the boss gives up.
    case BossFightEvent::Type::LoopCompleted:
      // The bonus is set, not added, and an event without points leaves an earlier bonus in place.
      if (bossFightEvent.AddedPoints > 0) loop.TimeBonusPoints = bossFightEvent.AddedPoints;
      break;
    case BossFightEvent::Type::FightCompleted: _participationPoints = bossFightEvent.AddedPoints; break;
    default: break;
  }
  _totalPoints = bossFightEvent.TotalPoints;
}

bool Evaluate(const BossLoopConditions& conditions, std::int32_t bossLoopNumber) {
  // The start loop always matches, whatever the end and the repeat are.
  if (bossLoopNumber <= conditions.start) return bossLoopNumber == conditions.start;
  if (conditions.end != -1 && bossLoopNumber > conditions.end) return false;
  // With start 2, end 8 and repeat 3, loops 2, 5 and 8 match. A repeat of 0 leaves only the start,
  // and an end of -1 means no upper limit.
  return conditions.repeat != 0 && (bossLoopNumber - conditions.start) % conditions.repeat == 0;
}

std::optional<std::int32_t> GetLoopDuration(const BossFight& bossFight, std::int32_t bossLoopNumber) {
  // The first matching entry wins, so the order of the list matters.
  for (const BossLoopDuration& each : bossFight.loopDurations)
    if (Evaluate(each.conditions, bossLoopNumber)) return each.seconds;
  return std::nullopt;
}

bool IsUsedInMission(const AchievementDefinition& achievement, std::string_view missionId) {
  return std::ranges::any_of(achievement.gameSpecificData.filters,
                             [&](auto& filter) { return AreConditionsMet(filter, "missionId", missionId); });
}

bool AreConditionsMet(const Filter& filter, std::string_view key, std::string_view value) {
  const FilterParameter* parameter = filter.filterParameters.find(key);
  if (!parameter || parameter->values.empty()) return false;
  if (parameter->operator_ == "isIn")
    return std::ranges::any_of(parameter->values, [&](auto& each) { return each == value; });
  // Only the first value counts for "equal", and an unknown operator accepts nothing.
  return parameter->operator_ == "equal" && parameter->values.front() == value;
}

}  // namespace Tessarin
