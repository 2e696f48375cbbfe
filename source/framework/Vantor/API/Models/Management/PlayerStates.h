#pragma once

namespace Aldoran::Vantor::API::Models {

// The access rights of one named player state.
struct ManagementState {
  Text format;
  bool othersWrite = false;
  bool userRead = false;
  bool userWrite = false;
  bool othersRead = false;
  Text stateName;
};

// The format of one named state.
struct StatePermission {
  Text stateName;
  Text format;
};

struct PlayerSnapshotListingItem {
  Text snapshotId;
  Text lastModified;
};

struct GetSnapshotListResponseBody {
  List<PlayerSnapshotListingItem> snapshots;
  Text nextMarker;
};

// The description of a player snapshot.
struct SnapshotMetadata {
  Text playerId;
  Text description;
  Text creationDate;
  Json providers;
  Text env;
};

struct GetSnapshotResponseBody {
  Json snapshot;
  Shared<SnapshotMetadata> meta;
};

// Exports a player's data as a snapshot.
struct PlayerSnapshotExportBody {
  Text playerId;
  Text fileName;
  Text description;
  Text env;
  std::optional<bool> backup;
};

// Imports a snapshot into a player, or compares them.
struct PlayerSnapshotImportBody {
  Text playerId;
  Text snapshotId;
  std::optional<bool> skipValidation;
  Text variant;
  std::optional<bool> skipBackup;
  Text env;
};

// Compares two snapshots.
struct PlayerSnapshotDiffTwoBody {
  Text firstSnapshotId;
  Text secondSnapshotId;
};

struct PlayerSnapshotDeleteBody {
  List<Text> snapshotIds;
};

struct PlayerSnapshotUploadBody {
  Json data;
  Text snapshotId;
};

}  // namespace Aldoran::Vantor::API::Models
