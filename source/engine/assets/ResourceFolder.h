#pragma once
#include "engine/assets/AssetUse.h"

namespace engine {

// assets/resources: what the game loads by path and type, such as its settings. It stays in memory until it
// is destroyed (Asset::destroy()).
class ResourceFolder {
 public:
  // None when there is no such file, or it holds no T. Throws what is wrong with the file.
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
