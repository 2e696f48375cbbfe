#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "engine/assets/AssetUse.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

// Base of tests of single widgets and effects. They have the game's own templates, its English texts and an asset
// loader, but no session; files that a test writes stand beside the game's.
//
//   auto& counter = Show<MultiCounterWidget>(R"({"use": "ui/kit/Counter"})");
class WidgetTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  WidgetTest();

  // A copy of a template that is written in place: at the root of the scene, or on a canvas that fills the screen.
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
  // An asset of the game, by its key, or one that is written in place.
  template <class T>
  Ref<T> Load(const std::string& keyOrJson) {
    return Read(keyOrJson).get<T>();
  }

  static SceneObject& Part(const Component& widget,
                           std::string_view name);  // The first of that name below it.
  static std::string TextOf(const Component& widget, std::string_view name);  // Empty while it doesn't show.
  static void Pass(double seconds) { frames(static_cast<int>(std::lround(seconds / 0.05))); }

  std::shared_ptr<ILocalizationProvider> localization;
  std::shared_ptr<AssetLoaderController> assetLoader;

 private:
  AssetUse Read(const std::string& keyOrJson);

  std::vector<AssetUse> _files;
  Ref<SceneObject> _screen;
};

}  // namespace Tessarin
