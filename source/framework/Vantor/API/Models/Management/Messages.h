#pragma once

namespace Aldoran::Vantor::API::Models {

// Title and body of a message.
struct MessageSendParamsMessage {
  Text title;
  Text body;
};

// The recipients, content and lifetime of a message.
struct MessageSendParams {
  Shared<MessageSendParamsMessage> message;
  List<Text> recipients;
  List<Text> tag;
  Text origin;
  std::optional<std::int64_t> received;
  std::optional<bool> successIfExistingMessage;
  std::optional<std::int64_t> expireAt;
  std::optional<std::int32_t> secondsAfterReadUntilExpiry;
  Text recipientId;
  std::optional<float> userCreationBefore;
  std::optional<float> userCreationAfter;
  List<Text> allowedPlatforms;
  Json gameSpecificData;
};

// What a message grants.
struct MessageClaimable {
  Text type;
  Json data;
};

struct ManagementMessageSendBody {
  Shared<MessageSendParams> params;
  Shared<MessageClaimable> claimable;
};

// The filters, content and lifetime of a message to every player.
struct MessageGlobalSendParams {
  Shared<MessageSendParamsMessage> message;
  List<Text> tag;
  Text origin;
  std::optional<std::int64_t> received;
  std::optional<std::int64_t> expireAt;
  std::optional<std::int32_t> secondsAfterReadUntilExpiry;
  std::optional<float> userCreationBefore;
  std::optional<float> userCreationAfter;
  Text userMinVersion;
  Text userMaxVersion;
  List<Text> allowedPlatforms;
  List<Text> allowedProviders;
  Json gameSpecificData;
};

// Sends a message to every player who matches the filters.
struct ManagementGlobalMessageSendBody {
  Shared<MessageGlobalSendParams> params;
  Shared<MessageClaimable> claimable;
};

struct ManagementMessageRemoveBody {
  Text playerId;
  List<Json> messageList;
};

struct ManagementMessageResetBody {
  Text playerId;
  Text recipientId;
  std::int64_t received = 0;
};

}  // namespace Aldoran::Vantor::API::Models
