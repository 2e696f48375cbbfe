#pragma once
#include "engine/assets/Asset.h"
#include "framework/Settings/IRuntimeAssetHandler.h"
#include "framework/Settings/ISettingsProvider.h"
#include "framework/Settings/SettingsUtils.h"

namespace Aldoran {

namespace Settings {

// Loads a module's settings from assets/resources. A module has to write only this:
//
//   struct SettingsFields {
//     bool _autoPredictRefills = true;
//   };
//   class Settings : public Asset, SettingsFields {
//    public:
//     bool AutoPredictRefills() const { return _autoPredictRefills; }
//   };
//   using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;
//
// in the .cpp
//
//   template struct reflect::Class<Aldoran::Wallet::Settings, engine::Asset, Aldoran::Wallet::SettingsFields>;
//   template struct reflect::Class<Aldoran::Wallet::SettingsProvider>;
//
// and, unless the default values are right, assets/resources/Aldoran.Wallet.Settings.json:
//
//   {"type": "Aldoran::Wallet::Settings", "_autoPredictRefills": false}
//
// Other code reads them with container.GetInstance<ISettingsProvider<Settings>>()->Get(). When it must only
// know an interface, the interface is TSettings, and the asset's class is the second parameter.
template <class TSettings, std::derived_from<Asset> TSettingsScriptable = TSettings>
  requires std::derived_from<TSettingsScriptable, TSettings>
class ScriptableRuntimeSettingsProvider : public Service, public ISettingsProvider<TSettings> {
 public:
  explicit ScriptableRuntimeSettingsProvider(
      std::shared_ptr<IRuntimeAssetHandler> assetHandler = ResourcesAssetHandler::Instance(),
      std::string relativePath = GetDefaultPath(typeid(TSettingsScriptable)))
      : _assetHandler(std::move(assetHandler)), _relativePath(std::move(relativePath)) {}
  explicit ScriptableRuntimeSettingsProvider(std::string relativePath)  // The path has no ".json".
      : ScriptableRuntimeSettingsProvider(ResourcesAssetHandler::Instance(), std::move(relativePath)) {}

  Ref<TSettings> Get() override {
    if (!_instance) Keep(_assetHandler->Get(_relativePath));
    return _instance;
  }

  Task<Ref<TSettings>> GetAsync() override {
    if (!_instance) Keep(co_await _assetHandler->GetAsync(_relativePath));
    co_return _instance;
  }

  void Unload() override {
    if (_instance) _assetHandler->Unload(*_instance);
    _instance = nullptr;
  }

  void Dispose() override { Unload(); }

 private:
  // When the asset is missing or has the wrong class, the settings have their default values.
  void Keep(const Ref<Asset>& loaded) {
    if (auto* settings = dynamic_cast<TSettingsScriptable*>(loaded.get())) _instance = settings;
    if (!_instance)
      _instance = &Asset::create<TSettingsScriptable>(GetDefaultPath(typeid(TSettingsScriptable)));
  }

  std::shared_ptr<IRuntimeAssetHandler> _assetHandler;
  std::string _relativePath;
  Ref<TSettingsScriptable> _instance;
};

}  // namespace Settings

using Settings::ScriptableRuntimeSettingsProvider;

}  // namespace Aldoran
