#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Moderation.h"

// The operations for game servers.
namespace Aldoran::Vantor::API::DedicatedServer {

struct DsSanitizeMessage {
  static constexpr Endpoint endpoint{Post, "/dedicatedServer/profanityfilter/sanitizer/message"};
  using Success = Models::SanitizeMessageResponse;
  Shared<Models::DSSanitizeMessageBody> body;
};

struct DsGetUsersInSamplingPool {
  static constexpr Endpoint endpoint{Get, "/dedicatedServer/usersampling/users/in-pool"};
  using Success = Models::UserListHVSResponse;
  struct Query {
    Required<List<Text>> ids;
  } query;
};

}  // namespace Aldoran::Vantor::API::DedicatedServer
