#pragma once
#include "Data/Rules/Formulas.h"
#include "Data/Rules/IPlayerState.h"
#include "GameData/Characters.h"
#include "framework/Names.h"

namespace Tessarin {

// The character whose abilities are described, and the levels for that.
struct AbilityDisplayContext {
  const ILocalizationProvider& Localization;
  const IPlayerState& Player;
  const GameContent& Content;
  // Null for abilities of the player himself, such as those of a mastery.
  const DataModels::Character* Character = nullptr;
  std::string_view MasteryId;  // The mastery by which the values grow when there is no owned character.
  const FormulaOffsets* Offsets = nullptr;  // Increase the levels, for a preview.
  // The highest levels. Values beyond them aren't shown. A scaling value that isn't listed has the limit 0.
  const FormulaOffsets* MaxProgressionValues = nullptr;
};

}  // namespace Tessarin

// The texts that describe abilities, with numbers from the content's effects and conditions. A number whose
// source has a text of its own is shown together with the increase of the next level.
namespace Tessarin::RosterUtils {

// Replaces the content of the list with one text for each display.
void UpdateAbilityDisplayLocalizations(const List<AbilityDisplay>& abilityDisplays,
                                       const AbilityDisplayContext& context,
                                       std::vector<std::string>& localizedDisplays);
std::string GetAbilityDisplayLocalization(const AbilityDisplay& abilityDisplay,
                                          const AbilityDisplayContext& context);
// Returns the text for one source; empty when the content lacks the effect or condition that it names.
std::string GetSingleDisplayLocalization(const DisplaySource& source, const AbilityDisplay& abilityDisplay,
                                         const AbilityDisplayContext& context);

}  // namespace Tessarin::RosterUtils
