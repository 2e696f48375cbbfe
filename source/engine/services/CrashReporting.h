#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The service that reports crashes to the makers of the game. It needs other software on the phone, so the
// game checks for that first. This stand-in answers the check and reports no crash.
class CrashReporting {
 public:
  Task<bool> checkAndFixDependencies();  // Whether everything that the service needs is now available.

  bool available = true;
  std::string error;  // When not empty, the check fails with this error.
};

}  // namespace engine
