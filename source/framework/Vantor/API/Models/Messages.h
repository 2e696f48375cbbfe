#pragma once

namespace Aldoran::Vantor::API::Models {

// The content of a message.
struct MessagePayload {
  Text title;
  Text body;
  Json claimable;
};

// One inbox message.
struct MessageGet {
  Text origin;
  Shared<MessagePayload> message;
  Text recipientId;
  std::optional<std::int64_t> expireAt;
  Text flag;
  List<Text> tag;
  std::int64_t received = 0;  // Together with recipientId it identifies the message.
};

// One page of inbox messages.
struct MessageGetList {
  List<MessageGet> messages;
  Text nextPage;
};

// The messages of a page, as the backend's JSON.
struct MessageGetMultiplesData {
  List<Json> messages;
  Text nextPage;
};

// One page of inbox messages in free form.
struct MessageGetMultiples {
  Shared<MessageGetMultiplesData> data;
};

// The number of inbox messages.
struct MessagesCount {
  std::int32_t count = 0;
};

// Identifies one message by its recipient and the time it was received.
struct MessageOriginIdentifier {
  std::int64_t received = 0;
  Text recipientId;
};

// Identifies one message whose rewards to claim.
struct MessageItem {
  std::int64_t received = 0;
  Text recipientId;
};

// What claiming a message granted, as the backend's JSON.
struct MessageClaim {
  Json claimed;
};

// An account changed by a claim.
struct ClaimedReward {
  Text id;
  std::int64_t newAmount = 0;
  std::int64_t receivedAmount = 0;
};

// What claiming a message granted.
struct MessageClaimResponse {
  List<ClaimedReward> inventories;
  List<ClaimedReward> currencies;
};

// Sets a flag on messages given by their receive times.
struct MessageMarkAsBody {
  List<Text> receivedList;
  Text flag;
};

// Sets a flag on messages given by recipient and receive time.
struct MessageMarkAsV2Body {
  List<MessageOriginIdentifier> messageList;
  Text flag;
};

struct MessageMarkAsItems {
  std::int64_t received = 0;
  bool success = false;
  Text recipientId;
};

// The result of setting the flag, per message.
struct MessageMarkAs {
  List<MessageMarkAsItems> list;
};

struct MessageRemoveListBody {
  List<MessageItem> messageList;
};

// Whether the messages were removed.
struct MessageRemoveList {
  bool success = false;
};

struct MessageRemoveItem {
  std::int64_t messageId = 0;
  Text recipientId;
};

// Removes messages by id and recipient.
struct MessageRemoveMultipleBody {
  List<MessageRemoveItem> list;
};

// Whether the message was removed.
struct MessageRemove {
  std::optional<bool> data;
};

struct MessageSendBody {
  Json message;
  List<Text> recipients;
  List<Text> tag;
  Text origin;
};

// The result of a send to one recipient.
struct MessageSend {
  std::optional<std::int64_t> received;
  bool success = false;
  Text recipientId;
};

// The results of a send, per recipient.
struct MessageSendList {
  List<MessageSend> messages;
};

}  // namespace Aldoran::Vantor::API::Models
