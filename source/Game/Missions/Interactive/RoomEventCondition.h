#pragma once

namespace Tessarin {

// The moments at which a spawner brings out its interactive objects. The content names them in unlock conditions.
enum class RoomEventCondition {
  RoomEnter,
  CompleteRoom,
  CompleteEncounter,
  WaveStart,
  WaveEnd,
  CharacterDeath,
  BossCharacterDeath,
  RewardDrop,
  BossRestAreaDrop,
  BossFightAreaDrop
};

}  // namespace Tessarin
