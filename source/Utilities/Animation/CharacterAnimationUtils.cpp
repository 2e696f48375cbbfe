/*
 * Finds the name of a state by hashing the known names in turn until one gives the id, since a
 * hash can't be turned back.
 */
#include "Utilities/Animation/CharacterAnimationUtils.h"

namespace Tessarin::CharacterAnimationUtils {

std::optional<std::string_view> State::TryGetName(Id stateId) {
  // A state that is added to the header has to be added here too, or its id gives nullopt.
  for (const std::string_view name : {"Ability", "IdleBreak", "Interact", "KnockedOut", "KneeDown", "Move",
                                      "Revive", "Interrupted", "Spawn", "OptionalAction", "Damaged"})
    if (nameHash(name) == stateId) return name;
  return std::nullopt;
}

}  // namespace Tessarin::CharacterAnimationUtils
