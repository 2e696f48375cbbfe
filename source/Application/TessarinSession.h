#pragma once
#include "Application/SessionWiring.h"
#include "Core/RebootController.h"
#include "framework/Application/BaseApplicationSession.h"

namespace Tessarin {

class TessarinApplication;
class TessarinSessionBehaviour;

// Owns the services that end with the session, and the state machine that runs the game. SessionWiring
// creates them.
class TessarinSession final : public Aldoran::Application::BaseApplicationSession,
                              public IRebootHandler,
                              public IUnpauseListener,
                              public IQuitListener {
 public:
  // The container tag of the objects that the session's screens use.
  static constexpr const char* kSessionTag = "SessionUI";

  // The count is the number of earlier sessions in this run of the program.
  TessarinSession(Ref<TessarinSessionBehaviour> sessionTemplate, int sessionCount)
      : _sessionTemplate(std::move(sessionTemplate)), _sessionCount(sessionCount) {}

  int GetSessionCount() const { return _sessionCount; }
  // Both are null unless the session is loaded.
  Container* GetContainer() const { return _container.get(); }
  TessarinStateMachine* GetStateMachine() const { return _wiring.GetStateMachine(); }

  Task<> TriggerBeforeReboot() override;
  Task<> TriggerReboot() override;  // Ends when the next session is loaded.

 protected:
  Steps Load() override;
  Steps OnPartnerReady() override;
  void OnUpdate() override;
  Steps Unload() override;

 private:
  void OnUnpause() override { ProcessLastRespondedNotification(); }
  void OnQuit() override;

  TessarinApplication& GetApplication() const;
  TessarinSessionBehaviour& GetPartner() const;
  void StartAttribution();
  void ProcessLastRespondedNotification() const;
  void DisposeServices();

  Ref<TessarinSessionBehaviour> _sessionTemplate;
  int _sessionCount;
  std::shared_ptr<Container> _container;
  SessionWiring _wiring;
};

}  // namespace Tessarin
