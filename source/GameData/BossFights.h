#pragma once
#include "GameData/Id.h"

namespace DataModels {

struct Character;
struct EffectList;

// A range of a boss fight's loops, counted from 0.
struct BossLoopConditions {
  std::int32_t start = 0;
  std::int32_t repeat = 0;  // It applies again after every so many loops; 0 means only at the start.
  std::int32_t end = 0;     // The last loop; -1 for no end.
};

struct BossLoopDuration {
  BossLoopConditions conditions;
  std::int32_t seconds = 0;
};

// Effects that the boss may gain at the start of a loop.
struct PowerUp {
  Text id;
  BossLoopConditions bossLoopConditions;
  std::int32_t oddsPercentage = 0;
  bool isPersistent = false;  // Once gained, it is applied again along with every later power-up.
  Id<EffectList> effectsArrayId;
};

struct RandomHealthPackParams {
  std::int32_t healMin = 0;
  std::int32_t healMax = 0;  // Exclusive: a pack always heals less than this.
  std::int32_t oddsPercentage = 0;
};
struct BossLoopHealthPackParams {
  RandomHealthPackParams healthPackParams;
  std::int32_t pickAmount = 0;  // The number of attempts to place a pack.
  BossLoopConditions bossLoopConditions;
  bool isPersistent = false;  // The packs stay when the next loop places its own.
};

struct BossFight {
  Text id;
  Id<Character> bossCharacterId;
  std::int32_t bossLowestHealthPercentage = 0;  // The boss's health can't fall below this.
  std::int32_t numLoops = 0;
  List<BossLoopDuration> loopDurations;  // The first entry whose conditions hold is used.
  List<PowerUp> powerUps;
  List<BossLoopHealthPackParams> fightAreaHealthPacks;
  List<BossLoopHealthPackParams> restAreaHealthPacks;
};

}  // namespace DataModels
