#pragma once
#include "engine/tasks/Steps.h"

namespace Aldoran::ExtendedRoutines {

// The same steps, but an error is only their end: whoever runs them goes on. The function is told of it;
// without one it is logged.
Steps NoThrow(Steps steps, std::function<void(const std::exception_ptr&)> onCatched = {});

}  // namespace Aldoran::ExtendedRoutines
