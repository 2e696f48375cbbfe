#pragma once
#include "Data/Requests/TessarinRequest.h"
#include "framework/Vantor/API/Players.h"

namespace Tessarin {

// Requests all the player's data.
struct FullDataRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/player/fullData"};
  static constexpr bool onlyReads = true;
};

// Reads one named state of the player. TState is its record, such as FTUEPlayerState. This is an operation of
// the backend itself, so only the caller gets its answer.
template <class TState>
struct GetPlayerStateRequest : Aldoran::Vantor::API::Players::GetFullState {
  using Success = TState;
};

struct GetEventDataRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/events/getEventData/{eventId}"};
  static constexpr bool onlyReads = true;
  struct Path {
    Required<Text> eventId;
  } path;
};

struct GetAdsWatchedRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/ironSource/balances"};
};

struct RegisterPushTokenRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/pushNotification/registerDeviceToken"};
  struct Body {
    Text deviceToken;
  } body;
};

struct GetLeaderboardScoresRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/leaderboard/getScores"};
  struct Query {
    std::optional<bool> isWindow;
    Text leaderboardId;
    std::optional<std::int32_t> limit;
    std::optional<std::int32_t> startRank;
    std::optional<std::int32_t> leagueIndex;
  } query;
};

}  // namespace Tessarin
