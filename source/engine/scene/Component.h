#pragma once
#include "engine/tasks/TaskHost.h"

namespace engine {

class Collider;
class SceneObject;
class Transform;
enum class Keep;

// What gives a scene object its behaviour. Derive, override what you need, and call the base's version first
// when the base is a class of the game. SceneObject::add() and the loader put components on objects.
//
// The callbacks, in this order. An error in one is logged and ends only that one.
//   onCreated     once, when its object is first active, even if the component itself is switched off
//   onEnabled     whenever component and object have both become active
//   onStart       once, before the first of the next three
//   onFixedStep, onUpdate, onLateUpdate   every frame, in the order in which components were first enabled;
//                 who is switched on while others are being called joins in the next frame
//   onDisabled    the opposite of onEnabled
//   onDestroyed   once, at the end of the frame in which it was destroyed, if it was ever created
// Until its object is first active nothing is called, so other code may fill it before onCreated.
//
// Routines and tasks: startRoutine() and member coroutines end with the component. Routines also end when the
// object, not the component, is switched off; the part that is running goes on up to its next wait.
class Component : public TaskHost {
 public:
  SceneObject& object() const noexcept { return *object_; }  // Not available in the constructor.
  Transform& transform() const noexcept;

  bool enabled() const noexcept { return enabled_; }
  void setEnabled(bool enabled);
  bool activeAndEnabled() const noexcept;

  // At the end of the frame. Until then it stays whole, but the frame doesn't call it any more.
  void destroy();

 protected:
  virtual void onCreated() {}
  virtual void onEnabled() {}
  virtual void onStart() {}
  virtual void onFixedStep() {}
  virtual void onUpdate() {}
  virtual void onLateUpdate() {}
  virtual void onDisabled() {}
  virtual void onDestroyed() {}
  virtual void onFocus(bool) {}  // The program came to the front or left it.
  virtual void onPause(bool) {}  // The device put the program to sleep or woke it.
  virtual void onQuit() {}

  // These two also reach a component that is switched off itself. The first is called when its object gains
  // or loses a parent in a scene, even before onCreated.
  virtual void onParentChanged(Keep) {}
  virtual void onDeactivated() {}  // Its object is not active any more; after onDisabled.

  // A collider of this object, or of this object's body, touches another one; engine/physics/Physics.h has the
  // rules. These also reach a component that is switched off itself.
  virtual void onContactEnter(Collider& /*other*/) {}
  virtual void onContactStay(Collider& /*other*/) {}
  virtual void onContactExit(Collider& /*other*/) {}

  // Completes and checks authored fields. Called once for each authored component, when all references are
  // set and before onCreated; never for what is made during the game.
  virtual void validate() {}

  bool canRunRoutines() const override;

 private:
  friend class SceneObject;
  friend class ColliderPair;
  friend class FrameCalls;
  friend class Destruction;
  friend class Scenes;

  template <class... A>
  void call(const char* name, void (Component::*callback)(A...), A... arguments) noexcept {
    ++callsUnderWay_;
    try {
      (this->*callback)(arguments...);
    } catch (...) { logCallbackError(name); }
    --callsUnderWay_;
  }
  void logCallbackError(const char* callback) const noexcept;
  void settle();  // Calls the callbacks that bring the component in line with its switches.
  bool beingDestroyed() const noexcept;

  static inline int callsUnderWay_ = 0;  // Callbacks that are running now, over all components.
  SceneObject* object_ = nullptr;
  int calledFrom_ = -1;  // The first frame in which it gets frame callbacks; -1 until that is known.
  bool enabled_ = true;
  bool created_ = false;  // Has heard onCreated, or is hearing it.
  bool creating_ = false;
  bool awake_ = false;         // Has heard onEnabled, and no onDisabled since.
  bool objectActive_ = false;  // Whether its object was active at the last callback.
  bool condemned_ = false;     // destroy() was called
  bool ending_ = false;        // Its last callbacks have begun.
};

}  // namespace engine
