#include "Application/TessarinSession.h"

#include "Application/TessarinSessionBehaviour.h"
#include "State/StartUp/RootState.h"
#include "Utilities/Loggers.h"
#include "engine/scene/Instantiate.h"
#include "framework/DependencyResolution/Resolver.h"

namespace Tessarin {

Steps TessarinSession::Load() {
  _container = Resolver::CreateContainer("TessarinSession");
  const SceneObject& original = _sessionTemplate->object();
  instantiate(original).setName(original.name());
  return {};
}

Steps TessarinSession::OnPartnerReady() {
  _stateMachine = std::make_shared<StateMachine>();
  _stateMachine->SetLogger(Loggers::Flow);
  _stateMachine->SetTraceLevel(Aldoran::HSM::TraceLevel::Basic);
  _stateMachine->Init<RootState>(this);
  return {};
}

void TessarinSession::OnUpdate() {
  if (_stateMachine) _stateMachine->Update(Loop::delta());
}

Steps TessarinSession::Unload() {
  _stateMachine = nullptr;
  try {
    if (_container) _container->Dispose();
  } catch (...) {  // everything is disposed all the same, and the next session has to come
    logError(std::current_exception(), "a service of the session could not be disposed");
  }
  return {};
}

}  // namespace Tessarin
