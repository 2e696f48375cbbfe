#pragma once

namespace Aldoran::Vantor::API::Models {

// Uploads a whole named state of the player.
struct UploadPlayerStateBody {
  std::int64_t prevVersion = 0;  // The version that this one replaces.
  Text stateName;
  Json stateData;
};

// A stored state without its data.
struct PlayerStateMetaData {
  Text playerId;
  Text stateName;
  std::int64_t version = 0;
  std::int64_t creationDate = 0;
};

// One state to upload.
struct PlayerStateData {
  float prevVersion = 0;  // The version that this one replaces.
  Text stateName;
  Json stateData;
};

// Uploads several states at once.
struct PlayerStateBatchRequest {
  List<PlayerStateData> states;
};

struct PlayerStateBatchResponse {
  List<PlayerStateMetaData> states;
};

// One JSON Patch operation (RFC 6902).
struct JsonPatch {
  Text op;     // "add", "remove", "replace", "move", "copy" or "test".
  Text path;   // A JSON Pointer.
  Json value;  // Only add, replace and test have one.
  Text from;   // A JSON Pointer, of move and copy.
};

// Changes a named state with JSON Patch operations.
struct UploadPlayerStatePatchBody {
  std::int64_t prevVersion = 0;  // The version that the patch applies to.
  Text stateName;
  List<JsonPatch> stateData;
};

// A stored state with its data.
struct PlayerState {
  Text playerId;
  Text stateName;
  std::optional<std::int64_t> version;
  std::optional<std::int64_t> creationDate;
  Json stateData;
};

// A named state of a player in the older form.
struct State {
  Text playerId;
  Text stateName;
  std::int32_t version = 0;
  Json data;
  std::optional<std::int32_t> schemaVersion;
};

// A player with the states asked for.
struct Player {
  Text id;
  std::int64_t creationDate = 0;
  List<State> states;
};

// A player with the states asked for, seen from another platform.
struct PlayerCrossplatform {
  Text id;
  bool sameNetwork = false;
  std::int64_t creationDate = 0;
  List<State> states;
};

// Uploads binary state data as text.
struct AddPlayerStateBinaryBody {
  Text data;
};

// Several states in the older form.
struct PlayerStatesBatchBody {
  List<State> states;
};

}  // namespace Aldoran::Vantor::API::Models
