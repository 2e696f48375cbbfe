/*
 * Fetches new messages from the backend, with the inbox's own contents deciding where to start.
 */
#include "Data/Rules/InboxUtils.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Inbox.h"

namespace Tessarin::InboxUtils {

Task<> UpdateMessagesAsync(Ref<BackendCore> backendCore, Ref<UserDataController> userData) {
  const auto request = backendCore->CreateRequest<GetAllMessagesRequest>();
  const auto held = userData->GetMessageDataController().GetMessageUniqueIdentifiers();
  // The highest identifier held doubles as the timestamp to start from. An empty inbox sends no
  // filter, and max must not be called on it.
  if (!held.empty()) request->data.body.messageFilterTimestamp = std::ranges::max(held);
  co_await backendCore->ManagedSend(request);
}

}  // namespace Tessarin::InboxUtils
