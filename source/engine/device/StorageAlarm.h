#pragma once
#include "engine/core/Event.h"

namespace engine {

// Something can't be written: the device is full or read-only, or another thing lies in its place. Files throws it when
// something was to be changed.
class StorageError : public IoError {
 public:
  using IoError::IoError;
};

// Raised by whoever can't store what the player would miss. As long as that lasts, it is raised again and again.
class StorageAlarm {
 public:
  static void raise();             // From any thread.
  static inline Event<> onRaised;  // At the start of the next frame.
};

}  // namespace engine
