#pragma once

// The names that the content uses for characters.
namespace Tessarin::Constants {

using Name = std::string_view;

// The scaling values of characters and missions. Prices, effects and conditions depend on them.
namespace UnlockType {
inline constexpr Name kLevel = "Level", kRank = "Rank", kMastery = "Mastery", kMissionCount = "MissionCount",
                      kDifficultyCount = "DifficultyCount";
// The levels of a character's equipment, one for each slot.
inline constexpr Name kEquipment1 = "Equipment01Level", kEquipment2 = "Equipment02Level",
                      kEquipment3 = "Equipment03Level", kEquipment4 = "Equipment04Level",
                      kEquipment5 = "Equipment05Level", kEquipment6 = "Equipment06Level",
                      kEquipment7 = "Equipment07Level", kEquipment8 = "Equipment08Level",
                      kEquipment9 = "Equipment09Level", kEquipment10 = "Equipment10Level";
inline constexpr Name kEquipmentByIndex[] = {kEquipment1, kEquipment2, kEquipment3, kEquipment4,
                                             kEquipment5, kEquipment6, kEquipment7, kEquipment8,
                                             kEquipment9, kEquipment10};
}  // namespace UnlockType

namespace CharacterTypes {
inline constexpr Name kHero = "Hero", kCompanion = "Companion", kMob = "Mob", kBoss = "Boss";
}

namespace MaxCompanionCount {
inline constexpr int kDefault = 3;
}

// Names that are derived from the actor of a line in a dialogue.
namespace Dialogs {
inline constexpr Name kCharacterAtlasTemplate = "{0}_Atlas", kAtlasSpriteTemplate = "{0}_{1}",
                      kActorNameTemplate = "{0}_name", kActorTitleTemplate = "{0}_title";
}

}  // namespace Tessarin::Constants
