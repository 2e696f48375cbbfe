#pragma once
#include <cstdlib>
#include <string_view>

#include "player/Skill.h"

namespace Tessarin {

// Returns the player's skill: WHO=beginner, average or skilled.
inline player::Skill readSkill(const player::Skill& usual) {
  const char* text = std::getenv("WHO");
  const std::string_view who = text ? text : "";
  if (who == "beginner") return player::beginner;
  if (who == "average") return player::averagePlayer;
  return who == "skilled" ? player::skilledPlayer : usual;
}

}  // namespace Tessarin
