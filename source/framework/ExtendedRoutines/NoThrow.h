#pragma once
#include "engine/tasks/Steps.h"

namespace Aldoran::ExtendedRoutines {

// Runs the same steps, but an error only ends them: whoever runs them continues. The error is passed to the
// function, or logged without one.
Steps NoThrow(Steps steps, std::function<void(const std::exception_ptr&)> onCatched = {});

}  // namespace Aldoran::ExtendedRoutines
