#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/PlayerStates.h"
#include "framework/Vantor/API/Models/Management/Players.h"
#include "framework/Vantor/API/Models/PlayerStates.h"
#include "framework/Vantor/API/Models/SplinteredStates.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementPlayerSnapshotList {
  static constexpr Endpoint endpoint{Get, "/management/playerSnapshot"};
  using Success = Models::GetSnapshotListResponseBody;
  struct Query {
    Text page;
    Text playerId;
    Text env;
    Text searchPrefix;
    std::optional<float> limit;
    std::optional<bool> backup;
    std::optional<bool> all;
  } query;
};

struct ManagementGetSnapshot {
  static constexpr Endpoint endpoint{Get, "/management/playerSnapshot/{snapshotId}"};
  using Success = Models::GetSnapshotResponseBody;
  struct Path {
    Required<Text> snapshotId;
  } path;
  struct Query {
    Text isBackup;
    Text prefix;
  } query;
};

struct ManagementPlayerSnapshotExport {
  static constexpr Endpoint endpoint{Post, "/management/playerSnapshot/export"};
  Shared<Models::PlayerSnapshotExportBody> body;
};

struct ManagementPlayerSnapshotImport {
  static constexpr Endpoint endpoint{Post, "/management/playerSnapshot/import"};
  Shared<Models::PlayerSnapshotImportBody> body;
};

struct ManagementPlayerSnapshotDiff {
  static constexpr Endpoint endpoint{Post, "/management/playerSnapshot/diff"};
  Shared<Models::PlayerSnapshotImportBody> body;
};

struct ManagementPlayerSnapshotDiffTwo {
  static constexpr Endpoint endpoint{Post, "/management/playerSnapshot/diffTwo"};
  Shared<Models::PlayerSnapshotDiffTwoBody> body;
};

struct ManagementPlayerSnapshotDelete {
  static constexpr Endpoint endpoint{Delete, "/management/playerSnapshot"};
  Shared<Models::PlayerSnapshotDeleteBody> body;
};

struct ManagementPlayerSnapshotUpload {
  static constexpr Endpoint endpoint{Post, "/management/playerSnapshot/upload"};
  Shared<Models::PlayerSnapshotUploadBody> body;
};

struct ListStates {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/playerstates"};
  using Success = Models::PlayerState;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementPatchState {
  static constexpr Endpoint endpoint{Patch, "/management/user/{playerId}/playerstates"};
  using Success = Models::PlayerState;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::UploadPlayerStatePatchBody> body;
};

struct ManagementGetBaseAndPatches {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/playerstates/{stateName}/all"};
  using Success = Models::PlayerState;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
  } path;
};

struct Rollback {
  static constexpr Endpoint endpoint{Put,
                                     "/management/user/{userId}/playerstates/{stateName}/rollback/{version}"};
  using Success = Models::PlayerState;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
    Required<std::int32_t> version;
  } path;
};

struct ManagementGetSplinteredState {
  static constexpr Endpoint endpoint{
      Get, "/management/user/{userId}/splinteredstates/{stateName}/objects/{objectId}"};
  using Success = Models::SplinteredState;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
  } query;
};

struct ManagementGetBatchSplinteredState {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/splinteredstates/{stateName}"};
  using Success = Models::SplinteredStateBatch;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
  } path;
  struct Query {
    Text segment;
  } query;
};

struct ManagementUpsertSplinteredState {
  static constexpr Endpoint endpoint{
      Put, "/management/user/{userId}/splinteredstates/{stateName}/objects/{objectId}"};
  using Success = Models::UpsertSplinteredStateResponse;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
  } query;
  Shared<Models::UpsertSplinteredState> body;
};

struct ManagementUpsertBatchSplinteredState {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/splinteredstates/"};
  using Success = Models::UpsertBatchSplinteredStateResponse;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::UpsertBatchSplinteredState> body;
};

struct ManagementDeleteSplinteredState {
  static constexpr Endpoint endpoint{
      Put, "/management/user/{userId}/splinteredstates/delete/{stateName}/objects/{objectId}"};
  using Success = Models::DeleteSplinteredStateResponse;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
  } query;
  Shared<Models::DeleteSplinteredState> body;
};

struct ManagementDeleteBatchSplinteredState {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/splinteredstates/delete/"};
  using Success = Models::DeleteBatchSplinteredStateResponse;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::DeleteBatchSplinteredState> body;
};

struct ManagementClearSplinteredState {
  static constexpr Endpoint endpoint{
      Put, "/management/user/{userId}/splinteredstates/clear/{stateName}/objects/{objectId}"};
  using Success = Models::DeleteSplinteredStateResponse;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
  } query;
  Shared<Models::DeleteSplinteredState> body;
};

struct ManagementClearBatchSplinteredState {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/splinteredstates/clear/"};
  using Success = Models::DeleteBatchSplinteredStateResponse;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::DeleteBatchSplinteredState> body;
};

struct ManagementGetStates {
  static constexpr Endpoint endpoint{Get, "/management/state"};
  using Success = List<Models::ManagementState>;
};

struct ManagementGetTypes {
  static constexpr Endpoint endpoint{Get, "/management/state/permission"};
  using Success = List<Text>;
};

struct ManagementGetStatesByPermission {
  static constexpr Endpoint endpoint{Get, "/management/state/permission/{permissionType}"};
  using Success = Models::State;
  struct Path {
    Required<Text> permissionType;
  } path;
  struct Query {
    std::optional<bool> userRead;
    std::optional<bool> userWrite;
    std::optional<bool> othersRead;
    std::optional<bool> othersWrite;
  } query;
};

struct ManagementAddStates {
  static constexpr Endpoint endpoint{Post, "/management/state/permission/{permissionType}"};
  using Success = Json;
  struct Path {
    Required<Text> permissionType;
  } path;
  Required<Shared<Models::StatePermission>> body;
};

struct ManagementDelStates {
  static constexpr Endpoint endpoint{Delete, "/management/state/permission/{permissionType}"};
  using Success = Models::State;
  struct Path {
    Required<Text> permissionType;
  } path;
  Text body;
};

struct ManagementListUserStates {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/states"};
  using Success = List<Models::State>;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetBinaryState {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/states/{stateName}/binary"};
  using Success = List<Models::State>;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
  } path;
};

struct ManagementAddUserState {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/states"};
  using Success = Models::State;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::StatePost> body;
};

struct ManagementAddUserStateBinary {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/states/{stateName}/binary"};
  using Success = Models::State;
  struct Path {
    Required<Text> userId;
    Required<Text> stateName;
  } path;
  struct Query {
    std::optional<float> version;
    std::optional<float> schemaVersion;
  } query;
  Shared<Models::StatePost> body;
};

}  // namespace Aldoran::Vantor::API::Management
