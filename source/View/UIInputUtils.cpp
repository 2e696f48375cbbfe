/*
 * Counts the requests to block touches, and lets touches through again once the count is back at
 * zero.
 */
#include "View/UIInputUtils.h"

#include "engine/canvas/Pointers.h"

namespace Tessarin::UIInputUtils {

namespace {

int requestInputDisabledCounter = 0;
// The counter is global and outlives the services, so blocks left over at shutdown are dropped
// here.
const LoopHook atShutDown(LoopPlace::ShutDownServices, &ResetInput);

}  // namespace

void RequestDisableInput() {
  ++requestInputDisabledCounter;
  SetInputModuleTouchEnabled(false);
}

void RequestEnableInput() {
  // After two blocks, the first release leaves 1 and touches stay off. A surplus release stops at
  // 0, as -1 would cancel out a later block.
  if (requestInputDisabledCounter > 0) --requestInputDisabledCounter;
  if (requestInputDisabledCounter == 0) SetInputModuleTouchEnabled(true);
}

void ResetInput() {
  requestInputDisabledCounter = 0;
  // With the count at 0, this only switches touches on.
  RequestEnableInput();
}

int GetBlockCount() { return requestInputDisabledCounter; }

void SetInputModuleTouchEnabled(bool enabled) { Pointers::setEnabled(enabled); }

void SetInputModuleMultitouchEnabled(bool enabled) {
  Pointers::setMode(enabled ? Pointers::Mode::OnePerTouch : Pointers::Mode::Unified);
}

}  // namespace Tessarin::UIInputUtils
