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

// Returns what a mastery does for its creatures at the player's level, and how much the next one adds: "More damage: 2%
// (+2%)". With a level, which counts from 0, only what that one does. Empty when the mastery does nothing.
std::string GetFamilyBonusText(const Mastery& mastery, const ILocalizationProvider& localization,
                               const IPlayerState& player, const GameContent& content,
                               std::optional<std::int32_t> onlyLevel = {});

}  // namespace Tessarin::RosterUtils
