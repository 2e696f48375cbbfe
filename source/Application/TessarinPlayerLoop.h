#pragma once
#include "engine/frame/LoopStep.h"

namespace Tessarin {

// Before the first scene it takes those steps out of the frame that this game has no use for.
class TessarinPlayerLoop {
 public:
  static void FilterPlayerLoopSubSystems(LoopStep& step);  // its parts, at any depth

 private:
  static const LoopHook onSubsystemRegistration;
};

}  // namespace Tessarin
