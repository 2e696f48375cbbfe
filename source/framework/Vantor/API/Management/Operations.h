#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Configuration.h"
#include "framework/Vantor/API/Models/Management/Operations.h"
#include "framework/Vantor/API/Models/Management/Scheduler.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementCreateBatchOperations {
  static constexpr Endpoint endpoint{Post, "/management/batchOperations"};
  using Success = Models::BatchOperationRecord;
  Shared<Models::BatchOperationRequestPayload> body;
};

struct ManagementCancelBatchOperations {
  static constexpr Endpoint endpoint{Post, "/management/batchOperations/{batchRecordId}/cancel"};
  struct Path {
    Required<Text> batchRecordId;
  } path;
};

struct ManagementHealthcheckBatchOperations {
  static constexpr Endpoint endpoint{Get, "/management/batchOperations/healthcheck"};
  using Success = Models::BatchOperationsModuleReadyObject;
};

struct ManagementListFunctionsBatchOperations {
  static constexpr Endpoint endpoint{Get, "/management/batchOperations/listFunctions"};
  using Success = Json;
};

struct ManagementGetRecordBatchOperations {
  static constexpr Endpoint endpoint{Get, "/management/batchOperations/{batchRecordId}"};
  using Success = Models::BatchOperationRecord;
  struct Path {
    Required<Text> batchRecordId;
  } path;
};

struct ManagementGetRecordsByStateBatchOperations {
  static constexpr Endpoint endpoint{Get, "/management/batchOperations"};
  using Success = List<Models::BatchOperationRecord>;
  struct Query {
    Text state;
  } query;
};

struct ManagementGetClientData {
  static constexpr Endpoint endpoint{Get, "/management/clientData"};
  using Success = Models::ClientData;
};

struct ManagementSetClientData {
  static constexpr Endpoint endpoint{Post, "/management/clientData"};
  using Success = Models::ClientData;
  Shared<Models::ClientData> body;
};

struct ManagementGetConfig {
  static constexpr Endpoint endpoint{Get, "/management/config/{keyName}"};
  using Success = Text;
  struct Path {
    Required<Text> keyName;
  } path;
};

struct ManagementGetAllConfig {
  static constexpr Endpoint endpoint{Get, "/management/config"};
};

struct ManagementAddItem {
  static constexpr Endpoint endpoint{Post, "/management/config"};
  Shared<Models::CloudConfig> body;
};

struct ManagementDeleteItem {
  static constexpr Endpoint endpoint{Delete, "/management/config/{keyName}"};
  struct Path {
    Required<Text> keyName;
  } path;
};

struct ManagementUpdateItem {
  static constexpr Endpoint endpoint{Put, "/management/config/{keyName}"};
  struct Path {
    Required<Text> keyName;
  } path;
  Shared<Models::CloudConfig> body;
};

struct CronJobTasks {
  static constexpr Endpoint endpoint{Get, "/management/cronJob/info"};
  using Success = List<Models::TaskLaunchInfo>;
  struct Query {
    Text status;
  } query;
};

struct CronJobTaskDelete {
  static constexpr Endpoint endpoint{Delete, "/management/cronJob/{taskId}"};
  struct Path {
    Required<Text> taskId;
  } path;
};

struct ManagementGetEnvironmentVariables {
  static constexpr Endpoint endpoint{Get, "/management/environmentVariables"};
  using Success = Json;
};

struct ManagementGetPrivateEnvironmentVariablesKeysList {
  static constexpr Endpoint endpoint{Get, "/management/environmentVariables/privateKeys"};
  using Success = Models::PrivateEnvironmentVariablesKeysList;
};

struct ManagementGetPrivateEnvironmentVariable {
  static constexpr Endpoint endpoint{Get, "/management/environmentVariables/{key}"};
  using Success = Json;
  struct Path {
    Required<Text> key;
  } path;
};

struct ManagementRefreshEnvironmentVariables {
  static constexpr Endpoint endpoint{Put, "/management/environmentVariables/refreshCache"};
  using Success = Json;
};

struct ManagementUpdateEnvironmentVariables {
  static constexpr Endpoint endpoint{Put, "/management/environmentVariables"};
  Shared<Models::EnvironmentVariableUpdateRequest> body;
};

struct ManagementUpdateEnvironmentVariablesV2 {
  static constexpr Endpoint endpoint{Put, "/management/environmentVariablesV2"};
  Shared<Models::EnvironmentVariableSafeUpdateRequest> body;
};

struct ManagementClearEnvironmentVariables {
  static constexpr Endpoint endpoint{Put, "/management/environmentVariables/{key}"};
  struct Path {
    Required<Text> key;
  } path;
};

struct ManagementGetFeatureStatus {
  static constexpr Endpoint endpoint{Get, "/management/feature/status/{feature}"};
  using Success = Models::FeatureStatus;
  struct Path {
    Required<Text> feature;
  } path;
};

struct ManagementGetAllFeatures {
  static constexpr Endpoint endpoint{Get, "/management/feature/list"};
};

struct ManagementListFeatureStatus {
  static constexpr Endpoint endpoint{Get, "/management/feature/status"};
  using Success = Models::FeatureStatusList;
};

struct ManagementSetFeatureStatus {
  static constexpr Endpoint endpoint{Post, "/management/feature/status/{feature}/{status}"};
  struct Path {
    Required<Text> feature;
    Required<Text> status;
  } path;
  Shared<Models::Platforms> body;
};

struct ManagementDeleteFeatureStatus {
  static constexpr Endpoint endpoint{Delete, "/management/feature/status/{feature}"};
  using Success = Models::FeatureStatus;
  struct Path {
    Required<Text> feature;
  } path;
};

struct ManagementCheck {
  static constexpr Endpoint endpoint{Get, "/management/healthcheck"};
  using Success = Models::HealthCheck;
};

struct ManagementCheckfull {
  static constexpr Endpoint endpoint{Get, "/management/healthcheck/full"};
  using Success = Models::FullHealthCheck;
};

struct ManagementSetLogLevel {
  static constexpr Endpoint endpoint{Put, "/management/loglevel"};
  Shared<Models::LogLevelPayload> body;
};

struct ExportMemorySnapshots {
  static constexpr Endpoint endpoint{Get, "/management/memorySnapshots"};
};

struct DeleteMemorySnapshots {
  static constexpr Endpoint endpoint{Delete, "/management/memorySnapshots"};
};

struct SearchEngineReindex {
  static constexpr Endpoint endpoint{Get, "/management/searchEngine/{tableName}/reindex"};
  struct Path {
    Required<Text> tableName;
  } path;
  struct Query {
    std::optional<std::int32_t> batchSize;
    std::optional<std::int32_t> threadCount;
    std::optional<std::int32_t> lambdaInvocationCount;
  } query;
};

struct GetSupportedPlatformsResponse {
  static constexpr Endpoint endpoint{Get, "/management/utils/platforms"};
  using Success = Models::GetSupportedPlatformsResponse;
};

}  // namespace Aldoran::Vantor::API::Management
