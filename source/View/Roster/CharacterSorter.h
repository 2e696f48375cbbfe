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

// A character of the content, and the player's own one if he has it.
struct RosterEntry {
  const DataModels::Character* Definition = nullptr;
  std::optional<CharacterSplinteredState> State;
  bool IsBarred = false;  // He can't be chosen here.
};

// The order in which rosters and selection lists show characters.
namespace CharacterSorter {

// His own first, the strongest ones at the front; then by rarity, and by name. Without the player's data the list stays
// as it is.
void SortCharacters(std::vector<RosterEntry>& characters, CharacterType characterType,
                    const ILocalizationProvider& localization, const GameContent& gameContent,
                    const UserDataController* userDataController,
                    FactionTag missionFactionTag = FactionTag::None);
// The same, but of the creatures that he doesn't own, those come first for which he has collected most.
void SortCompanions(std::vector<RosterEntry>& characters, const ILocalizationProvider& localization,
                    const GameContent& gameContent, const UserDataController& userDataController,
                    FactionTag missionFactionTag = FactionTag::None);

}  // namespace CharacterSorter
}  // namespace Tessarin
