/*
 * Supplies QualitySettingsManager with its logger when its dependencies are resolved, and
 * instantiates the reflection classes for the manager, the handler and the two quality assets.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/QualitySettings/QualitySettingsManager.h"

namespace Aldoran::QualitySettings {

class DependencyResolution {
 public:
  class AldoranLoggerResolutionHandler : public DefaultResolutionHandler<QualitySettingsManager> {
    void ResolveDependencies(Container&, const std::string& tag, QualitySettingsManager& manager) override {
      // The tag becomes part of the logger's name, so that messages of differently tagged managers
      // can be told apart: "Menu" gives "QualitySettings - Menu", an empty tag just
      // "QualitySettings".
      manager.SetLogger(GetLoggerInstance(tag.empty() ? "QualitySettings" : "QualitySettings - " + tag));
    }
  };
};

}  // namespace Aldoran::QualitySettings

template struct reflect::Class<
    Aldoran::QualitySettings::DependencyResolution::AldoranLoggerResolutionHandler>;
template struct reflect::Class<Aldoran::QualitySettings::QualitySettingsManager>;
// The asset classes also name their base and the struct that holds their fields.
template struct reflect::Class<Aldoran::QualitySettings::QualityProperties, engine::Asset,
                               Aldoran::QualitySettings::QualityPropertiesFields>;
template struct reflect::Class<Aldoran::QualitySettings::QualitySettingsConfiguration, engine::Asset,
                               Aldoran::QualitySettings::QualitySettingsConfigurationFields>;
