#pragma once
#include "engine/assets/Asset.h"
#include "engine/tasks/Service.h"

namespace Aldoran::Settings {

// Loads the asset of a settings provider.
class IRuntimeAssetHandler {
 public:
  virtual ~IRuntimeAssetHandler() = default;

  // Returns null when there is no asset at the path.
  virtual Ref<Asset> Get(const std::string& path) = 0;
  virtual Task<Ref<Asset>> GetAsync(std::string path) = 0;
  virtual void Unload(Asset& asset) = 0;
};

// Loads from assets/resources.
class ResourcesAssetHandler final : public Service, public IRuntimeAssetHandler {
 public:
  static const std::shared_ptr<ResourcesAssetHandler>& Instance();

  Ref<Asset> Get(const std::string& path) override;
  Task<Ref<Asset>> GetAsync(std::string path) override;
  void Unload(Asset& asset) override { asset.destroy(); }
};

}  // namespace Aldoran::Settings
