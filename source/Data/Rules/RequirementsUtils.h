#pragma once
#include "Data/Rules/IPlayerState.h"

// Whether the requirements of the content are met; GameData/Requirements.h lists their types.
//
//   Text reason;
//   if (!RequirementsUtils::Evaluate(mission.requirements, userData, content, &reason)) Show(reason);
//
// In a list "AND" binds tighter than "OR", and an entry with any other operator is skipped. An empty list passes.
// The failure key is the requirementFailedLocKey of the last test that failed. It is empty when the player passes,
// but a character who passes by a later "OR" keeps it.
//
// A value that is missing or no number, an unknown rarity and an owned character without a definition are faults
// of the content: they throw.
namespace Tessarin {
class UserDataController;
}

namespace Tessarin::RequirementsUtils {

// The player as a whole. A requirement on characters passes when the one that it names does, or any without a name.
bool Evaluate(const Requirement& requirement, const IPlayerState& player, const GameContent& gameContent,
              Text* failureKey = nullptr);
bool Evaluate(const List<Requirement>& requirements, const IPlayerState& player,
              const GameContent& gameContent, Text* failureKey = nullptr);

// One owned character. Requirements on the player as a whole fail here.
bool Evaluate(const Requirement& requirement, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);
bool Evaluate(const List<Requirement>& requirements, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);

// The character in a slot of the squad. An empty slot (null) passes only when nothing is required.
bool Evaluate(const SlotRequirement& slotRequirement, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);
bool Evaluate(const List<SlotRequirement>& slotRequirements, const CharacterSplinteredState* character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey = nullptr);

// For screens that mark every line: it tests all requirements and appends their results. It folds them strictly from
// left to right, so it can disagree with Evaluate() about a list that has both operators.
bool DeepEvaluate(const List<Requirement>& requirements, const CharacterSplinteredState& character,
                  const GameContent& gameContent, const IPlayerState& player, Text& failureKey,
                  List<bool>& results);

// Whether the world map has a tab for the group.
bool ShouldShowTab(const ChapterGroup& chapterGroup, const IPlayerState& player,
                   const GameContent& gameContent);

// The chapter's last mission that can be played now; null when there is none, or no chapter.
const Mission* TryGetLastAvailableMission(const Chapter* chapter, const UserDataController& userData,
                                          const GameContent& gameContent);

}  // namespace Tessarin::RequirementsUtils
