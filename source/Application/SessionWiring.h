#pragma once
#include "State/SessionServices.h"

namespace Aldoran {
class ErrorCollector;
}

namespace Tessarin {

class BackButtonController;
class FeatureDisableController;
class GameNotifications;
class TessarinApplication;
class TessarinSessionBehaviour;
class TessarinStateMachine;
class UICallToActionController;

// Creates the services of a session and its state machine, gives each of them what it needs, and disposes them.
//
// To add a service, put it into SessionServices, and create it in the Wire…() function of its group, after
// the services that it uses. If it is disposable, also add it to DisposeServices().
class SessionWiring {
 public:
  // The record may already contain services that the session has created while it was loading.
  explicit SessionWiring(SessionServices services = {});

  // Does everything in one frame. After an error, the services that exist already stay until Dispose().
  void Build(const TessarinApplication& application, const TessarinSessionBehaviour& behaviour,
             Container& container);
  // Disposes all services even if some fail, and then throws. The container is not included.
  void Dispose();

  SessionServices& GetServices() const { return *_services; }
  // Both are null before Build().
  TessarinStateMachine* GetStateMachine() const { return _stateMachine.get(); }
  BackButtonController* GetBackButtonController() const { return _backButtonController.get(); }

 private:
  void TakeWhatIsGiven(const TessarinApplication& application, const TessarinSessionBehaviour& behaviour);
  void WireContent(Container& container);
  void WirePlayerData(Container& container);
  void WireAnalytics(Container& container);
  void WireSprites();
  void WireUserInterface(Container& container, const TessarinSessionBehaviour& behaviour);
  void WireStoreAndLogin(Container& container);
  void WireToastsAndTutorial(Container& container);
  void WireNotifications(Container& container);
  void WireStateMachine();
  void WireAdverts();
  void WireAssets();
  void WireNavigation();
  void WireMenuServices();
  void StartStateMachine();

  void RegisterTutorialDependencies() const;
  void DisposeServices(Aldoran::ErrorCollector& errors) const;

  std::shared_ptr<SessionServices> _services;
  // No state uses these.
  std::shared_ptr<FeatureDisableController> _featureDisableController;
  std::shared_ptr<GameNotifications> _gameNotifications;
  std::shared_ptr<UICallToActionController> _callToActionController;
  std::shared_ptr<BackButtonController> _backButtonController;
  std::shared_ptr<TessarinStateMachine> _stateMachine;
};

}  // namespace Tessarin
