#pragma once
#include "engine/frame/LoopStep.h"

namespace Tessarin {

// Removes the steps of the frame that this game doesn't use, before the first scene.
class TessarinPlayerLoop {
 public:
  static void FilterPlayerLoopSubSystems(LoopStep& step);  // Removes the step's parts at any depth.

 private:
  static const LoopHook onSubsystemRegistration;
};

}  // namespace Tessarin
