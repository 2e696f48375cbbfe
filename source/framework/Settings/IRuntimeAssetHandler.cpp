/*
 * Serves assets from the resource folder through one shared handler, either at once or as a task.
 */
#include "framework/Settings/IRuntimeAssetHandler.h"

#include "engine/assets/ResourceFolder.h"

namespace Aldoran::Settings {

const std::shared_ptr<ResourcesAssetHandler>& ResourcesAssetHandler::Instance() {
  // Created by the first call; the static keeps a reference, so the handler outlives its users'
  // pointers.
  static const auto instance = std::make_shared<ResourcesAssetHandler>();
  return instance;
}

Ref<Asset> ResourcesAssetHandler::Get(const std::string& path) { return ResourceFolder::load<Asset>(path); }

Task<Ref<Asset>> ResourcesAssetHandler::GetAsync(std::string path) {
  return ResourceFolder::loadLater<Asset>(std::move(path));
}

}  // namespace Aldoran::Settings
