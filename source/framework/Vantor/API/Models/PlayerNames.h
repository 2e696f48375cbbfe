#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// The players whose names match a search.
struct PlayerNameSearchResponse {
  List<PlayerNameResponse> results;
  std::optional<std::int64_t> total;
  Text userId;
  Text playerName;
};

// A player's display name across platforms.
struct PlayerNameCrossplatformResponse {
  Text userId;
  Text playerName;
  Json providerPlayerNames;
  bool sameNetwork = false;
};

// The players whose names match a search across platforms.
struct PlayerNameCrossplatformSearchResponse {
  List<PlayerNameCrossplatformResponse> results;
  std::optional<std::int64_t> total;
  Text userId;
  Text playerName;
};

}  // namespace Aldoran::Vantor::API::Models
