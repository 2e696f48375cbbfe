/*
 * Builds a readable text of a boss fight event, choosing the fields by its type. Every text starts
 * with the type and the remaining time; IsHeroVictorious is never included.
 */
#include "Data/Missions/BossFightEvent.h"

#include "engine/text/Format.h"

namespace Tessarin {

std::string BossFightEvent::ToString() const {
  const std::string start = format("Type:{0} TimeRemainingInLoop:{1}\n", EventType, TimeRemainingInLoop);
  switch (EventType) {
    case Type::LoopStarted:
    case Type::LoopResumed:
    case Type::LoopPaused:
      return start + format("LoopCount:{0} DamagePointsMultiplier:{1} TotalPoints:{2}", LoopCount,
                            DamagePointsMultiplier, TotalPoints);
    case Type::LoopCompleted:
      return start + format("LoopCount:{0} AddedPoints:{1}\nDamagePointsMultiplier:{2} TotalPoints:{3}",
                            LoopCount, AddedPoints, DamagePointsMultiplier, TotalPoints);
    // Covers damage, but also FightCompleted and FightReady. The product is only printed, not
    // calculated: AddedPoints is shown as stored, as in 1.5 × 2 × 200 = 600.
    default:
      return start + format(
                         "DamagePointsMultiplier:{0} × PointsPerDamage:{1} × Damage:{2} = AddedPoints:{3}\n"
                         "LoopCount:{4} TotalPoints:{5}",
                         DamagePointsMultiplier, PointsPerDamage, Damage, AddedPoints, LoopCount,
                         TotalPoints);
  }
}

}  // namespace Tessarin
