#pragma once
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "State/Mission/MissionHelper.h"
#include "Utilities/Scene/MathUtils.h"

namespace Tessarin {

// Lets the hero follow the boss from area to area, and return to his throne for each loop. Returns null until
// he is there.
inline BossCharacter* followBoss(MissionHelper& mission) {
  Hero& hero = *mission.GetCharactersController()->GetHero();
  const Ref encounter = mission.GetRoom().Encounters.GetEncounters().front();
  const Ref<BossCharacter>& boss = mission.GetRoom().BossFightControllers.GetBossFightController()->GetBoss();
  const bool isThere = boss && boss->object().active();
  const Vec3 place =
      isThere ? boss->transform().position() : encounter->transform().position() + Vec3::forward * 15;
  if (distanceBetween(place, hero.transform().position()) > 5)
    hero.GetMovementBehaviour()->Warp(place - Vec3::forward * 3);
  return isThere ? boss.get() : nullptr;
}

// Call it in each frame of a boss fight to end it soon. The boss is killed without an attack.
inline void huntBoss(MissionHelper& mission) {
  if (mission.GetRoom().BossFightControllers.GetBossFightController()->IsHeroVictorious()) return;
  if (BossCharacter* boss = followBoss(mission)) boss->Kill();
}

}  // namespace Tessarin
