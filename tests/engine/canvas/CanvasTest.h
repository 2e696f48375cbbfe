#pragma once
#include <fmt/format.h>

#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Instantiate.h"
#include "support/Touches.h"

namespace engine {

// Base of tests that put authored objects on a canvas, which fills a screen of 1920 × 1080.
class CanvasTest : public AssetTest {
 protected:
  // The objects become the children of "Screen".
  void show(const std::string& objects) {
    file_ = {};  // or the one in memory would serve
    write("Screen.json", R"({"components": [{"type": "Canvas"}], "children": [)" + objects + "]}");
    file_ = AssetReader().read("Screen.json");
    screen = &instantiate(*file_.get<SceneObject>());
  }

  SceneObject& object(std::string_view name) const { return *Ref(screen->findChild(name)); }
  template <class T>
  T& component(std::string_view name) const {
    return *Ref(object(name).find<T>());
  }

  // "left bottom width height", in whole pixels.
  std::string placeOf(std::string_view name) const {
    const Rect rect = component<Rectangle>(name).screenRect();
    return fmt::format("{} {} {} {}", roundToInt(rect.x), roundToInt(rect.y), roundToInt(rect.width),
                       roundToInt(rect.height));
  }

  static void resizeScreen(int width, int height) {
    Device::facts().screenWidth = width;
    Device::facts().screenHeight = height;
    frames();
  }

  Ref<SceneObject> screen;

 private:
  AssetUse file_;
};

}  // namespace engine
