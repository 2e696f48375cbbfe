#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"

// Accounts that were merged into one.
namespace Aldoran::Vantor::API::Unifiedaccounts {

struct MergeUnifiedAccount {
  static constexpr Endpoint endpoint{Post, "/unifiedaccounts/merge"};
  using Success = Models::UnifiedAccountJweTokenPayload;
  Shared<Models::UnifiedAccountJweTokenPayload> body;
};

struct UnmergeUnifiedAccount {
  static constexpr Endpoint endpoint{Post, "/unifiedaccounts/unmerge"};
  using Success = Models::UnifiedAccountJweTokenPayload;
  Shared<Models::UnifiedAccountJweTokenPayload> body;
};

struct DetailUnifiedAccount {
  static constexpr Endpoint endpoint{Post, "/unifiedaccounts/detail"};
  using Success = Models::UnifiedAccountJweTokenPayload;
  Shared<Models::UnifiedAccountJweTokenPayload> body;
};

struct DetailUnifiedAccountTask {
  static constexpr Endpoint endpoint{Post, "/unifiedaccounts/tasks/detail"};
  using Success = Models::UnifiedAccountJweTokenPayload;
  Shared<Models::UnifiedAccountJweTokenPayload> body;
};

struct GetTasksCountInQueue {
  static constexpr Endpoint endpoint{Get, "/unifiedaccounts/tasks/count"};
  using Success = Text;
};

}  // namespace Aldoran::Vantor::API::Unifiedaccounts
