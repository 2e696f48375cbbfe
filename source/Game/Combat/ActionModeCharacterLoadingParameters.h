#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Game/Combat/CombatTypes.h"

namespace Tessarin {

// Which character to load, and how far it has come.
struct ActionModeCharacterLoadingParameters {
  Text CharacterId;
  Text WeaponId;
  Tessarin::Faction Faction = Tessarin::Faction::Player;
  std::int32_t Level = 0, Rank = 0, Power = 0;
  std::optional<std::int32_t> CurrentHealth;  // Empty: full health.
  bool IsPlayingSpawnAnimation = true;
  bool IsInitializingProjectilePool = true;
  List<CharacterEquipmentData> Equipments;
};

}  // namespace Tessarin
