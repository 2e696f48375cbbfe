#pragma once
#include "engine/canvas/Button.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// For screens that only lead on: their back key presses the button for that. False when the player can't press the
// first button of the object now.
inline bool PressIfShown(const SceneObject& object) {
  auto* button = object.active() ? object.findBelow<engine::Button>() : nullptr;
  if (!button || !button->interactable()) return false;
  button->click();
  return true;
}

}  // namespace Tessarin
