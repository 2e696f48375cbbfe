#pragma once

namespace Tessarin {
class BackendCore;
class UserDataController;
}  // namespace Tessarin

namespace Tessarin::InboxUtils {

// Asks for the messages that are newer than the latest one in the inbox; archived ones don't count. They are in the
// player's data when it ends.
Task<> UpdateMessagesAsync(Ref<BackendCore> backendCore, Ref<UserDataController> userData);

}  // namespace Tessarin::InboxUtils
