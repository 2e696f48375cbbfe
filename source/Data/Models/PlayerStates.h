#pragma once

namespace Tessarin {

// The player's progress in the tutorial. The game reads and writes it as a whole.
struct FTUEPlayerState {
  static constexpr const char* kPlayerStateName = "FTUE";
  struct Data {
    bool isCompleted = false;
    List<Text> sequenceIds;  // The completed sequences.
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
