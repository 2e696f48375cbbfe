#pragma once

namespace Tessarin {

// Gives points in a boss fight, or changes its clock.
struct BossFightEvent {
  enum class Type {
    HeroDamage,
    CompanionDamage,
    LoopStarted,
    LoopResumed,
    LoopPaused,
    LoopCompleted,
    FightCompleted,
    FightReady
  };

  Type EventType = Type::HeroDamage;
  std::int32_t LoopCount = 0;  // Counted from 0.
  float TimeRemainingInLoop = 0;
  float Damage = 0;
  float DamagePointsMultiplier = 0;
  float PointsPerDamage = 0;
  float AddedPoints = 0;
  float TotalPoints = 0;  // The total, including the added points.
  bool IsHeroVictorious = false;

  std::string ToString() const;
};

// A danger in the boss's arena, such as rising lava.
struct BossFightHazardEventArgs {
  Text SpriteKey;
  Text WarningLocKey;
};

}  // namespace Tessarin
