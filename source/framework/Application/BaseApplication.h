#pragma once
#include "engine/tasks/Steps.h"
#include "framework/Lifecycle/LifecycleDispatcher.h"

namespace Aldoran {
class IAsyncOperation;
}

namespace Aldoran::Application {

class ApplicationBehaviour;
class BaseApplicationSession;

enum class ApplicationState : std::int32_t { None, Booting, Booted, Rebooting };

// The game for as long as its process runs. It boots once, and runs one session at a time, which a reboot
// replaces by a new one. The game derives its own class and boots it in a boot method:
//
//   BaseApplication::Boot<TessarinApplication>();
//
// A component in the first scene, the application's behaviour (ApplicationBehaviour.h), calls it in each
// frame. The application passes that on to the lifecycle dispatcher, which everybody finds in the global
// container.
//
// These hooks do nothing by default. Each ends before the next one begins:
//
//   boot           Load, OnPartnerReady, then the first session
//   new session    CreateSession, OnSessionPreLoad, the session loads, OnSessionPostLoad
//   reboot         OnSessionPreUnload, the old session unloads, OnSessionPostUnload, then a new session
//
// An error in a hook is logged and ends the boot or reboot there. The operation counts as done, and the state
// stays; Reboot() may be called again.
class BaseApplication : public Service {
 public:
  template <std::derived_from<BaseApplication> T>
  static std::shared_ptr<IAsyncOperation> Boot() {
    return GetOrCreate<T>().StartLoad();
  }
  static std::shared_ptr<IAsyncOperation> Reboot();

  static const std::string& GetName();     // The name that the player sees.
  static const std::string& GetVersion();  // "1.0.0"

  // Returns ApplicationState::None before the boot.
  static ApplicationState GetState();
  static bool HasFailedToLoad();  // Whether an error has ended the boot or the last reboot.
  static std::shared_ptr<BaseApplicationSession> GetSession();
  static std::shared_ptr<ILifecycleDispatcher> GetLifecycle();

  template <std::derived_from<BaseApplication> T>
  static T& GetOrCreate() {
    if (!sInstance) sInstance = std::make_shared<T>();
    return dynamic_cast<T&>(*sInstance);
  }

 protected:
  BaseApplication();

  ApplicationBehaviour* GetPartner() const { return _partner.get(); }

  virtual Steps Load() { return {}; }
  virtual Steps OnPartnerReady() { return {}; }
  virtual Steps OnSessionPreLoad() { return {}; }
  virtual Steps OnSessionPostLoad() { return {}; }
  // These two are called before and after the listeners' update, in every frame.
  virtual void OnPreUpdate() {}
  virtual void OnPostUpdate() {}
  virtual Steps OnSessionPreUnload() { return {}; }
  virtual Steps OnSessionPostUnload() { return {}; }
  virtual std::shared_ptr<BaseApplicationSession> CreateSession() = 0;

 private:
  friend ApplicationBehaviour;
  void SetPartner(ApplicationBehaviour& partner);
  void Update();

  std::shared_ptr<IAsyncOperation> StartLoad();
  std::shared_ptr<IAsyncOperation> StartReload();
  Steps DoLoad();
  Steps DoReload();
  Steps LoadNewSession();
  Steps UnloadSession();

  static void ShutDown();
  static const LoopHook atShutDown;
  static inline std::shared_ptr<BaseApplication> sInstance;

  std::shared_ptr<Lifecycle::LifecycleDispatcher> _lifecycleDispatcher;
  std::shared_ptr<BaseApplicationSession> _currentSession;
  ApplicationState _currentState = ApplicationState::None;
  std::shared_ptr<SimpleRoutine> _currentRoutine;
  Ref<ApplicationBehaviour> _partner;
};

}  // namespace Aldoran::Application
