/*
 * Answers the dependency check in the next frame; a set error wins over available.
 */
#include "engine/services/CrashReporting.h"

#include "engine/services/Phone.h"

namespace engine {

Task<bool> CrashReporting::checkAndFixDependencies() {
  return answerLater([this] { return error.empty() ? available : throw IoError(error); });
}

}  // namespace engine
