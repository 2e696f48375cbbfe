#pragma once

namespace Tessarin {

// How much of the tutorial the player has done: a player state that the game reads and writes as a whole.
struct FTUEPlayerState {
  static constexpr const char* kPlayerStateName = "FTUE";
  struct Data {
    bool isCompleted = false;
    List<Text> sequenceIds;  // The sequences that are done.
  };

  Text playerId;
  Text stateName;
  std::optional<std::int64_t> version;
  std::optional<std::int64_t> creationDate;
  Data stateData;
};

// The player's advertising identifiers: the data of a splintered state.
struct ThirdPartyIdsData {
  Text idfa = "undefined";
  Text gaid = "undefined";
  Text appsflyer_id = "undefined";

  friend bool operator==(const ThirdPartyIdsData&, const ThirdPartyIdsData&) = default;
};

}  // namespace Tessarin
