#pragma once
#include "Game/Combat/CombatTypes.h"

// Relations between the factions in a fight, and the physics layers of their characters.
namespace Tessarin::FactionUtils {

// A faction is its own ally.
Diplomacy GetDiplomacyWith(Faction faction, Faction otherFaction);
bool IsEnemyOf(Faction faction, Faction otherFaction);
bool IsAllyOf(Faction faction, Faction otherFaction);

// These functions append to the list, and return whether they have appended anything.
bool FillFactionsWithDiplomaticStatus(Faction faction, Diplomacy diplomacy, std::vector<Faction>& factions);
bool FillEnemyFactions(Faction faction, std::vector<Faction>& factions);
bool FillAlliedFactions(Faction faction, std::vector<Faction>& factions);

std::uint32_t GetLayerMask(Faction faction);
std::uint32_t GetLayerMask(std::span<const Faction> factions);

}  // namespace Tessarin::FactionUtils
