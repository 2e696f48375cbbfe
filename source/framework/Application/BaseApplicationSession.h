#pragma once
#include "engine/tasks/Steps.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace Aldoran::Application {

class BaseApplication;
class SessionBehaviour;

enum class ApplicationSessionState : std::int32_t { None, Loading, Loaded, Unloading, Unloaded };

// The game from its start or a reboot to the next reboot. It loads once and unloads once. The application
// also registers it with the lifecycle dispatcher, for all listener interfaces that it implements.
//
// The hooks do nothing by default. Load() has to put a SessionBehaviour into the scene.
class BaseApplicationSession : public Service, public IUpdateListener {
 public:
  ApplicationSessionState GetState() const { return _state; }

 protected:
  BaseApplication& GetApplication() const;
  SessionBehaviour* GetPartner() const { return _partner.get(); }

  virtual Steps Load() { return {}; }
  virtual Steps OnPartnerReady() { return {}; }
  virtual void OnUpdate() {}             // Called every frame while the behaviour is switched on.
  virtual Steps Unload() { return {}; }  // After it ends, the behaviour's object is destroyed.

 private:
  friend BaseApplication;
  friend SessionBehaviour;
  void SetApplication(BaseApplication& application);
  void SetPartner(SessionBehaviour& partner);
  Steps DoLoad();
  Steps DoUnload();
  void OnUpdate(float deltaTime) final;

  Ref<BaseApplication> _application;
  Ref<SessionBehaviour> _partner;
  ApplicationSessionState _state = ApplicationSessionState::None;
};

}  // namespace Aldoran::Application
