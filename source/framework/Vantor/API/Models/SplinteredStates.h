#pragma once

namespace Aldoran::Vantor::API::Models {

// One object of a split player state: a named state of the player held as separately versioned objects, each
// in a segment.
struct SplinteredState {
  Text userId;
  Text stateName;
  Text segment;
  Text objectId;
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
  Json data;
};

// Writes one object of a split state.
struct UpsertSplinteredState {
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
  Json data;
};

// The object written, without its data.
struct UpsertSplinteredStateResponse {
  Text userId;
  Text stateName;
  Text segment;
  Text objectId;
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
};

// One object of a page.
struct SplinteredStateBatchList {
  Text objectId;
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
  Json data;
};

// One page of objects of a split state.
struct SplinteredStateBatch {
  Text userId;
  Text stateName;
  Text segment;
  List<SplinteredStateBatchList> list;
  Text nextPage;
};

// One object to write.
struct UpsertBatchSplinteredStateList {
  Text stateName;
  Text segment;
  Text objectId;
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
  Json data;
};

// Writes several objects at once.
struct UpsertBatchSplinteredState {
  List<UpsertBatchSplinteredStateList> states;
};

// One object written, without its data.
struct UpsertBatchSplinteredStateResponseList {
  Text stateName;
  Text segment;
  Text objectId;
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
};

// The objects written.
struct UpsertBatchSplinteredStateResponse {
  Text userId;
  List<UpsertBatchSplinteredStateResponseList> list;
};

// Deletes one object of a split state.
struct DeleteSplinteredState {
  std::int64_t version = 0;
};

// The object deleted.
struct DeleteSplinteredStateResponse {
  Text userId;
  Text stateName;
  Text segment;
  Text objectId;
  std::int64_t version = 0;
};

// One object to delete.
struct DeleteBatchSplinteredStateList {
  Text stateName;
  Text segment;
  Text objectId;
  std::int64_t version = 0;
};

// Deletes several objects at once.
struct DeleteBatchSplinteredState {
  List<DeleteBatchSplinteredStateList> states;
};

// One object deleted.
struct DeleteBatchSplinteredStateResponseList {
  Text stateName;
  Text segment;
  Text objectId;
  std::int64_t version = 0;
};

// The objects deleted.
struct DeleteBatchSplinteredStateResponse {
  Text userId;
  List<DeleteBatchSplinteredStateResponseList> list;
};

}  // namespace Aldoran::Vantor::API::Models
