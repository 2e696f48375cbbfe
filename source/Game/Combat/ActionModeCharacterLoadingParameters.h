#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Game/Combat/CombatTypes.h"

namespace Tessarin {

// The character to load, with its level and other progress.
struct ActionModeCharacterLoadingParameters {
  Text CharacterId;
  Text WeaponId;
  Tessarin::Faction Faction = Tessarin::Faction::Player;
  std::int32_t Level = 0, Rank = 0, Power = 0;
  std::optional<std::int32_t> CurrentHealth;  // Nullopt means full health.
  bool IsPlayingSpawnAnimation = true;
  bool IsInitializingProjectilePool = true;
  List<CharacterEquipmentData> Equipments;
};

}  // namespace Tessarin
