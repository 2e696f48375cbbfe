#pragma once
#include "framework/Names.h"

namespace Aldoran {

// What has to be ended before it may go: it lets go of others, stops what it started. Containers dispose what
// they hold. Dispose() may be called more than once.
class IDisposable {
 public:
  virtual ~IDisposable() = default;
  virtual void Dispose() = 0;
};

}  // namespace Aldoran
