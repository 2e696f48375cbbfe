#pragma once

namespace Tessarin {

// The events at which a spawner shows its interactive objects. The content uses these names in unlock
// conditions.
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
