#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Rewards.h"

namespace Aldoran::Vantor::API::Rewards {

struct ClaimRetentionReward {
  static constexpr Endpoint endpoint{Post, "/rewards/retention/{calendarId}/claim"};
  using Success = Models::RetentionReward;
  struct Path {
    Required<Text> calendarId;
  } path;
};

struct GetCurrentlyActiveCalendars {
  static constexpr Endpoint endpoint{Get, "/rewards/retention/activeCalendars"};
  using Success = Models::ActiveRetentionRewardCalendarsResponse;
};

struct GetUserCalendarState {
  static constexpr Endpoint endpoint{Get, "/rewards/retention/{calendarId}/currentState"};
  using Success = Models::RetentionRewardCalendarStateResponse;
  struct Path {
    Required<Text> calendarId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Rewards
