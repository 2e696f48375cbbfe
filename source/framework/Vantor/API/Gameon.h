#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Tournaments.h"

// Tournaments. An outside service runs them, and the backend passes the requests on.
namespace Aldoran::Vantor::API::Gameon {

struct GameOnPlayerRegisterStandard {
  static constexpr Endpoint endpoint{Post, "/gameon/register"};
  using Success = Models::GameOnValidResponse;
  Shared<Models::GameOnSecurityLevel> body;
};

struct GameonAuthenticatePlayer {
  static constexpr Endpoint endpoint{Post, "/gameon/auth/player"};
  using Success = Models::GameOnValidResponse;
  Shared<Models::GameOnAuthPlayerBody> body;
};

struct GameOnIsPlayerLinked {
  static constexpr Endpoint endpoint{Get, "/gameon/link/check/me"};
  using Success = Models::GameOnValidResponse;
};

struct GameOnLinkStreamingPlatform {
  static constexpr Endpoint endpoint{Post, "/gameon/link/streaming-platform"};
  using Success = Models::GameOnValidResponse;
  Shared<Models::GameOnValidateAccessCode> body;
};

struct GameOnGetTournaments {
  static constexpr Endpoint endpoint{Get, "/gameon/tournaments"};
  using Success = Models::GameOnTournamentListResponse;
  struct Query {
    Text filterBy;
    std::optional<std::int32_t> limit;
    Text period;
    Text playerAttributes;
    Text participantType;
  } query;
};

struct GameOnGetPlayerTournaments {
  static constexpr Endpoint endpoint{Get, "/gameon/player-tournaments"};
  using Success = Models::GameOnPlayerTournamentListResponse;
  struct Query {
    Text filterBy;
    std::optional<std::int32_t> limit;
    Text period;
    Text queryBy;
    Text streamingPlatform;
  } query;
};

struct GameOnGetMatches {
  static constexpr Endpoint endpoint{Get, "/gameon/matches"};
  using Success = Models::GameOnGetMatchListResponse;
  struct Query {
    Text filterBy;
    std::optional<std::int32_t> limit;
    Text matchType;
    Text period;
    Text playerAttributes;
  } query;
};

struct GameOnEnterMatch {
  static constexpr Endpoint endpoint{Post, "/gameon/matches/{matchId}/enter"};
  using Success = Models::GameOnEnterMatchResponse;
  struct Path {
    Required<Text> matchId;
  } path;
  Shared<Models::GameOnEnterMatchRequest> body;
};

struct GameOnEnterPlayerTournament {
  static constexpr Endpoint endpoint{Post, "/gameon/player-tournaments/{tournamentId}/enter"};
  using Success = Models::GameOnEnterPlayerTournamentResponse;
  struct Path {
    Required<Text> tournamentId;
  } path;
  Shared<Models::GameOnEnterPlayerTournamentBody> body;
};

struct GameOnGetMatchDetails {
  static constexpr Endpoint endpoint{Get, "/gameon/matches/{matchId}"};
  using Success = Models::GameOnGetMatchDetailsResponse;
  struct Path {
    Required<Text> matchId;
  } path;
  struct Query {
    Text playerAttributes;
  } query;
};

struct GameOnAddAttempts {
  static constexpr Endpoint endpoint{Post, "/gameon/matches/{matchId}/attempts"};
  using Success = Models::GameOnAddAttemptsResponse;
  struct Path {
    Required<Text> matchId;
  } path;
  Shared<Models::GameOnAddAttemptsRequest> body;
};

}  // namespace Aldoran::Vantor::API::Gameon
