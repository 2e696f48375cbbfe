#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/UnifiedAccounts.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetUnifiedAccountMappingByUnifiedId {
  static constexpr Endpoint endpoint{Get,
                                     "/management/unifiedAccounts/mapping/unifiedId/{unifiedId}/providerName/"
                                     "{providerName}/providerId/{providerId}"};
  using Success = Models::UnifiedAccountMapping;
  struct Path {
    Required<Text> unifiedId;
    Required<Text> providerName;
    Required<Text> providerId;
  } path;
};

struct ManagementGetUnifiedAccountMappingByZeltId {
  static constexpr Endpoint endpoint{Get,
                                     "/management/unifiedAccounts/mapping/zeltId/{zeltId}/providerName/"
                                     "{providerName}/providerId/{providerId}"};
  using Success = Models::UnifiedAccountMapping;
  struct Path {
    Required<Text> zeltId;
    Required<Text> providerName;
    Required<Text> providerId;
  } path;
};

struct ManagementFindAllAccountMappingsByUnifiedAccountId {
  static constexpr Endpoint endpoint{Get, "/management/unifiedAccounts/mapping/all/unifiedId/{unifiedId}"};
  using Success = List<Models::UnifiedAccountMapping>;
  struct Path {
    Required<Text> unifiedId;
  } path;
};

struct ManagementFindAllAccountMappingsByZeltId {
  static constexpr Endpoint endpoint{Get, "/management/unifiedAccounts/mapping/all/zeltId/{zeltId}"};
  using Success = List<Models::UnifiedAccountMapping>;
  struct Path {
    Required<Text> zeltId;
  } path;
};

struct ManagementFindAllAccountMappingsByVantorAccountId {
  static constexpr Endpoint endpoint{Get, "/management/unifiedAccounts/mapping/all/vantorId/{vantorId}"};
  using Success = List<Models::UnifiedAccountMapping>;
  struct Path {
    Required<Text> vantorId;
  } path;
};

struct ManagementGetTasksCountInQueue {
  static constexpr Endpoint endpoint{Get, "/management/unifiedAccounts/tasks/count"};
  using Success = Models::UnifiedAccountTaskQueueMetrics;
};

struct ManagementGetTasksInQueue {
  static constexpr Endpoint endpoint{Get, "/management/unifiedAccounts/tasks"};
  using Success = List<Models::UnifiedAccountTask>;
};

struct ManagementGetUnifiedAccountByZeltId {
  static constexpr Endpoint endpoint{Get, "/management/unifiedAccounts/{zeltId}"};
  using Success = Models::GetUnifiedAccountByZeltIdResponse;
  struct Path {
    Required<Text> zeltId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Management
