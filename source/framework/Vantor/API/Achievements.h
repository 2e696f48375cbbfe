#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Achievements.h"

// All achievements of the player.
namespace Aldoran::Vantor::API::Achievements {

struct GetAchievements {
  static constexpr Endpoint endpoint{Get, "/achievements"};
  using Success = Models::AchievementsStateList;
};

}  // namespace Aldoran::Vantor::API::Achievements
