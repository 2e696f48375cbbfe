#pragma once
#include "Data/Combat/CharacterType.h"
#include "Data/Models/SplinteredStates.h"
#include "GameData/FactionTag.h"
#include "framework/Names.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

class UserDataController;

// A character of the content, with the player's own state if the player has it.
struct RosterEntry {
  const DataModels::Character* Definition = nullptr;
  std::optional<CharacterSplinteredState> State;
  bool IsBarred = false;  // The character can't be chosen here.
};

// Sorts characters for rosters and selection lists.
namespace CharacterSorter {

// Puts the player's own characters first, by their power, and then the others by rarity and name. Without the
// player's data the list is left unchanged.
void SortCharacters(std::vector<RosterEntry>& characters, CharacterType characterType,
                    const ILocalizationProvider& localization, const GameContent& gameContent,
                    const UserDataController* userDataController,
                    FactionTag missionFactionTag = FactionTag::None);
// The same for creatures, but those that the player doesn't own are sorted by how much of them has been
// collected.
void SortCompanions(std::vector<RosterEntry>& characters, const ILocalizationProvider& localization,
                    const GameContent& gameContent, const UserDataController& userDataController,
                    FactionTag missionFactionTag = FactionTag::None);

}  // namespace CharacterSorter
}  // namespace Tessarin
