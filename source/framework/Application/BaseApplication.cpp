/*
 * Runs the application's life as routines: a boot loads once, waits for the scene's behaviour and
 * starts the first session, while a reboot only replaces the session. _currentRoutine holds the
 * latest boot or reboot and _currentState its progress; they decide which calls are allowed and
 * whether loading has failed. The static functions for state and session work through sInstance,
 * which GetOrCreate() fills and ShutDown() clears. A session is registered with the lifecycle
 * dispatcher before it loads, and Update() feeds that dispatcher.
 */
#include "framework/Application/BaseApplication.h"

#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "framework/Application/ApplicationBehaviour.h"
#include "framework/Application/BaseApplicationSession.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/ExtendedRoutines/AsyncOperation.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Aldoran::Application {

using ExtendedRoutines::AsyncOperation;

// Drops the shared instance at this place of the loop; GetState() then returns None again, and
// GetSession() and GetLifecycle() return null.
const LoopHook BaseApplication::atShutDown(LoopPlace::ShutDownServices, &BaseApplication::ShutDown);

BaseApplication::BaseApplication()
    : _lifecycleDispatcher(std::make_shared<Lifecycle::LifecycleDispatcher>()) {
  // GetOrCreate() assigns sInstance only after this constructor returns, so its own object passes
  // the check.
  if (sInstance) throw StateError("An application instance already exists, only one can be created.");
  _lifecycleDispatcher->SetLogger(GetLoggerInstance("Application - Lifecycle"));
  Resolver::RegisterInstance<ILifecycleDispatcher>(_lifecycleDispatcher);
}

void BaseApplication::ShutDown() { sInstance = nullptr; }

const std::string& BaseApplication::GetName() { return Device::facts().product; }
const std::string& BaseApplication::GetVersion() { return Device::facts().version; }

ApplicationState BaseApplication::GetState() {
  return sInstance ? sInstance->_currentState : ApplicationState::None;
}
bool BaseApplication::HasFailedToLoad() {
  // DoLoad() and DoReload() set Booted as their last step, so a finished routine in another state
  // was ended by an error.
  return sInstance && sInstance->_currentRoutine && SafeFinished(sInstance->_currentRoutine) &&
         sInstance->_currentState != ApplicationState::Booted;
}
std::shared_ptr<BaseApplicationSession> BaseApplication::GetSession() {
  return sInstance ? sInstance->_currentSession : nullptr;
}
std::shared_ptr<ILifecycleDispatcher> BaseApplication::GetLifecycle() {
  return sInstance ? sInstance->_lifecycleDispatcher : nullptr;
}

std::shared_ptr<IAsyncOperation> BaseApplication::Reboot() {
  if (!sInstance) throw StateError("Can't reboot the application : it was never booted. Use boot first.");
  return sInstance->StartReload();
}

std::shared_ptr<IAsyncOperation> BaseApplication::StartLoad() {
  // A failed boot leaves Booting behind, so only Reboot() can try again.
  if (_currentState != ApplicationState::None)
    throw StateError("Can't boot the application : it is already booting or was already booted.");
  _currentRoutine = SimpleRoutine::StartRoutine(DoLoad(), "Boot");
  return std::make_shared<AsyncOperation>(_currentRoutine);
}

std::shared_ptr<IAsyncOperation> BaseApplication::StartReload() {
  // The boot shares _currentRoutine, so this also refuses a reboot while the boot is running.
  if (!SafeFinished(_currentRoutine))
    throw StateError("Can't reload the application : it is already loading.");
  _currentRoutine = SimpleRoutine::StartRoutine(DoReload(), "Reboot", _partner);
  return std::make_shared<AsyncOperation>(_currentRoutine);
}

Steps BaseApplication::DoLoad() {
  _currentState = ApplicationState::Booting;
  co_yield Load();
  // ApplicationBehaviour::onCreated() sets the partner, before or after Load() ends. Without such
  // a component the boot stays here.
  co_yield until([this] { return static_cast<bool>(_partner); });
  co_yield OnPartnerReady();
  co_yield LoadNewSession();
  _currentState = ApplicationState::Booted;
}

Steps BaseApplication::DoReload() {
  _currentState = ApplicationState::Rebooting;
  co_yield LoadNewSession();
  _currentState = ApplicationState::Booted;
}

Steps BaseApplication::LoadNewSession() {
  co_yield UnloadSession();
  // Must be stored before loading, because SessionBehaviour::onCreated() finds the session through
  // GetSession().
  _currentSession = CreateSession();
  _currentSession->SetApplication(*this);
  _lifecycleDispatcher->Register(_currentSession.get());
  co_yield OnSessionPreLoad();
  co_yield _currentSession->DoLoad();
  co_yield OnSessionPostLoad();
}

Steps BaseApplication::UnloadSession() {
  if (!_currentSession) co_return;
  co_yield OnSessionPreUnload();
  co_yield _currentSession->DoUnload();
  co_yield OnSessionPostUnload();
  // The dispatcher was given a plain pointer, so the session is unregistered before its reference
  // is dropped.
  _lifecycleDispatcher->Unregister(_currentSession.get());
  _currentSession = nullptr;
}

void BaseApplication::SetPartner(ApplicationBehaviour& partner) {
  if (_partner) {
    partner.setEnabled(false);  // it would tell everything a second time
    throw StateError("Can't set multiple partner behaviours on application.");
  }
  _partner = &partner;
  partner.Init(_lifecycleDispatcher.get());
  partner.object().surviveSceneLoads();
}

void BaseApplication::Update() {
  OnPreUpdate();
  _lifecycleDispatcher->DispatchUpdate(Loop::delta());
  OnPostUpdate();
}

}  // namespace Aldoran::Application
