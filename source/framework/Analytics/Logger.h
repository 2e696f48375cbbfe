#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Analytics {

// The channel of all solutions. Who wants another one sets it before the dispatcher is created.
struct Logger {
  static inline std::shared_ptr<IAldoranLogger> Instance;
};

}  // namespace Aldoran::Analytics
