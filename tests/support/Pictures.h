#pragma once
#include "engine/canvas/Layout.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/display/Display.h"

namespace engine {

// Writes the current screen to build/pictures/NAME.png for people to look at. Any test may call it. The world is as
// sharp as on a fast device.
inline void savePicture(const std::string& name) {
  Layout::rebuildAll();
  Display display;
  const float scale = std::exchange(Device::facts().resolutionScale, 1);
  display.draw();
  Device::facts().resolutionScale = scale;
  display.writePng("build/pictures/" + name + ".png");
}

inline bool arePicturesWanted() { return std::getenv("TESSARIN_PICTURES") != nullptr; }

// The same, but only in a run of scripts/screens, so that the call may stay in a test. Does nothing while a
// test simulates disk failures.
inline void savePictureIfAsked(const std::string& name) {
  if (arePicturesWanted() && !Files::hasFailed()) savePicture(name);
}

}  // namespace engine
