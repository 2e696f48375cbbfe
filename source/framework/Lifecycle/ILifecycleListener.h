#pragma once
#include "framework/Names.h"

namespace Aldoran::Application::Lifecycle {

// The events of the application as a whole, for objects that are no components. Implement the interfaces that
// you need, and register with an ILifecycleDispatcher.
class ILifecycleListener {
 public:
  virtual ~ILifecycleListener() = default;
};

class IUpdateListener : public ILifecycleListener {
 public:
  virtual void OnUpdate(float deltaTime) = 0;  // Every frame.
};
class ILateUpdateListener : public ILifecycleListener {
 public:
  virtual void OnLateUpdate(float deltaTime) = 0;
};
class IFixedUpdateListener : public ILifecycleListener {
 public:
  virtual void OnFixedUpdate(float deltaTime) = 0;
};
class IFocusListener : public ILifecycleListener {
 public:
  virtual void OnFocus() = 0;
};
class IUnfocusListener : public ILifecycleListener {
 public:
  virtual void OnUnfocus() = 0;
};
class IPauseListener : public ILifecycleListener {
 public:
  virtual void OnPause() = 0;  // Called when the application goes to the background.
};
class IUnpauseListener : public ILifecycleListener {
 public:
  virtual void OnUnpause() = 0;
};
class IQuitListener : public ILifecycleListener {
 public:
  virtual void OnQuit() = 0;
};

}  // namespace Aldoran::Application::Lifecycle
