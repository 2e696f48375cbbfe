#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Matches.h"

namespace Aldoran::Vantor::API::Match {

struct PostMatch {
  static constexpr Endpoint endpoint{Post, "/match"};
  using Success = Models::MatchData;
  Shared<Models::MatchDataPost> body;
};

struct CreatePrivateMatch {
  static constexpr Endpoint endpoint{Post, "/match/create"};
  using Success = Models::MatchData;
  Shared<Models::PrivateMatchParams> body;
};

struct RegisterMatch {
  static constexpr Endpoint endpoint{Post, "/match/{matchId}/register"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> matchId;
  } path;
  Shared<Models::RegisterMatchBody> body;
};

struct ServeMatch {
  static constexpr Endpoint endpoint{Post, "/match/{category}/serve"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> category;
  } path;
};

struct GetMatch {
  static constexpr Endpoint endpoint{Get, "/match/{matchId}"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> matchId;
  } path;
};

struct PutMatch {
  static constexpr Endpoint endpoint{Put, "/match/{matchId}/{action}"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> matchId;
    Required<Text> action;
  } path;
};

struct RemovePlayer {
  static constexpr Endpoint endpoint{Delete, "/match/{matchId}/user/{userId}"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> matchId;
    Required<Text> userId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Match
