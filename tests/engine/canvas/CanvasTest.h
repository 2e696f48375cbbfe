#pragma once
#include <fmt/format.h>

#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Instantiate.h"
#include "support/Touches.h"

namespace engine {

// Base of tests with objects on a canvas, which fills a screen of 1920 × 1080.
class CanvasTest : public AssetTest {
 protected:
  // The objects become children of "Screen".
  void show(const std::string& objects) {
    showTemplate(R"({"components": [{"type": "Canvas"}], "children": [)" + objects + "]}");
  }
  // The same for children in the short form: "/Name": {…}, …
  void showShort(const std::string& members) { showTemplate(R"({"Canvas": {}, )" + members + "}"); }

  void showTemplate(const std::string& document) {
    file_ = {};  // Otherwise the file in memory would be used again.
    write("Screen.json", document);
    file_ = AssetReader().read("Screen.json");
    screen = &instantiate(*file_.get<SceneObject>());
  }

  // Makes the game's theme and kit available to the objects.
  void copyKit() const {
    write("Theme.json", Files::read("assets/Theme.json"));
    for (const std::string& file : Files::filesIn("assets/ui/kit"))
      write("ui/kit/" + file, Files::read("assets/ui/kit/" + file));
  }

  SceneObject& object(std::string_view name) const { return *Ref(screen->findChild(name)); }
  template <class T>
  T& component(std::string_view name) const {
    return *Ref(object(name).find<T>());
  }

  // Returns "left bottom width height" in whole pixels.
  std::string placeOf(std::string_view name) const {
    const Rect rect = component<Rectangle>(name).screenRect();
    return fmt::format("{} {} {} {}", roundToInt(rect.x), roundToInt(rect.y), roundToInt(rect.width),
                       roundToInt(rect.height));
  }

  static void resizeScreen(int width, int height) {
    Device::facts().setScreenSize(width, height);
    frames();
  }

  Ref<SceneObject> screen;

 private:
  AssetUse file_;
};

}  // namespace engine
