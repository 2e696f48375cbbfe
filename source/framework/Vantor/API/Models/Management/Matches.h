#pragma once

namespace Aldoran::Vantor::API::Models {

// A matchmaking queue and its state.
struct ManagementActiveQueue {
  Text queueName;
  float lastEntry = 0;
  float lastLock = 0;
  float sizeA = 0;
  float sizeB = 0;
};

struct ManagementMatchPutData {
  Text category;
  std::optional<std::int64_t> rank;
  std::optional<bool> excludeFriends;
  std::optional<bool> excludeClanMembers;
  Text status;
  List<Text> players;
  Json customData;
};

}  // namespace Aldoran::Vantor::API::Models
