#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Analytics {

// The log channel of all solutions. To use another one, set it before the dispatcher is created.
struct Logger {
  static inline std::shared_ptr<IAldoranLogger> Instance;
};

}  // namespace Aldoran::Analytics
