#pragma once
#include "Data/Missions/BossFightEvent.h"
#include "GameData/Achievements.h"
#include "GameData/BossFights.h"

namespace Tessarin {

// The points of one loop of a boss fight.
struct BossFightPointsData {
  std::int32_t LoopCount = 0;
  float PointsPerHeroDamage = 0;
  float PointsPerCompanionDamage = 0;
  float PointsPerRemainingSecondAtLoopEnd = 0;
  // How much more the hero's damage counts than in loop 0. Only for display.
  float DamagePointsMultiplier = 1;
};

// Sets the multipliers of the loops after the first. They stay 1 when the hero's damage gives no points in
// the first loop.
void SetDamagePointsMultipliers(std::map<std::int32_t, BossFightPointsData>& pointsByLoop);

struct BossFightPointsPerLoop {
  float HeroDamagePoints = 0;
  float CompanionDamagePoints = 0;
  float TimeBonusPoints = 0;
};

// Adds up the points of a boss fight for the screen at its end.
class BossFightPointsAggregator {
 public:
  explicit BossFightPointsAggregator(std::int32_t numberOfLoops);

  void UpdatePoints(const BossFightEvent& bossFightEvent);  // After the last loop, only the total is updated.

  const List<BossFightPointsPerLoop>& GetPointsPerLoop() const { return _pointsPerLoop; }
  // The points for reaching the end of the fight.
  float GetParticipationPoints() const { return _participationPoints; }
  float GetTotalPoints() const { return _totalPoints; }

 private:
  List<BossFightPointsPerLoop> _pointsPerLoop;
  float _participationPoints = 0;
  float _totalPoints = 0;
};

// Whether a loop is in the range of the conditions.
bool Evaluate(const BossLoopConditions& conditions, std::int32_t bossLoopNumber);

// Returns the length of a loop in seconds, or nullopt when the content doesn't state it.
std::optional<std::int32_t> GetLoopDuration(const BossFight& bossFight, std::int32_t bossLoopNumber);

// Whether an achievement counts events in a mission, and whether a filter accepts a value.
bool IsUsedInMission(const AchievementDefinition& achievement, std::string_view missionId);
bool AreConditionsMet(const Filter& filter, std::string_view key, std::string_view value);

}  // namespace Tessarin
