#pragma once
#include "engine/assets/AssetUse.h"

namespace engine {

// The folder assets/resources: what the game loads by path and type, such as its settings. A loaded asset
// stays in memory until Asset::destroy().
class ResourceFolder {
 public:
  // Returns null when there is no such file, or it holds no T. Throws the first error in the file.
  template <class T>
  static Ref<T> load(std::string_view path) {
    const std::optional<AssetUse> use = find(path);
    return use ? use->find<T>() : nullptr;
  }
  template <class T>
  static Task<Ref<T>> loadLater(std::string path) {
    co_await nextFrame();
    co_return load<T>(path);
  }

 private:
  static std::optional<AssetUse> find(std::string_view path);
};

}  // namespace engine
