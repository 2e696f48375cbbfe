#pragma once
#include "GameData/Id.h"

namespace DataModels {

struct Character;
struct EffectList;

// Some loops of a boss fight, counted from 0.
struct BossLoopConditions {
  std::int32_t start = 0;
  std::int32_t repeat = 0;  // again every so many loops after the start; 0: only there
  std::int32_t end = 0;     // the last one; -1: without end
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
  bool isPersistent = false;  // once gained, applied again with all later ones
  Id<EffectList> effectsArrayId;
};

struct RandomHealthPackParams {
  std::int32_t healMin = 0;
  std::int32_t healMax = 0;  // always less than this
  std::int32_t oddsPercentage = 0;
};
struct BossLoopHealthPackParams {
  RandomHealthPackParams healthPackParams;
  std::int32_t pickAmount = 0;  // attempts to place one
  BossLoopConditions bossLoopConditions;
  bool isPersistent = false;  // they stay when the next loop places its own
};

struct BossFight {
  Text id;
  Id<Character> bossCharacterId;
  std::int32_t bossLowestHealthPercentage = 0;  // it can't fall below
  std::int32_t numLoops = 0;
  List<BossLoopDuration> loopDurations;  // the first whose conditions hold counts
  List<PowerUp> powerUps;
  List<BossLoopHealthPackParams> fightAreaHealthPacks;
  List<BossLoopHealthPackParams> restAreaHealthPacks;
};

}  // namespace DataModels
