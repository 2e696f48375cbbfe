#pragma once
#include "framework/Application/BaseApplicationSession.h"

namespace Tessarin {

class TessarinSessionBehaviour;

// Owns the services that end with the session, and the state machine that runs the game.
class TessarinSession final : public Aldoran::Application::BaseApplicationSession {
 public:
  // How many sessions there were before in this run.
  TessarinSession(Ref<TessarinSessionBehaviour> sessionTemplate, int sessionCount)
      : _sessionTemplate(std::move(sessionTemplate)), _sessionCount(sessionCount) {}

  int GetSessionCount() const { return _sessionCount; }
  // Both are null until the session is loaded.
  Container* GetContainer() const { return _container.get(); }
  StateMachine* GetStateMachine() const { return _stateMachine.get(); }

 protected:
  Steps Load() override;
  Steps OnPartnerReady() override;
  void OnUpdate() override;
  Steps Unload() override;

 private:
  Ref<TessarinSessionBehaviour> _sessionTemplate;
  int _sessionCount;
  std::shared_ptr<Container> _container;
  std::shared_ptr<StateMachine> _stateMachine;
};

}  // namespace Tessarin
