#pragma once

namespace Aldoran::Vantor::API::Models {

// One version of a content document type.
struct GameContentIdentifier {
  Text type;
  Text version;
  Text description;
  Text status;
  std::optional<std::int64_t> createdAt;
  Text baseline;
};

// The key setting of a content version: the key and whether it is enabled.
struct SecretKeyConfig {
  Text key;
  std::optional<bool> enabled;
};

// Creates a content version.
struct GameContentCreateNewRequest {
  Text version;
  Text status;
  Text description;
  Text baseline;
  Shared<GameContentIdentifier> source;
  Shared<SecretKeyConfig> secretKey;
};

// The metadata of a content version.
struct GameContentMeta {
  Text description;
  Text status;
  std::optional<std::int64_t> createdAt;
  Text baseline;
};

// Who holds the edit lock of a content file, and until when.
struct GameContentLockStatus {
  Text userId;
  std::optional<std::int64_t> expirationDate;
};

// The metadata of a content version with its edit lock.
struct GameContentFetchMetaResponse {
  Shared<GameContentMeta> content;
  Shared<GameContentLockStatus> lock;
};

// One content version with its metadata and files.
struct GameContentDetailResponse {
  Text type;
  Text version;
  Shared<GameContentFetchMetaResponse> meta;
  List<Text> files;
};

// The metadata that may be changed.
struct GameContentEditableMeta {
  Text description;
  Text status;
  Text version;
  Shared<SecretKeyConfig> secretKey;
};

// Changes the metadata of a content version.
struct GameContentUpdateMetaRequest {
  Shared<GameContentEditableMeta> content;
  std::optional<bool> keepLock;
};

// One content file with its edit lock.
struct GameContentFileResponse {
  Json content;
  Shared<GameContentLockStatus> lock;
};

// Replaces one content file.
struct GameContentFileUpdateRequest {
  Json content;
  std::optional<bool> keepLock;
};

// Replaces the settings of one content file.
struct GameContentSettingsUpdateRequest {
  Json content;
  std::optional<bool> keepLock;
};

struct GameContentVersion {
  Text version;
};

struct GameContentTypeAndVersion {
  Text type;
  Text version;
};

// A content type and version to import.
struct GameContentConfiguration {
  Text type;
  Text version;
};

// Several content versions to import, with a default.
struct GameContentImportConfigurations {
  Shared<GameContentConfiguration> default_;
  List<GameContentConfiguration> configurations;
};

// One content version to export.
struct GameContentExportConfiguration {
  Text type;
  Text version;
  Text baseline;
  Text variant;
};

// Several content versions to export.
struct GameContentExportConfigurations {
  List<GameContentExportConfiguration> configurations;
};

struct GameContentVersionTagsBody {
  List<Text> tags;
};

struct GameContentVersionTag {
  Text name;
  Text version;
};

struct GameContentVersionTagsResponse {
  List<GameContentVersionTag> tags;
};

struct AssetFolderCreation {
  Text folderPath;
};

// Asset folders and files.
struct AssetList {
  List<Text> folders;
  List<Text> files;
};

struct AssetMoveBody {
  Text source;
  Text destination;
  Shared<AssetList> objects;
};

}  // namespace Aldoran::Vantor::API::Models
