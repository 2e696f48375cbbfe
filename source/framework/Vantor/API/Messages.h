#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Messages.h"

namespace Aldoran::Vantor::API::Messages {

struct GetMessages {
  static constexpr Endpoint endpoint{Get, "/messages"};
  using Success = Models::MessageGetMultiples;
  struct Query {
    std::optional<std::int32_t> limit;
    Text filter;
    std::optional<bool> includeRead;
    Text page;
  } query;
};

struct GetMessagesList {
  static constexpr Endpoint endpoint{Get, "/messages/list"};
  using Success = Models::MessageGetList;
  struct Query {
    std::optional<std::int32_t> limit;
    Text filter;
    Text page;
  } query;
};

struct GetMessagesListV2 {
  static constexpr Endpoint endpoint{Get, "/messages/listV2"};
  using Success = Models::MessageGetList;
  struct Query {
    std::optional<std::int32_t> limit;
    List<Text> filter;
    Text page;
  } query;
};

struct GetMessagesCount {
  static constexpr Endpoint endpoint{Get, "/messages/count"};
  using Success = Models::MessagesCount;
  struct Query {
    Text flag;
    std::optional<bool> ignoreGrouped;
  } query;
};

struct SendMessages {
  static constexpr Endpoint endpoint{Post, "/messages"};
  using Success = List<Models::MessageSend>;
  Shared<Models::MessageSendBody> body;
};

struct GetMessage {
  static constexpr Endpoint endpoint{Get, "/messages/{messageId}"};
  using Success = Models::MessageGet;
  struct Path {
    Required<float> messageId;
  } path;
};

struct GetMessageV2 {
  static constexpr Endpoint endpoint{Get, "/messages/recipientId/{recipientId}/received/{received}"};
  using Success = Models::MessageGet;
  struct Path {
    Required<Text> recipientId;
    Required<std::int32_t> received;
  } path;
};

struct RemoveMessagesList {
  static constexpr Endpoint endpoint{Delete, "/messages/list"};
  using Success = Models::MessageRemoveList;
  Shared<Models::MessageRemoveListBody> body;
};

struct RemoveMessage {
  static constexpr Endpoint endpoint{Delete, "/messages/{messageId}"};
  using Success = Models::MessageRemove;
  struct Path {
    Required<Text> messageId;
  } path;
  struct Query {
    Text recipientId;
  } query;
};

struct RemoveMessages {
  static constexpr Endpoint endpoint{Delete, "/messages"};
  using Success = Models::MessageRemove;
  Shared<Models::MessageRemoveMultipleBody> body;
};

struct ClaimMessages {
  static constexpr Endpoint endpoint{Get, "/messages/{messageId}/claim"};
  using Success = Models::MessageClaim;
  struct Path {
    Required<Text> messageId;
  } path;
};

struct ClaimMessagesV2 {
  static constexpr Endpoint endpoint{Get, "/messages/recipientId/{recipientId}/received/{received}/claim"};
  using Success = Models::MessageClaim;
  struct Path {
    Required<Text> recipientId;
    Required<Text> received;
  } path;
};

struct ClaimMessageRewards {
  static constexpr Endpoint endpoint{Post, "/messages/claim"};
  using Success = Models::MessageClaimResponse;
  Shared<Models::MessageItem> body;
};

struct MarkMessagesAs {
  static constexpr Endpoint endpoint{Post, "/messages/markAs"};
  using Success = Models::MessageMarkAs;
  Shared<Models::MessageMarkAsBody> body;
};

struct MarkMessagesAsV2 {
  static constexpr Endpoint endpoint{Post, "/messages/v2/markAs"};
  using Success = Models::MessageMarkAs;
  Shared<Models::MessageMarkAsV2Body> body;
};

}  // namespace Aldoran::Vantor::API::Messages
