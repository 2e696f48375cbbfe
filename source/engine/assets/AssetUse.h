#pragma once
#include "engine/assets/AssetFile.h"

namespace engine {

// Keeps a file of authored data in memory, with all that its references lead to.
class AssetUse {
 public:
  AssetUse() = default;
  explicit AssetUse(const std::shared_ptr<AssetFile>& file);

  // Reads the file unless it is in memory. Throws the first error in it or in a file that it refers to.
  static AssetUse of(const std::string& path);

  AssetFile& file() const { return *files_.front(); }

  template <class T>
  Ref<T> find() const {  // Returns null when the file holds no T.
    T* found = nullptr;
    file().offer([&](Tracked& object) { return (found = dynamic_cast<T*>(&object)) != nullptr; });
    return found;
  }
  template <class T>
  Ref<T> get() const {
    Ref<T> found = find<T>();
    if (!found) throwMissing(typeid(T));
    return found;
  }

 private:
  [[noreturn]] void throwMissing(const std::type_info& type) const;
  std::vector<std::shared_ptr<AssetFile>> files_;
};

}  // namespace engine
