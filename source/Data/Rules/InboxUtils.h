#pragma once

namespace Tessarin {
class BackendCore;
class UserDataController;
}  // namespace Tessarin

namespace Tessarin::InboxUtils {

// Requests the messages that are newer than the latest one in the inbox; archived ones don't count. When the
// task ends, they are in the player's data.
Task<> UpdateMessagesAsync(Ref<BackendCore> backendCore, Ref<UserDataController> userData);

}  // namespace Tessarin::InboxUtils
