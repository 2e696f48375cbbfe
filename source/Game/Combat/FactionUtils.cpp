/*
 * Looks up how two factions stand to each other in one constant table, and turns factions into
 * physics layer masks. The comparisons and the list-filling functions all end in the same lookup,
 * so a relation is changed only in the table.
 */
#include "Game/Combat/FactionUtils.h"

#include "Utilities/Scene/Layers.h"

namespace Tessarin::FactionUtils {
namespace {

constexpr auto kFactionCount = static_cast<std::size_t>(Faction::Count);
using DiplomacyRow = std::array<Diplomacy, kFactionCount>;

constexpr DiplomacyRow kPlayerDiplomacy{Diplomacy::Ally, Diplomacy::Enemy};
constexpr DiplomacyRow kMobDiplomacy{Diplomacy::Enemy, Diplomacy::Ally};
// Rows and columns are found by the numeric value of Faction, so both must follow its order. The
// size comes from the rows listed here, not from kFactionCount, so a new faction needs its own
// row.
constexpr std::array kFactionsDiplomacy{kPlayerDiplomacy, kMobDiplomacy};

}  // namespace

Diplomacy GetDiplomacyWith(Faction faction, Faction otherFaction) {
  // at() throws for a value outside the table, such as Faction::Count, instead of reading past its
  // end.
  return kFactionsDiplomacy.at(static_cast<std::size_t>(faction)).at(static_cast<std::size_t>(otherFaction));
}

bool IsEnemyOf(Faction faction, Faction otherFaction) {
  return GetDiplomacyWith(faction, otherFaction) == Diplomacy::Enemy;
}

bool IsAllyOf(Faction faction, Faction otherFaction) {
  return GetDiplomacyWith(faction, otherFaction) == Diplomacy::Ally;
}

bool FillFactionsWithDiplomaticStatus(Faction faction, Diplomacy diplomacy, std::vector<Faction>& factions) {
  const std::size_t sizeBefore = factions.size();
  for (std::size_t index = 0; index < kFactionCount; ++index) {
    const auto other = static_cast<Faction>(index);
    if (GetDiplomacyWith(faction, other) == diplomacy) factions.push_back(other);
  }
  // The caller's list may already hold entries, so its growth is tested and not whether it is
  // empty.
  return factions.size() > sizeBefore;
}

bool FillEnemyFactions(Faction faction, std::vector<Faction>& factions) {
  return FillFactionsWithDiplomaticStatus(faction, Diplomacy::Enemy, factions);
}

bool FillAlliedFactions(Faction faction, std::vector<Faction>& factions) {
  return FillFactionsWithDiplomaticStatus(faction, Diplomacy::Ally, factions);
}

std::uint32_t GetLayerMask(Faction faction) {
  switch (faction) {
    case Faction::Player: return ShiftedLayerIds::PlayerCharacters;
    case Faction::Mob: return ShiftedLayerIds::Mob;
    default: return ShiftedLayerIds::Nothing;
  }
}

std::uint32_t GetLayerMask(std::span<const Faction> factions) {
  std::uint32_t mask = ShiftedLayerIds::Nothing;
  for (const Faction faction : factions) mask |= GetLayerMask(faction);
  return mask;
}

}  // namespace Tessarin::FactionUtils
