#pragma once

namespace Tessarin {

// Statistics of a mission. They are sent to the backend at its end.
struct HeroMissionStats {
  Text id;
  float damageDealt = 0;
  List<float> damageDealtPerLoop;
  float damageReceived = 0;
  float healthReceived = 0;
  float healthRemaining = 0;
  float handlerDistance = 0;
  std::int32_t shotsFired = 0;
};
struct CompanionMissionStats {
  Text id;
  std::int32_t summonCount = 0;
  float damageDealt = 0;
  List<float> damageDealtPerLoop;
};
struct CharacterDefeatedMissionStats {
  Text characterId;
  Text attackerId;
};
struct BossFightStats {
  std::int32_t bossLoopsCompleted = 0;
  List<float> bossLoopRemainingTimes;  // Seconds.
};
struct MissionStats {
  List<HeroMissionStats> heroes = noItems;
  List<CompanionMissionStats> companions = noItems;
  float playTime = 0;  // Seconds.
  List<CharacterDefeatedMissionStats> defeats = noItems;
  std::optional<BossFightStats> bossFightStats;  // Only for a mission with a boss.
};

}  // namespace Tessarin
