#pragma once
#include <cstdlib>
#include <string_view>

#include "player/Skill.h"

namespace Tessarin {

// Returns the skill of a beginner, an average or a skilled player.
inline player::Skill findSkill(std::string_view who, const player::Skill& usual = {}) {
  if (who == "beginner") return player::beginner;
  if (who == "average") return player::averagePlayer;
  return who == "skilled" ? player::skilledPlayer : usual;
}

// Returns the player's skill: WHO=beginner, average or skilled.
inline player::Skill readSkill(const player::Skill& usual) {
  const char* who = std::getenv("WHO");
  return findSkill(who ? who : "", usual);
}

}  // namespace Tessarin
