/*
 * Gives an asset made during the game a file of its own, so that it is kept and ended through
 * AssetMemory, and logs what its callbacks throw.
 */
#include "engine/assets/Asset.h"

#include "engine/assets/AssetMemory.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Asset>;

namespace engine {

void Asset::adopt(Asset* asset, std::string name) {
  const auto file = std::make_shared<AssetFile>(std::string());
  file->add(std::unique_ptr<Asset>(asset));
  // Named before enable(), so that code run from there finds the name.
  asset->name_ = std::move(name);
  AssetMemory::keep(AssetUse(file));
  file->enable();
}

void Asset::call(const char* name, void (Asset::*callback)()) noexcept {
  try {
    (this->*callback)();
  } catch (...) {
    // Assets from adopt() have an empty path, so their message names no file.
    const std::string place = file_ && !file_->path.empty() ? " in " + file_->path : "";
    logError(std::current_exception(), std::string(name) + " of \"" + name_ + "\" failed" + place, this);
  }
}

void Asset::destroy() {
  if (!file_) return;  // it goes already
  AssetFile& file = *file_;
  AssetMemory::end(file.take(*this));
  AssetMemory::forget(file);
}

}  // namespace engine
