/*
 * Sorts roster entries in place, with one comparison for companions and another for the rest. Sort
 * moves each entry into a record that holds its power, rarity, name and collected currency, sorts
 * the records, and moves the entries back into the same vector. The companions' comparison looks
 * at the collected currency first and leaves everything else to the general one.
 */
#include "View/Roster/CharacterSorter.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/MergeSort.h"
#include "engine/text/Collation.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin::CharacterSorter {
namespace {

// The values that decide the order, calculated once for each character.
struct SortableCharacter {
  RosterEntry Entry;
  int Power = 0;
  float Rarity = 0;
  std::string Name;
  // What the player has of the currency that unlocks it. None for one that he owns, and where the content has no price.
  std::optional<int> CollectedPrice;

  bool IsOwned() const { return Entry.State.has_value(); }
};

std::optional<int> GetCollectedPrice(const RosterEntry& entry, const GameContent& content,
                                     const UserDataController& player) {
  if (entry.State || isBlank(entry.Definition->costsArrayId)) return std::nullopt;
  const CostList* price = content.Costs.find(entry.Definition->costsArrayId);
  if (!price || price->costs.empty()) return std::nullopt;
  // Only the first cost in the list counts, so further currencies have no influence on the order.
  // A balance of 0 still differs from none: it is compared with other balances, while none leaves
  // the decision to the general comparison.
  return UserDataUtils::GetForeseenBalance(player.GetWallet(), price->costs.front().id);
}

bool CharacterComesBefore(const SortableCharacter& a, const SortableCharacter& b) {
  if (a.IsOwned() != b.IsOwned()) return a.IsOwned();
  // Power matters only between two owned characters. If both have 500, the next lines decide:
  // rarity 3 comes before rarity 2, and equal rarities are ordered by name.
  if (a.IsOwned() && a.Power != b.Power) return a.Power > b.Power;
  if (a.Rarity != b.Rarity) return a.Rarity > b.Rarity;
  return compareNames(a.Name, b.Name) < 0;
}

// This order contradicts itself when some creatures have a price and others have none: A may come before B
// because more of it was collected, B before C and C before A because of their rarity.
bool CompanionComesBefore(const SortableCharacter& a, const SortableCharacter& b) {
  // An owned creature has no collected price, so a pair that contains one goes to the general
  // comparison, which puts owned before unowned. Of two unowned ones with 30 and 10 collected, the
  // one with 30 comes first whatever their rarities are.
  if (a.CollectedPrice && b.CollectedPrice && a.CollectedPrice != b.CollectedPrice)
    return a.CollectedPrice > b.CollectedPrice;
  return CharacterComesBefore(a, b);
}

void Sort(std::vector<RosterEntry>& characters,
          bool (*comesBefore)(const SortableCharacter&, const SortableCharacter&),
          const ILocalizationProvider& localization, const GameContent& content,
          const UserDataController& player, FactionTag missionFaction) {
  std::vector<SortableCharacter> sorted;
  for (RosterEntry& entry : characters) {
    const Character& definition = *entry.Definition;
    const CharacterSplinteredState* state = entry.State ? &*entry.State : nullptr;
    sorted.push_back({.Power = state ? PowerRatingUtils::GetPowerRating(content, state, &definition, player,
                                                                        nullptr, missionFaction)
                                     : 0,
                      .Rarity = content.PowerParameters.characterRarities.at(definition.rarity).value,
                      .Name = localization.GetText(format("{0}_name", definition.id)),
                      .CollectedPrice = GetCollectedPrice(entry, content, player)});
    // The entry may be moved only now, because state points into it and GetCollectedPrice reads it
    // above.
    sorted.back().Entry = std::move(entry);
  }
  // The standard library's sorts require a consistent order, which CompanionComesBefore can't
  // promise; using one of them here would be undefined behaviour.
  MergeSort(std::span(sorted), comesBefore);
  // The vector still has its old size and holds moved-from entries, so each slot is overwritten
  // and nothing is appended.
  std::ranges::transform(sorted, characters.begin(),
                         [](SortableCharacter& each) { return std::move(each.Entry); });
}

}  // namespace

void SortCharacters(std::vector<RosterEntry>& characters, CharacterType characterType,
                    const ILocalizationProvider& localization, const GameContent& gameContent,
                    const UserDataController* userDataController, FactionTag missionFactionTag) {
  if (!userDataController) return;
  // Companions take the same path as a direct call of SortCompanions, so both ways in give the
  // same order.
  if (characterType == CharacterType::Companion)
    return SortCompanions(characters, localization, gameContent, *userDataController, missionFactionTag);
  Sort(characters, &CharacterComesBefore, localization, gameContent, *userDataController, missionFactionTag);
}

void SortCompanions(std::vector<RosterEntry>& characters, const ILocalizationProvider& localization,
                    const GameContent& gameContent, const UserDataController& userDataController,
                    FactionTag missionFactionTag) {
  Sort(characters, &CompanionComesBefore, localization, gameContent, userDataController, missionFactionTag);
}

}  // namespace Tessarin::CharacterSorter
