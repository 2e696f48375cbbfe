#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/Application/BaseApplication.h"

namespace Aldoran::Network {
class IJSONSerializer;
}

namespace Tessarin {

class DeltaDNAController;
class TessarinAppBehaviour;
class TessarinPersistentUISubsystem;
class TessarinWebRequestOperationProvider;

// The root of the game: it prepares everything that lives as long as the program, and creates the sessions.
class TessarinApplication final : public Aldoran::Application::BaseApplication {
 public:
  TessarinApplication();
  static TessarinApplication& Instance() { return GetOrCreate<TessarinApplication>(); }

  // The services that outlive the sessions. They are null before the boot, and complete before the first
  // session is created.
  const std::shared_ptr<TessarinPersistentUISubsystem>& GetUI() const { return _ui; }
  const std::shared_ptr<ILocalizationProvider>& GetLocalizationProvider() const {
    return _localizationProvider;
  }
  const std::shared_ptr<Aldoran::Network::IJSONSerializer>& GetJSONSerializer() const {
    return _jsonSerializer;
  }
  const std::shared_ptr<TessarinWebRequestOperationProvider>& GetOperationProvider() const {
    return _operationProvider;
  }
  const std::shared_ptr<DeltaDNAController>& GetDeltaDNAController() const { return _deltaDNAController; }

  // The view that the player sees until the first session is ready, which destroys it.
  Ref<SceneObject> GetFakeSplashScreenView() const;

 protected:
  Steps Load() override;
  Steps OnPartnerReady() override;
  Steps OnSessionPreLoad() override;
  Steps OnSessionPreUnload() override;
  std::shared_ptr<Aldoran::Application::BaseApplicationSession> CreateSession() override;

 private:
  static void OnBoot();
  TessarinAppBehaviour& GetPartner() const;
  void PrepareServices();
  Steps DisplayATTCR();

  std::shared_ptr<Aldoran::Network::IJSONSerializer> _jsonSerializer;
  std::shared_ptr<ILocalizationProvider> _localizationProvider;
  std::shared_ptr<TessarinWebRequestOperationProvider> _operationProvider;
  std::shared_ptr<DeltaDNAController> _deltaDNAController;
  std::shared_ptr<TessarinPersistentUISubsystem> _ui;
  int _sessionCount = 0;
};

}  // namespace Tessarin
