/*
 * Takes the default steps of the frame, strips the listed 2D physics and mouse parts from them,
 * and installs the result when the program starts up.
 */
#include "Application/TessarinPlayerLoop.h"

namespace Tessarin {

constexpr std::array kSystemsToRemove{LoopPlace::Physics2DFixedStep, LoopPlace::Physics2DPreStep,
                                      LoopPlace::MouseEvents, LoopPlace::Physics2DLateStep};

const LoopHook TessarinPlayerLoop::onSubsystemRegistration(LoopPlace::StartUpFrame, [] {
  LoopStep steps = Loop::defaultSteps();
  FilterPlayerLoopSubSystems(steps);
  Loop::setSteps(std::move(steps));
});

void TessarinPlayerLoop::FilterPlayerLoopSubSystems(LoopStep& step) {
  if (!step.parts) return;
  // A removed part takes its own parts with it, so the recursion below visits only what is left.
  std::erase_if(*step.parts,
                [](const LoopStep& part) { return std::ranges::count(kSystemsToRemove, part.type) > 0; });
  for (LoopStep& part : *step.parts) FilterPlayerLoopSubSystems(part);
}

}  // namespace Tessarin
