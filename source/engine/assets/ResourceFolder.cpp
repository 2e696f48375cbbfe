#include "engine/assets/ResourceFolder.h"

#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetMemory.h"
#include "engine/device/Files.h"

namespace engine {

std::optional<AssetUse> ResourceFolder::find(std::string_view path) {
  const auto file = AssetFolder::find(Files::inside("resources", path));
  if (!file) return std::nullopt;
  AssetUse use = AssetUse::of(*file);
  AssetMemory::keep(use);
  return use;
}

}  // namespace engine
