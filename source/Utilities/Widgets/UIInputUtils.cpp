/*
 * Switches touches through one shared count, so two requests to disable need two to enable.
 */
#include "Utilities/Widgets/UIInputUtils.h"

#include "engine/canvas/Pointers.h"
#include "engine/frame/Static.h"

namespace Tessarin::UIInputUtils {

namespace {

Static<int> inputBlockCount;

}  // namespace

void RequestDisableInput() {
  ++*inputBlockCount;
  SetInputModuleTouchEnabled(false);
}

void RequestEnableInput() {
  // Stops at 0, since a negative count would keep later releases from reaching 0.
  if (*inputBlockCount > 0) --*inputBlockCount;
  if (*inputBlockCount == 0) SetInputModuleTouchEnabled(true);
}

void ResetInput() {
  *inputBlockCount = 0;
  // With the count at 0 this skips the decrement and just enables touches.
  RequestEnableInput();
}

int GetBlockCount() { return *inputBlockCount; }

void SetInputModuleTouchEnabled(bool enabled) { Pointers::setEnabled(enabled); }

void SetInputModuleMultitouchEnabled(bool enabled) {
  Pointers::setMode(enabled ? Pointers::Mode::OnePerTouch : Pointers::Mode::Unified);
}

}  // namespace Tessarin::UIInputUtils
