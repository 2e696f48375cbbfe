#pragma once
#include "framework/Names.h"

namespace Aldoran {

// For objects that must be ended before they are destroyed, because they have to release others or stop what
// they have started. Containers dispose what they hold. Dispose() may be called more than once.
class IDisposable {
 public:
  virtual ~IDisposable() = default;
  virtual void Dispose() = 0;
};

}  // namespace Aldoran
