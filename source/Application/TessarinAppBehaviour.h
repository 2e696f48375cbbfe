#pragma once
#include "framework/Application/ApplicationBehaviour.h"

namespace Aldoran::QualitySettings {
class QualitySettingsConfiguration;
}
namespace Aldoran::UI {
class ViewControllerBehaviour;
}

namespace Tessarin {

class AudioUtils;
class PersistentViewProvider;
class TessarinSessionBehaviour;

struct TessarinAppFields {
  Ref<TessarinSessionBehaviour> _sessionTemplate;
  Ref<PersistentViewProvider> _persitantViewProvider;
  Ref<Aldoran::UI::ViewControllerBehaviour> _viewControllerBehaviour;
  Ref<SceneObject> _fakeSplashScreenView;
  Ref<SceneObject> _debugMenuRoot;
  Ref<AudioUtils> _audioUtils;
  Ref<Aldoran::QualitySettings::QualitySettingsConfiguration> _qualitySettingsConfiguration;
};

// A component in the first scene with everything that is authored for the whole run. Only its own object
// survives that scene, so everything to which it refers must be below it.
class TessarinAppBehaviour final : public Aldoran::Application::ApplicationBehaviour, TessarinAppFields {
 public:
  const auto& GetSessionTemplate() const { return _sessionTemplate; }
  const auto& GetPersistentViewProvider() const { return _persitantViewProvider; }
  const auto& GetViewControllerBehaviour() const { return _viewControllerBehaviour; }
  const auto& GetFakeSplashScreenView() const { return _fakeSplashScreenView; }
  const auto& GetDebugMenuRoot() const { return _debugMenuRoot; }
  const auto& GetQualitySettingsConfiguration() const { return _qualitySettingsConfiguration; }

 protected:
  void onCreated() override;

 private:
  Aldoran::Application::BaseApplication& GetOrCreateApplication() override;
};

}  // namespace Tessarin
