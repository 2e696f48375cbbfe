#pragma once
#include "Data/Rules/IPlayerState.h"

// Checks the requirements of the content. GameData/Requirements.h lists their types.
//
//   Text reason;
//   if (!RequirementsUtils::Evaluate(mission.requirements, userData, content, &reason)) Show(reason);
//
// In a list, "AND" binds tighter than "OR", and an entry with any other operator is ignored. An empty list is
// met. The failure key is the requirementFailedLocKey of the last check that has failed. It is empty when the
// player meets the requirements; for a character who meets a later "OR", it stays set.
//
// These are errors in the content and throw: a value that is missing or no number, an unknown rarity, and an
// owned character without a definition.
namespace Tessarin {
class UserDataController;
}

namespace Tessarin::RequirementsUtils {

// Checks the player as a whole. A requirement on characters is met when the named character meets it; without
// a name, when any character does.
bool Evaluate(const Requirement& requirement, const IPlayerState& player, const GameContent& gameContent,
              Text* failureKey = nullptr);
bool Evaluate(const List<Requirement>& requirements, const IPlayerState& player,
              const GameContent& gameContent, Text* failureKey = nullptr);

// Checks one owned character. Requirements on the player as a whole fail here.
bool Evaluate(const Requirement& requirement, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);
bool Evaluate(const List<Requirement>& requirements, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);

// Checks the character in a slot of the squad. An empty slot (null) passes only when nothing is required.
bool Evaluate(const SlotRequirement& slotRequirement, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);
bool Evaluate(const List<SlotRequirement>& slotRequirements, const CharacterSplinteredState* character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);

// For screens that mark each line: it checks all requirements and appends their results. It combines them
// strictly from left to right, so its own result can differ from Evaluate() for a list with both operators.
bool DeepEvaluate(const List<Requirement>& requirements, const CharacterSplinteredState& character,
                  const GameContent& gameContent, const IPlayerState& player, Text& failureKey,
                  List<bool>& results);

// Returns the faction against which the companions must have a bonus, or None. `missionFaction` is the one in the
// mission's tags.
FactionTag GetRequiredCompanionFaction(const Mission& mission, FactionTag missionFaction);

// Whether the world map has a tab for the group.
bool ShouldShowTab(const ChapterGroup& chapterGroup, const IPlayerState& player,
                   const GameContent& gameContent);

// Returns the chapter's last mission that can be played now. Null when there is none, and for a null chapter.
const Mission* TryGetLastAvailableMission(const Chapter* chapter, const UserDataController& userData,
                                          const GameContent& gameContent);

}  // namespace Tessarin::RequirementsUtils
