#pragma once

namespace Aldoran::Vantor::API::Models {

// The player's latency to one region.
struct QueueParamsRegionLatency {
  Text regionName;
  std::int64_t latency = 0;
};

// Asks the backend to find or create a match.
struct MatchDataPost {
  Text category;
  std::int64_t rank = 0;
  std::optional<bool> useGeolocation;
  Text matchCreation;
  std::optional<bool> excludeFriends;
  std::optional<bool> excludeClanMembers;
  Json customData;
  List<Text> additionalUserIds;
  List<QueueParamsRegionLatency> latencies;
};

struct MatchData {
  Text matchId;
  Text category;
  Text rank;
  std::int64_t creationDateTime = 0;
  std::optional<bool> excludeFriends;
  std::optional<bool> excludeClanMembers;
  Text status;
  Text reason;
  Text creator;
  List<Text> players;
  List<Text> sideA;
  List<Text> sideB;
  Json customData;
  Json props;
  std::optional<std::int64_t> schema;
};

// Creates a private match.
struct PrivateMatchParams {
  Text category;
  Text region;
  List<Text> playersA;
  List<Text> playersB;
  Json props;
  Text platform;
  List<QueueParamsRegionLatency> latencies;
  Text serverProvider;
};

struct RegisterMatchBody {
  Json customData;
};

// Joins the matchmaking queue.
struct QueueParams {
  Text category;
  std::int64_t rank = 0;
  Text side;
  Text platform;
  List<QueueParamsRegionLatency> latencies;
  List<Text> additionalUserIds;
  std::optional<bool> checkOnly;
  Text gameMode;
  Text region;
  std::optional<std::int64_t> countA;
  std::optional<std::int64_t> countB;
  Text serverProvider;
  Json props;
};

// The player's position in the queue.
struct QueueData {
  std::int32_t position = 0;
  std::int32_t ETA = 0;  // Estimated waiting time.
  bool stable = false;
  std::int32_t sizeA = 0;
  std::int32_t sizeB = 0;
};

// The player's state in the matchmaking queue.
struct QueueStatusData {
  Text status;
  Shared<QueueData> queueData;
  Shared<MatchData> matchData;
};

// The state of one side of the queue.
struct QueueInfoSideData {
  std::int32_t size = 0;
  std::int32_t ETA = 0;  // Estimated waiting time.
  bool stable = false;
};

// The state of the two sides of the queue.
struct QueueInfoData {
  Shared<QueueInfoSideData> A;
  Shared<QueueInfoSideData> B;
  std::optional<std::int32_t> sizeA;
  std::optional<std::int32_t> sizeB;
};

}  // namespace Aldoran::Vantor::API::Models
