#pragma once
#include "engine/canvas/Layout.h"
#include "engine/display/Display.h"

namespace engine {

// Writes what the screen shows now to build/pictures/NAME.png, for people to look at. Any test may call it.
inline void savePicture(const std::string& name) {
  Layout::rebuildAll();
  Display display;
  display.draw();
  display.writePng("build/pictures/" + name + ".png");
}

}  // namespace engine
