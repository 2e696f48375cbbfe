#pragma once
#include "framework/IDisposable.h"

namespace Tessarin {

// Holds the databases of a session, see Data/Templates/Databases.h.
class IDatabaseController : public IDisposable {
 public:
  virtual void Release() = 0;  // Releases the loaded databases before a reboot.
};

}  // namespace Tessarin
