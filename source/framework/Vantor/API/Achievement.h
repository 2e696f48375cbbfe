/*
 * Describes the requests that read, advance and claim an achievement. Each type is plain data: the
 * endpoint with its method, the type of a successful answer, and the values to send. A field of
 * Path fills the placeholder of the same name, so the two must be renamed together.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Achievements.h"

// One achievement of the player.
namespace Aldoran::Vantor::API::Achievement {

struct IncrementAchievementContribution {
  static constexpr Endpoint endpoint{Put, "/achievement/{achievementId}/contribute"};
  using Success = Models::AchievementState;
  struct Path {
    Required<Text> achievementId;
  } path;
  Shared<Models::ContributeAchievement> body;
};

// The path names no achievement, so the body has to say which ones are meant.
struct IncrementMultipleAchievementContribution {
  static constexpr Endpoint endpoint{Put, "/achievement/contribute/multiple"};
  using Success = Models::MultipleAchievementContributionResponse;
  Shared<Models::ContributeMultipleAchievement> body;
};

struct ClaimAchievement {
  static constexpr Endpoint endpoint{Put, "/achievement/{achievementId}/claim"};
  using Success = Models::AchievementClaim;
  struct Path {
    Required<Text> achievementId;
  } path;
  // Unlike the id, claimType isn't marked as required.
  struct Query {
    Text claimType;
  } query;
};

struct GetAchievement {
  static constexpr Endpoint endpoint{Get, "/achievement/{achievementId}"};
  using Success = Models::AchievementState;
  struct Path {
    Required<Text> achievementId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Achievement
