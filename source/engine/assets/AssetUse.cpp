#include "engine/assets/AssetUse.h"

#include <unordered_set>

#include "engine/assets/AssetMemory.h"
#include "engine/assets/AssetReader.h"
#include "engine/core/TypeName.h"

namespace engine {

AssetUse::AssetUse(const std::shared_ptr<AssetFile>& file) : files_{file} {
  std::unordered_set<const AssetFile*> known{file.get()};
  for (std::size_t i = 0; i < files_.size(); ++i)
    for (const auto& reference : files_[i]->references)
      if (auto next = reference.lock(); next && known.insert(next.get()).second)
        files_.push_back(std::move(next));
}

AssetUse AssetUse::of(const std::string& path) {
  const auto file = AssetMemory::find(path);
  return file ? AssetUse(file) : AssetReader().read(path);
}

void AssetUse::throwMissing(const std::type_info& type) const {
  throw NotFoundError("there is no " + typeName(type) + " in " + file().path);
}

}  // namespace engine
