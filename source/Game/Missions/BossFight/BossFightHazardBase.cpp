/*
 * Stores the boss of the fight for the derived hazards, which use it from then on.
 */
#include "Game/Missions/BossFight/BossFightHazardBase.h"

#include "Game/AI/AICharacter.h"

template struct reflect::Class<Tessarin::BossFightHazardBase, Tessarin::TriggerZone>;

namespace Tessarin {

void BossFightHazardBase::Initialize(AICharacter& boss) { _boss = &boss; }

}  // namespace Tessarin
