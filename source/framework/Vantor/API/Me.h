#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Configuration.h"
#include "framework/Vantor/API/Models/Friends.h"
#include "framework/Vantor/API/Models/Receipts.h"

namespace Aldoran::Vantor::API::Me {

struct Logout {
  static constexpr Endpoint endpoint{Post, "/me/logout"};
};

struct Me {
  static constexpr Endpoint endpoint{Get, "/me"};
  using Success = Models::Me;
};

struct Mytime {
  static constexpr Endpoint endpoint{Get, "/me/time"};
  using Success = Models::Time;
  struct Query {
    std::optional<bool> formatted;
  } query;
};

struct Location {
  static constexpr Endpoint endpoint{Get, "/me/location"};
  using Success = Models::Location;
};

struct Heartbeat {
  static constexpr Endpoint endpoint{Post, "/me/heartbeat"};
};

struct Reward {
  static constexpr Endpoint endpoint{Post, "/me/reward"};
};

struct ActivePlayerSubscription {
  static constexpr Endpoint endpoint{Get, "/me/subscription"};
  using Success = List<Models::PlayerSubscription>;
};

struct DmmGetNickname {
  static constexpr Endpoint endpoint{Get, "/me/dmm/profile"};
  using Success = Text;
  struct Query {
    Required<Text> viewerId;
    Required<Text> token;
  } query;
};

struct RichPresence {
  static constexpr Endpoint endpoint{Post, "/me/richPresence"};
  Shared<Models::RichPresenceState> body;
};

}  // namespace Aldoran::Vantor::API::Me
