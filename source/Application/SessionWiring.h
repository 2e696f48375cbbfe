#pragma once
#include "State/SessionServices.h"

namespace Tessarin {

class BackButtonController;
class FeatureDisableController;
class GameNotifications;
class TessarinApplication;
class TessarinSessionBehaviour;
class TessarinStateMachine;

// All that a session owns outside of its container.
struct SessionParts {
  SessionServices services;
  std::shared_ptr<FeatureDisableController> featureDisableController;
  std::shared_ptr<GameNotifications> gameNotifications;
  std::shared_ptr<BackButtonController> backButtonController;
  std::shared_ptr<TessarinStateMachine> stateMachine;
};

// Creates the services of a session and gives each of them what it needs, all in one frame; the state machine
// comes last. A new service joins the group that it belongs to, after those that it builds on.
class SessionWiring {
 public:
  SessionWiring(const TessarinApplication& application, const TessarinSessionBehaviour& behaviour,
                Container& container, SessionParts& parts)
      : _application(application), _behaviour(behaviour), _container(container), _parts(parts) {}

  void Run();  // after an error, what was made until then stands in the parts

 private:
  void TakeWhatIsGiven();
  void WireContent();
  void WireSprites();
  void WirePlayerData();
  void WireAnalytics();
  void WireUserInterface();
  void WireLogin();
  void WireToastsAndSharing();
  void WireNotifications();
  void WireStateMachine();

  const TessarinApplication& _application;
  const TessarinSessionBehaviour& _behaviour;
  Container& _container;
  SessionParts& _parts;
  SessionServices& _services = _parts.services;
};

}  // namespace Tessarin
