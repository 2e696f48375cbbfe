#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "engine/assets/AssetUse.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

// Base of tests for single widgets and effects. They have the game's own templates, its English texts and an
// asset loader, but no session. Files that a test writes are added to the game's assets.
//
//   auto& counter = Show<MultiCounterWidget>(R"({"use": "ui/kit/Counter"})");
class WidgetTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  WidgetTest();

  // Creates an object from JSON: at the root of the scene, or on a canvas that fills the screen.
  SceneObject& Place(const std::string& json, SceneObject* parent = nullptr);
  SceneObject& Show(const std::string& json);
  template <class T>
  T& Place(const std::string& json, SceneObject* parent = nullptr) {
    return *Ref(Place(json, parent).findBelow<T>(Search::All));
  }
  template <class T>
  T& Show(const std::string& json) {
    return *Ref(Show(json).findBelow<T>(Search::All));
  }
  // Returns an asset of the game by its key, or one that is defined as JSON.
  template <class T>
  Ref<T> Load(const std::string& keyOrJson) {
    return Read(keyOrJson).get<T>();
  }

  static SceneObject& Part(const Component& widget,
                           std::string_view name);  // Returns the first child with that name.
  // Returns an empty text if it is not visible.
  static std::string TextOf(const Component& widget, std::string_view name);
  static void Pass(double seconds) { frames(static_cast<int>(std::lround(seconds / 0.05))); }

  std::shared_ptr<ILocalizationProvider> localization;
  std::shared_ptr<AssetLoaderController> assetLoader;

 private:
  AssetUse Read(const std::string& keyOrJson);

  std::vector<AssetUse> _files;
  Ref<SceneObject> _screen;
};

}  // namespace Tessarin
