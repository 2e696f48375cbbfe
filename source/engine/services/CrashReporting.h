#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The service that tells the makers of the game about crashes. It needs other software on the phone. This one
// returns the check for that, and reports no crash.
class CrashReporting {
 public:
  Task<bool> checkAndFixDependencies();  // Whether everything that the service needs is now available.

  bool available = true;
  std::string error;  // When not empty, the check fails with this error.
};

}  // namespace engine
