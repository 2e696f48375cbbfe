#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The service that tells the makers of the game about crashes. It needs other software on the phone. This one
// answers the check for that, and reports no crash.
class CrashReporting {
 public:
  Task<bool> checkAndFixDependencies();  // whether all that it needs is there now

  bool available = true;
  std::string error;  // if there is one, the check fails with it
};

}  // namespace engine
