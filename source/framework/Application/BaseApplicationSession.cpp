/*
 * Takes a session through its states: loading ends after a SessionBehaviour has registered as
 * partner, and unloading destroys that partner's object.
 */
#include "framework/Application/BaseApplicationSession.h"

#include "engine/scene/SceneObject.h"
#include "framework/Application/BaseApplication.h"
#include "framework/Application/SessionBehaviour.h"

namespace Aldoran::Application {

BaseApplication& BaseApplicationSession::GetApplication() const { return *_application; }
void BaseApplicationSession::SetApplication(BaseApplication& application) { _application = &application; }

Steps BaseApplicationSession::DoLoad() {
  _state = ApplicationSessionState::Loading;
  co_yield Load();
  // Waits for the behaviour that Load() puts into the scene; without one, loading never ends.
  co_yield until([this] { return static_cast<bool>(_partner); });
  co_yield OnPartnerReady();
  _state = ApplicationSessionState::Loaded;
}

Steps BaseApplicationSession::DoUnload() {
  _state = ApplicationSessionState::Unloading;
  co_yield Unload();
  if (_partner) _partner->object().destroy();
  // Unloaded, and with it a following session, comes no earlier than the frame after the destroy
  // call.
  co_yield frame;
  _state = ApplicationSessionState::Unloaded;
}

void BaseApplicationSession::OnUpdate(float) {
  // Updates can arrive before the partner does, because the application registers the session
  // before loading it.
  if (_partner && _partner->activeAndEnabled()) OnUpdate();
}

void BaseApplicationSession::SetPartner(SessionBehaviour& partner) {
  if (_partner) throw StateError("Can't set multiple partner behaviours on application session.");
  _partner = &partner;
  partner.object().surviveSceneLoads();
}

}  // namespace Aldoran::Application
