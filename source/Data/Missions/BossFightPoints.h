#pragma once
#include "Data/Missions/BossFightEvent.h"
#include "GameData/Achievements.h"
#include "GameData/BossFights.h"

namespace Tessarin {

// What a loop of a boss fight is worth.
struct BossFightPointsData {
  std::int32_t LoopCount = 0;
  float PointsPerHeroDamage = 0;
  float PointsPerCompanionDamage = 0;
  float PointsPerRemainingSecondAtLoopEnd = 0;
  float DamagePointsMultiplier = 1;  // To show how much more the hero's damage counts than in loop 0.
};

// Gives the loops after the first their multipliers. They keep 1 when the hero's damage in the first gives
// none.
void SetDamagePointsMultipliers(std::map<std::int32_t, BossFightPointsData>& pointsByLoop);

struct BossFightPointsPerLoop {
  float HeroDamagePoints = 0;
  float CompanionDamagePoints = 0;
  float TimeBonusPoints = 0;
};

// The points of a boss fight so far, for the screen at its end.
class BossFightPointsAggregator {
 public:
  explicit BossFightPointsAggregator(std::int32_t numberOfLoops);

  void UpdatePoints(const BossFightEvent& bossFightEvent);  // Beyond the last loop only the total counts.

  const List<BossFightPointsPerLoop>& GetPointsPerLoop() const { return _pointsPerLoop; }
  // The points for getting to the end of the fight.
  float GetParticipationPoints() const { return _participationPoints; }
  float GetTotalPoints() const { return _totalPoints; }

 private:
  List<BossFightPointsPerLoop> _pointsPerLoop;
  float _participationPoints = 0;
  float _totalPoints = 0;
};

// Whether something that belongs to some loops of a boss fight belongs to this one.
bool Evaluate(const BossLoopConditions& conditions, std::int32_t bossLoopNumber);

// How many seconds a loop lasts; none when the content doesn't say.
std::optional<std::int32_t> GetLoopDuration(const BossFight& bossFight, std::int32_t bossLoopNumber);

// Whether an achievement counts what happens in a mission, and whether a filter lets a value pass.
bool IsUsedInMission(const AchievementDefinition& achievement, std::string_view missionId);
bool AreConditionsMet(const Filter& filter, std::string_view key, std::string_view value);

}  // namespace Tessarin
