#pragma once
#include "Data/Rules/Formulas.h"
#include "Data/Rules/IPlayerState.h"
#include "GameData/Characters.h"
#include "framework/Names.h"

namespace Tessarin {

// Whose abilities are described, and at which levels.
struct AbilityDisplayContext {
  const ILocalizationProvider& Localization;
  const IPlayerState& Player;
  const GameContent& Content;
  // Null for the player's own abilities, such as a mastery's.
  const DataModels::Character* Character = nullptr;
  std::string_view MasteryId;               // Scales the values when no owned character does.
  const FormulaOffsets* Offsets = nullptr;  // Raise the levels, for a preview.
  // The highest levels there are: a value beyond them isn't shown. A scaling value that isn't listed ends at 0.
  const FormulaOffsets* MaxProgressionValues = nullptr;
};

}  // namespace Tessarin

// The texts that describe abilities, with the numbers of the content's effects and conditions in their places. A number
// whose source has a text of its own is shown together with what the next level adds.
namespace Tessarin::RosterUtils {

// Replaces the list's content with one text for each display.
void UpdateAbilityDisplayLocalizations(const List<AbilityDisplay>& abilityDisplays,
                                       const AbilityDisplayContext& context,
                                       std::vector<std::string>& localizedDisplays);
std::string GetAbilityDisplayLocalization(const AbilityDisplay& abilityDisplay,
                                          const AbilityDisplayContext& context);
// What one source puts into its place; empty when the content lacks what it names.
std::string GetSingleDisplayLocalization(const DisplaySource& source, const AbilityDisplay& abilityDisplay,
                                         const AbilityDisplayContext& context);

}  // namespace Tessarin::RosterUtils
