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
  Ref<BlurredScreenshotter> _blurredScreenshotter;  // When it is null, nothing is blurred behind popups.
  Ref<GoBackConfiguration> _goBackConfiguration;
  Ref<FontManager> _fontManager;
  Ref<GameObjectPoolerAsset> _gameObjectPoolerAsset;
};

// Everything that is authored for a session, on an object template of which every session gets a copy. Below
// it are the session's ViewControllerBehaviour and, beside that, an AddressableViewProvider.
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
