#pragma once
#include "framework/Application/SessionBehaviour.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class ErrorHandler;
class BlurredScreenshotter;
class FontManager;
class GameObjectPoolerAsset;
struct GoBackConfiguration;

struct TessarinSessionFields {
  Ref<ErrorHandler> _errorHandler;
  Ref<Camera> _uiCamera;
  Ref<SceneObject> _audioListener;
  Ref<BlurredScreenshotter> _blurredScreenshotter;  // without one, nothing is blurred behind popups
  Ref<GoBackConfiguration> _goBackConfiguration;
  Ref<FontManager> _fontManager;
  Ref<GameObjectPoolerAsset> _gameObjectPoolerAsset;
};

// On the object template of which every session has a copy, with everything that is authored for a session.
// Somewhere below it stands the session's ViewControllerBehaviour, with an AddressableViewProvider beside it.
class TessarinSessionBehaviour final : public Aldoran::Application::SessionBehaviour, TessarinSessionFields {
 public:
  const auto& GetErrorHandler() const { return _errorHandler; }
  const auto& GetUICamera() const { return _uiCamera; }
  const auto& GetAudioListener() const { return _audioListener; }
  const auto& GetBlurredScreenshotter() const { return _blurredScreenshotter; }
  const auto& GetGoBackConfiguration() const { return _goBackConfiguration; }
  const auto& GetFontManager() const { return _fontManager; }
  const auto& GetGameObjectPoolerAsset() const { return _gameObjectPoolerAsset; }
};

}  // namespace Tessarin
