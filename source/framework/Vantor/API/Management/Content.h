#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/Content.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetDeployedContent {
  static constexpr Endpoint endpoint{Get, "/management/deployedContent"};
};

struct ManagementGetDeployedContentInfo {
  static constexpr Endpoint endpoint{Get, "/management/deployedContentInfo"};
};

struct ManagementDisableContentVersion {
  static constexpr Endpoint endpoint{Post, "/management/contentDisable"};
  Shared<Models::GameContentVersion> body;
};

struct ManagementRemoveContentVersion {
  static constexpr Endpoint endpoint{Post, "/management/contentRemove"};
  Shared<Models::GameContentVersion> body;
};

struct ManagementExtractContent {
  static constexpr Endpoint endpoint{Get, "/management/contentExtract"};
  struct Query {
    Required<Text> variant;
    Text component;
  } query;
};

struct ManagementExportContent {
  static constexpr Endpoint endpoint{Get, "/management/contentExport"};
  struct Query {
    Required<Text> type;
    Required<Text> version;
    Text baseline;
  } query;
};

struct ManagementMultiExportContent {
  static constexpr Endpoint endpoint{Post, "/management/contentMultiExport"};
  Shared<Models::GameContentExportConfigurations> body;
};

struct ManagementImportContent {
  static constexpr Endpoint endpoint{Post, "/management/contentImport"};
  Shared<Models::GameContentConfiguration> body;
};

struct ManagementMultiImportContent {
  static constexpr Endpoint endpoint{Post, "/management/contentMultiImport"};
  Shared<Models::GameContentImportConfigurations> body;
};

struct ManagementValidateContent {
  static constexpr Endpoint endpoint{Post, "/management/contentValidate"};
  Shared<Models::GameContentTypeAndVersion> body;
};

struct ManagementTagContentVersion {
  static constexpr Endpoint endpoint{Post, "/management/content/config/{version}/tag"};
  using Success = Models::GameContentVersionTagsResponse;
  struct Path {
    Required<Text> version;
  } path;
  Shared<Models::GameContentVersionTagsBody> body;
};

struct ManagementContentList {
  static constexpr Endpoint endpoint{Get, "/management/content"};
  using Success = List<Models::GameContentIdentifier>;
};

struct ManagementContentTypeList {
  static constexpr Endpoint endpoint{Get, "/management/content/{type}"};
  using Success = List<Models::GameContentIdentifier>;
  struct Path {
    Required<Text> type;
  } path;
};

struct ManagementDataNewConfig {
  static constexpr Endpoint endpoint{Post, "/management/content/{type}"};
  struct Path {
    Required<Text> type;
  } path;
  Shared<Models::GameContentCreateNewRequest> body;
};

struct ManagementDataGetInfo {
  static constexpr Endpoint endpoint{Get, "/management/content/{type}/{version}"};
  using Success = Models::GameContentDetailResponse;
  struct Path {
    Required<Text> type;
    Required<Text> version;
  } path;
};

struct ManagementDataGetMeta {
  static constexpr Endpoint endpoint{Get, "/management/content/{type}/{version}/meta"};
  using Success = Models::GameContentFetchMetaResponse;
  struct Path {
    Required<Text> type;
    Required<Text> version;
  } path;
};

struct ManagementDataUpdateMeta {
  static constexpr Endpoint endpoint{Put, "/management/content/{type}/{version}/meta"};
  struct Path {
    Required<Text> type;
    Required<Text> version;
  } path;
  Shared<Models::GameContentUpdateMetaRequest> body;
};

struct ManagementDataGetLockMeta {
  static constexpr Endpoint endpoint{Get, "/management/content/{type}/{version}/meta/lock"};
  using Success = Models::GameContentLockStatus;
  struct Path {
    Required<Text> type;
    Required<Text> version;
  } path;
};

struct ManagementDataLockMeta {
  static constexpr Endpoint endpoint{Put, "/management/content/{type}/{version}/meta/lock"};
  using Success = Models::GameContentLockStatus;
  struct Path {
    Required<Text> type;
    Required<Text> version;
  } path;
};

struct ManagementDataUnlockMeta {
  static constexpr Endpoint endpoint{Delete, "/management/content/{type}/{version}/meta/lock"};
  using Success = Models::GameContentLockStatus;
  struct Path {
    Required<Text> type;
    Required<Text> version;
  } path;
};

struct ManagementDataGetFile {
  static constexpr Endpoint endpoint{Get, "/management/content/{type}/{version}/file/{filename}"};
  using Success = Models::GameContentFileResponse;
  struct Path {
    Required<Text> type;
    Required<Text> version;
    Required<Text> filename;
  } path;
  struct Query {
    std::optional<bool> raw;
  } query;
};

struct ManagementDataUpdateFile {
  static constexpr Endpoint endpoint{Put, "/management/content/{type}/{version}/file/{filename}"};
  struct Path {
    Required<Text> type;
    Required<Text> version;
    Required<Text> filename;
  } path;
  Shared<Models::GameContentFileUpdateRequest> body;
};

struct ManagementDataGetLockFile {
  static constexpr Endpoint endpoint{Get, "/management/content/{type}/{version}/lock/{filename}"};
  using Success = Models::GameContentLockStatus;
  struct Path {
    Required<Text> type;
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementDataLockFile {
  static constexpr Endpoint endpoint{Put, "/management/content/{type}/{version}/lock/{filename}"};
  struct Path {
    Required<Text> type;
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementDataUnlockFile {
  static constexpr Endpoint endpoint{Delete, "/management/content/{type}/{version}/lock/{filename}"};
  struct Path {
    Required<Text> type;
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementDataDeleteVersion {
  static constexpr Endpoint endpoint{Delete, "/management/content/{type}/{version}"};
  struct Path {
    Required<Text> type;
    Required<Text> version;
  } path;
};

struct ManagementComponentContentExportExcel {
  static constexpr Endpoint endpoint{Get, "/management/content/{type}/{version}/file/{filename}/excel"};
  using Success = Text;
  struct Path {
    Required<Text> type;
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementComponentContentImportExcel {
  static constexpr Endpoint endpoint{Post, "/management/content/{type}/{version}/file/{filename}/excel"};
  struct Path {
    Required<Text> type;
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementDataUpdateSettings {
  static constexpr Endpoint endpoint{Put, "/management/content/baseline/{version}/{filename}/settings"};
  struct Path {
    Required<Text> version;
    Required<Text> filename;
  } path;
  Shared<Models::GameContentSettingsUpdateRequest> body;
};

struct ManagementDataGetSettings {
  static constexpr Endpoint endpoint{Get, "/management/content/baseline/{version}/{filename}/settings"};
  using Success = Models::GameContentLockStatus;
  struct Path {
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementDataGetLockSettings {
  static constexpr Endpoint endpoint{Get, "/management/content/baseline/{version}/lock/{filename}/settings"};
  using Success = Models::GameContentLockStatus;
  struct Path {
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementDataAcquireLockSettings {
  static constexpr Endpoint endpoint{Put, "/management/content/baseline/{version}/lock/{filename}/settings"};
  using Success = Models::GameContentLockStatus;
  struct Path {
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementDataReleaseLockSettings {
  static constexpr Endpoint endpoint{Delete,
                                     "/management/content/baseline/{version}/lock/{filename}/settings"};
  struct Path {
    Required<Text> version;
    Required<Text> filename;
  } path;
};

struct ManagementUploadAsset {
  static constexpr Endpoint endpoint{Post, "/management/assets"};
  struct Path {
    Required<Text> files;  // Must be set, but the path has no place for it, so it is not sent.
  } path;
  struct Query {
    Text folderPath;
  } query;
};

struct ManagementAssetsListFolderContents {
  static constexpr Endpoint endpoint{Get, "/management/assets/folder/"};
  struct Query {
    Text folderPath;
    std::optional<bool> showDeep;
  } query;
};

struct ManagementAssetsCdnPath {
  static constexpr Endpoint endpoint{Get, "/management/assets/cdn/"};
};

struct ManagementAssetsCreateFolder {
  static constexpr Endpoint endpoint{Put, "/management/assets/folder"};
  Shared<Models::AssetFolderCreation> body;
};

struct ManagementAssetsDelete {
  static constexpr Endpoint endpoint{Delete, "/management/assets"};
  Shared<Models::AssetList> body;
};

struct ManagementAssetsMove {
  static constexpr Endpoint endpoint{Put, "/management/assets/move"};
  Shared<Models::AssetMoveBody> body;
};

struct ManagementInsertExtensionContent {
  static constexpr Endpoint endpoint{Put, "/management/gamecontent"};
  struct Query {
    Text variant;
  } query;
  Json body;
};

struct ManagementGetExtensionContent {
  static constexpr Endpoint endpoint{Get, "/management/gamecontent"};
  struct Query {
    Text variant;
  } query;
};

struct ManagementDeleteExtensionContent {
  static constexpr Endpoint endpoint{Delete, "/management/gamecontent"};
  struct Query {
    Text variant;
  } query;
};

}  // namespace Aldoran::Vantor::API::Management
