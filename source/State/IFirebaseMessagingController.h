#pragma once
#include "framework/IDisposable.h"

namespace Tessarin {

// Push messages, and links that lead into the game.
class IFirebaseMessagingController : public Aldoran::IDisposable {
 public:
  virtual void InitializeFirebaseMessaging() = 0;   // Called after the login.
  virtual void CheckForDeltaDNANotification() = 0;  // Follows the last push message, once the game is loaded.
};

}  // namespace Tessarin
