#pragma once
#include "engine/core/Event.h"

namespace engine {

// Something can't be written: the device is full or read-only, or something else is in the way. Files throws
// it for every change that fails.
class StorageError : public IoError {
 public:
  using IoError::IoError;
};

// Raised when something can't be stored that the player would miss, and again and again while that lasts.
class StorageAlarm {
 public:
  static void raise();             // May be called from any thread.
  static inline Event<> onRaised;  // Raised at the start of the next frame.
};

}  // namespace engine
