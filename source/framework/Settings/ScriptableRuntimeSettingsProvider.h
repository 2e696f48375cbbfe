#pragma once
#include "engine/assets/Asset.h"
#include "engine/assets/ResourceFolder.h"
#include "framework/Settings/ISettingsProvider.h"
#include "framework/Settings/SettingsUtils.h"

namespace Aldoran {

namespace Settings {

// Loads a module's settings from assets/resources. All that a module needs:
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
// and, unless the defaults will do, assets/resources/Aldoran.Wallet.Settings.json:
//
//   {"type": "Aldoran::Wallet::Settings", "_autoPredictRefills": false}
//
// Others get them by container.GetInstance<ISettingsProvider<Settings>>()->Get(). Where they shall only know an
// interface, it is TSettings, and the asset comes second.
template <class TSettings, std::derived_from<Asset> TSettingsScriptable = TSettings>
  requires std::derived_from<TSettingsScriptable, TSettings>
class ScriptableRuntimeSettingsProvider : public Service, public ISettingsProvider<TSettings> {
 public:
  ScriptableRuntimeSettingsProvider()
      : ScriptableRuntimeSettingsProvider(GetDefaultPath(typeid(TSettingsScriptable))) {}
  explicit ScriptableRuntimeSettingsProvider(std::string relativePath)  // without ".json"
      : _relativePath(std::move(relativePath)) {}

  Ref<TSettings> Get() override {
    if (!_instance) _instance = ResourceFolder::load<TSettingsScriptable>(_relativePath);
    if (!_instance) {
      const auto& type = typeid(TSettingsScriptable);
      _instance = &Asset::create<TSettingsScriptable>(GetDefaultPath(type));
    }
    return _instance;
  }
  Task<Ref<TSettings>> GetAsync() override {
    if (!_instance) co_await ResourceFolder::loadLater<TSettingsScriptable>(_relativePath);
    co_return Get();
  }

  void Unload() override {
    if (_instance) _instance->destroy();
    _instance = nullptr;
  }
  void Dispose() override { Unload(); }

 private:
  std::string _relativePath;
  Ref<TSettingsScriptable> _instance;
};

}  // namespace Settings

using Settings::ScriptableRuntimeSettingsProvider;

}  // namespace Aldoran
