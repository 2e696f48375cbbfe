#pragma once
#include "Data/Player/InboxMessage.h"

namespace Tessarin {

// The player's inbox. A message is identified by the time at which it was received.
class MessageDataController final : public Tracked {
 public:
  using Messages = std::vector<std::shared_ptr<InboxMessage>>;

  explicit MessageDataController(const Aldoran::Vantor::Time::VantorTime& time) : _time(time) {}

  void UpdateData(const List<InboxMessageData>& messages);
  void DeleteData(const List<InboxMessageData>& messages);

  const Messages& GetAllMessages() const { return _allMessages; }  // The latest first.
  const Messages& GetLastUpdatedMessages() const {
    return _lastUpdatedMessages;
  }  // Includes the deleted ones.
  std::vector<std::int64_t> GetMessageUniqueIdentifiers() const;  // Excludes archived messages.
  static MessageOriginIdentifier GetMessageOriginIdentifier(const InboxMessageData& data) {
    return {data.received, data.recipientId};
  }

  // The number of new messages that were visible at the last count. Each change counts them again.
  std::int32_t GetNewMessageCount() const { return _newMessageCount; }
  void UpdateNewMessageCountAndNotification();

  Event<> OnDataUpdated;
  Event<> OnUnreadCountUpdated;  // Raised only by UpdateNewMessageCountAndNotification().

 private:
  void ListMessages();
  void CountNewMessages();

  const Aldoran::Vantor::Time::VantorTime& _time;
  std::map<std::int64_t, std::shared_ptr<InboxMessage>, std::greater<>> _inboxMessages;
  Messages _allMessages, _lastUpdatedMessages;
  std::int32_t _newMessageCount = 0;
};

}  // namespace Tessarin
