#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Friends.h"

namespace Aldoran::Vantor::API::Friends {

struct FriendsRichPresence {
  static constexpr Endpoint endpoint{Get, "/friends/richPresence/{playerId}"};
  using Success = List<Models::RichPresenceResponse>;
  struct Path {
    Required<Text> playerId;
  } path;
};

struct FriendRichPresence {
  static constexpr Endpoint endpoint{Get, "/friends/{friendPlayerId}/richPresence"};
  using Success = Models::RichPresenceResponse;
  struct Path {
    Required<Text> friendPlayerId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Friends
