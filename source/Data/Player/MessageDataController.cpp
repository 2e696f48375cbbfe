/*
 * Keeps the inbox in a map sorted by time of receipt and derives from it the list and the count
 * that screens read. Both changes follow the same path: alter the map, note the affected messages,
 * rebuild the list with ListMessages(), then raise the event, so handlers find everything up to
 * date.
 */
#include "Data/Player/MessageDataController.h"

#include "Utilities/Time/VantorTimeExtensions.h"

namespace Tessarin {

void MessageDataController::UpdateData(const List<InboxMessageData>& messages) {
  _lastUpdatedMessages.clear();
  for (const InboxMessageData& data : messages) {
    std::shared_ptr<InboxMessage>& held = _inboxMessages[data.received];
    // Updates a known message in place, so that whoever shares the pointer sees the new data.
    if (held)
      held->UpdateMessage(data);
    else
      held = std::make_shared<InboxMessage>(data);
    _lastUpdatedMessages.push_back(held);
  }
  ListMessages();
  OnDataUpdated();
}

void MessageDataController::DeleteData(const List<InboxMessageData>& messages) {
  _lastUpdatedMessages.clear();
  for (const InboxMessageData& data : messages)
    if (auto held = _inboxMessages.extract(data.received)) {
      // The message has left the map but still takes its final data, for the readers of
      // _lastUpdatedMessages. One that isn't held is skipped.
      held.mapped()->UpdateMessage(data);
      _lastUpdatedMessages.push_back(held.mapped());
    }
  ListMessages();
  OnDataUpdated();
}

std::vector<std::int64_t> MessageDataController::GetMessageUniqueIdentifiers() const {
  std::vector<std::int64_t> identifiers;
  for (const auto& message : _allMessages)
    if (message->Status != InboxMessage::StatusFlag::Archived)
      identifiers.push_back(message->GetData().received);
  return identifiers;
}

void MessageDataController::UpdateNewMessageCountAndNotification() {
  // Counts again although no message has changed, because ShouldBeDisplayed() depends on the
  // present time.
  CountNewMessages();
  OnUnreadCountUpdated();
}

void MessageDataController::ListMessages() {
  _allMessages.clear();
  for (const auto& [received, message] : _inboxMessages) _allMessages.push_back(message);
  CountNewMessages();
}

void MessageDataController::CountNewMessages() {
  const double now = VantorTimeExtensions::NowInSeconds(_time);
  _newMessageCount =
      static_cast<std::int32_t>(std::ranges::count_if(_allMessages, [now](const auto& message) {
        return message->Status == InboxMessage::StatusFlag::New && message->ShouldBeDisplayed(now);
      }));
}

}  // namespace Tessarin
