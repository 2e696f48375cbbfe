#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/scene/Scenes.h"

namespace engine {

// How the locations of several keys are combined. UseFirst takes those of the first key that has any; None
// means the same.
enum class MergeMode { None, UseFirst, Union, Intersection };

// How much work a phone may spend on loading while the game runs. The value is only remembered.
enum class LoadingPriority { Low, BelowNormal, Normal, High };
struct BackgroundLoading {
  LoadingPriority priority = LoadingPriority::Normal;
  int uploadMilliseconds = 2;  // The time for uploading textures in each frame.
};

// Loads assets and scenes by the keys and labels of the catalog. What an operation has loaded stays in memory
// until the operation is released; a scene keeps what it needs.
class AssetSystem {
 public:
  using Keys = std::vector<std::string>;  // Keys or labels.
  using Locations = std::vector<AssetLocation>;

  // Reads the catalog. Other calls don't have to wait for it. Updates are names of other editions; see
  // AssetCatalog.
  static Operation<bool> initialise();
  static Operation<std::vector<std::string>> findCatalogUpdates();
  static Operation<bool> updateCatalogs(std::vector<std::string> updates);
  static inline std::map<std::string, std::string> properties;  // For AssetCatalog::fileHook.

  // Returns the locations of assets of a type. An empty list is no failure.
  template <class T>
  static Operation<Locations> locations(Keys keys, MergeMode mode) {
    return locations(std::move(keys), mode,
                     typeid(std::conditional_t<std::derived_from<T, Component>, SceneObject, T>));
  }

  // Returns bytes; 0 when everything is on the device.
  static Operation<std::int64_t> downloadSize(Keys keys);
  static Operation<bool> download(Keys keys, MergeMode mode);

  // T is an asset class, SceneObject for a template, or a component on the template's top object.
  template <class T>
  static Operation<Ref<T>> load(AssetLocation location) {
    const auto choose = [](const std::vector<AssetUse>& files) { return files.front().get<T>(); };
    return std::make_shared<AssetLoad<Ref<T>>>(Locations{std::move(location)}, choose)->start();
  }
  template <class T>
  static Operation<std::vector<Ref<T>>> loadAll(Locations locations) {
    const auto choose = [](const std::vector<AssetUse>& files) {
      std::vector<Ref<T>> found;
      found.reserve(files.size());
      for (const AssetUse& file : files) found.push_back(file.get<T>());
      return found;
    };
    return std::make_shared<AssetLoad<std::vector<Ref<T>>>>(std::move(locations), choose)->start();
  }

  // The scene's components exist when the operation ends, or without activateOnLoad after Scenes::activate().
  // Releasing the operation also unloads the scene.
  static Operation<Ref<Scene>> loadScene(std::string key, LoadMode mode, bool activateOnLoad = true);
  static Operation<Ref<Scene>> unloadScene(Operation<Ref<Scene>> loaded);

  static inline BackgroundLoading background;
  static Task<> unloadUnused();  // Only waits for the next frame, because unused assets are never kept.

 private:
  static Operation<Locations> locations(Keys keys, MergeMode mode, const std::type_info& type);
};

}  // namespace engine
