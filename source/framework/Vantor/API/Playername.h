#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/PlayerNames.h"

namespace Aldoran::Vantor::API::Playername {

struct RegisterPlayerName {
  static constexpr Endpoint endpoint{Post, "/playername/{playerName}"};
  using Success = Models::PlayerNameResponse;
  struct Path {
    Required<Text> playerName;
  } path;
};

struct RegisterProviderPlayerName {
  static constexpr Endpoint endpoint{Post, "/playername/{provider}/{playerName}"};
  using Success = Models::PlayerNameResponse;
  struct Path {
    Required<Text> provider;
    Required<Text> playerName;
  } path;
};

struct GetPlayerName {
  static constexpr Endpoint endpoint{Get, "/playername"};
  using Success = Models::PlayerNameResponse;
};

struct SearchPlayerName {
  static constexpr Endpoint endpoint{Get, "/playername/search"};
  using Success = Models::PlayerNameSearchResponse;
  struct Query {
    Required<Text> playerName;
  } query;
};

struct SearchPlayerNameCrossplatform {
  static constexpr Endpoint endpoint{Get, "/playername/search/crossplatform"};
  using Success = Models::PlayerNameCrossplatformSearchResponse;
  struct Query {
    Required<Text> playerName;
    Required<Text> platform;
    Text provider;
  } query;
};

struct SearchPlayerNameCrossplatformV2 {
  static constexpr Endpoint endpoint{Get, "/playername/search/crossplatformv2"};
  using Success = Models::PlayerNameCrossplatformSearchResponse;
  struct Query {
    Required<Text> playerName;
  } query;
};

struct SearchProviderPlayerName {
  static constexpr Endpoint endpoint{Get, "/playername/{provider}/search"};
  using Success = Models::PlayerNameSearchResponse;
  struct Path {
    Required<Text> provider;
  } path;
  struct Query {
    Required<Text> playerName;
  } query;
};

struct GetPlayerNameByUserId {
  static constexpr Endpoint endpoint{Get, "/playername/byId/{userId}"};
  using Success = Models::PlayerNameResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

struct GetAPlayerNameCrossplatform {
  static constexpr Endpoint endpoint{Get, "/playername/byId/{userId}/crossplatform"};
  using Success = Models::PlayerNameCrossplatformResponse;
  struct Path {
    Required<Text> userId;
  } path;
  struct Query {
    Required<Text> platform;
    Text provider;
  } query;
};

}  // namespace Aldoran::Vantor::API::Playername
