#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/Messages.h"
#include "framework/Vantor/API/Models/Messages.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetPlayerMessages {
  static constexpr Endpoint endpoint{Get, "/management/messageCenter/{playerId}"};
  using Success = Models::MessageGetList;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    std::optional<std::int32_t> received;
  } query;
};

struct ManagementSendMessage {
  static constexpr Endpoint endpoint{Post, "/management/messageCenter"};
  Shared<Models::ManagementMessageSendBody> body;
};

struct ManagementSendGlobalMessage {
  static constexpr Endpoint endpoint{Post, "/management/messageCenter/global"};
  Shared<Models::ManagementGlobalMessageSendBody> body;
};

struct ManagementRemoveMessage {
  static constexpr Endpoint endpoint{Delete, "/management/messageCenter"};
  Shared<Models::ManagementMessageRemoveBody> body;
};

struct ManagementResetMessage {
  static constexpr Endpoint endpoint{Post, "/management/messageCenter/reset"};
  Shared<Models::ManagementMessageResetBody> body;
};

struct ManagementGetAllGroupMessages {
  static constexpr Endpoint endpoint{Get, "/management/messageCenter/group/{groupId}"};
  struct Path {
    Required<Text> groupId;
  } path;
  struct Query {
    std::optional<std::int32_t> received;
  } query;
};

struct ManagementDeleteGroupMessage {
  static constexpr Endpoint endpoint{Delete, "/management/messageCenter/group"};
  Shared<Models::MessageOriginIdentifier> body;
};

}  // namespace Aldoran::Vantor::API::Management
