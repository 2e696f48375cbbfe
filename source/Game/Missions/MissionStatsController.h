#pragma once
#include "Data/Models/MissionStats.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

class ActionModeCharacterData;

// Collects the statistics of a mission for the backend and for the results screen. Characters are identified
// by the ids of their definitions.
class MissionStatsController final {
 public:
  MissionStatsController() = default;
  // Adds an entry for each character.
  MissionStatsController(std::string_view heroId, std::span<const Text> companionIds);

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

  // During a boss fight, damage is counted for the current loop instead of the whole mission.
  void AddHeroDamageDealt(std::string_view heroId, float damageDealt, std::optional<int> loopCount);
  void AddCompanionDamageDealt(std::string_view companionId, float damageDealt, std::optional<int> loopCount);

  void AddCharacterDefeated(const ActionModeCharacterData& character,
                            const ActionModeCharacterData* attacker);

  // For all characters that have an entry. The damage of those that are added later is counted for the whole
  // mission.
  void InitializeBossFightStats(int loopCount);
  void SetBossLoopCompleted(int loopCount,
                            float remainingTime);  // The first loop is 0. The time is in seconds.

 private:
  HeroMissionStats& GetHeroStats(std::string_view id);
  CompanionMissionStats& GetCompanionStats(std::string_view id);

  MissionStats _stats;  // Without the characters' statistics.
  Map<HeroMissionStats> _heroes;
  Map<CompanionMissionStats> _companions;
};

}  // namespace Tessarin
