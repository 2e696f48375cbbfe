#pragma once
#include "Data/Models/MissionStats.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

class ActionModeCharacterData;

// Counts what happens in one mission, for the report to the backend and the screen at the end. Characters are known by
// the ids of their definitions.
class MissionStatsController final {
 public:
  MissionStatsController() = default;
  MissionStatsController(std::string_view heroId, std::span<const Text> companionIds);  // All are listed.

  MissionStats GetMissionStats() const;

  float GetPlayTime() const { return _stats.playTime; }  // Seconds.
  void AddPlayTime(float deltaTime) { _stats.playTime += deltaTime; }

  void AddDistanceTravelled(std::string_view heroId, float distance) {
    GetHeroStats(heroId).handlerDistance += distance;
  }
  void AddHeroShotFired(std::string_view heroId, int numShots) {
    GetHeroStats(heroId).shotsFired += numShots;
  }
  void AddHeroDamageReceived(std::string_view heroId, float damageReceived) {
    GetHeroStats(heroId).damageReceived += damageReceived;
  }
  void AddHeroHealthReceived(std::string_view heroId, float healthReceived) {
    GetHeroStats(heroId).healthReceived += healthReceived;
  }
  void SetHeroHealthRemaining(std::string_view heroId, float healthRemaining) {
    GetHeroStats(heroId).healthRemaining = healthRemaining;
  }
  void AddCompanionSummoned(std::string_view companionId) { ++GetCompanionStats(companionId).summonCount; }

  // In a boss fight the damage counts for its loop, and not for the whole.
  void AddHeroDamageDealt(std::string_view heroId, float damageDealt, std::optional<int> loopCount);
  void AddCompanionDamageDealt(std::string_view companionId, float damageDealt, std::optional<int> loopCount);

  void AddCharacterDefeated(const ActionModeCharacterData& character,
                            const ActionModeCharacterData* attacker);

  // For the characters that are listed by now. Later ones count all their damage for the whole.
  void InitializeBossFightStats(int loopCount);
  void SetBossLoopCompleted(int loopCount,
                            float remainingTime);  // Loops count from 0; the time is in seconds.

 private:
  HeroMissionStats& GetHeroStats(std::string_view id);
  CompanionMissionStats& GetCompanionStats(std::string_view id);

  MissionStats _stats;  // Without the characters.
  Map<HeroMissionStats> _heroes;
  Map<CompanionMissionStats> _companions;
};

}  // namespace Tessarin
