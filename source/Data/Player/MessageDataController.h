#pragma once
#include "Data/Player/InboxMessage.h"

namespace Tessarin {

// The player's inbox. The time at which a message was received is its unique identifier.
class MessageDataController final : public Tracked {
 public:
  using Messages = std::vector<std::shared_ptr<InboxMessage>>;

  explicit MessageDataController(const Aldoran::Vantor::Time::VantorTime& time) : _time(time) {}

  void UpdateData(const List<InboxMessageData>& messages);
  void DeleteData(const List<InboxMessageData>& messages);

  const Messages& GetAllMessages() const { return _allMessages; }  // In the order in which they first came.
  const Messages& GetLastUpdatedMessages() const {
    return _lastUpdatedMessages;
  }  // The deleted ones are among them.
  std::vector<std::int64_t> GetMessageUniqueIdentifiers() const;  // Without the archived ones.
  static MessageOriginIdentifier GetMessageOriginIdentifier(const InboxMessageData& data) {
    return {data.received, data.recipientId};
  }

  // The new messages that were still visible when they were last counted, which each change does.
  std::int32_t GetNewMessageCount() const { return _newMessageCount; }
  void UpdateNewMessageCountAndNotification();

  Event<> OnDataUpdated;
  Event<> OnUnreadCountUpdated;  // Only from UpdateNewMessageCountAndNotification().

 private:
  void CountNewMessages();

  const Aldoran::Vantor::Time::VantorTime& _time;
  std::unordered_map<std::int64_t, std::shared_ptr<InboxMessage>> _inboxMessages;
  Messages _allMessages, _lastUpdatedMessages;
  std::int32_t _newMessageCount = 0;
};

}  // namespace Tessarin
