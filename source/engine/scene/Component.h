#pragma once
#include "engine/tasks/TaskHost.h"

namespace engine {

class Collider;
class SceneObject;
class Transform;
enum class Keep;

// Gives a scene object its behaviour. Derive from it and override what you need; when the base is a class of
// the game, call the base's version first. SceneObject::add() and the loader put components on objects.
//
// These are the callbacks, in their order. An error in a callback is logged and ends only that one.
//   onCreated     once, when its object is first active, even if the component itself is switched off
//   onEnabled     whenever component and object have both become active
//   onStart       once, before the first of the next three
//   onFixedStep, onUpdate, onLateUpdate   every frame, in the order in which components were first enabled;
//                 a component that is switched on during these calls joins in the next frame
//   onDisabled    the opposite of onEnabled
//   onDestroyed   once, at the end of the frame in which it was destroyed, if it was ever created
// Nothing is called until its object is first active, so other code may fill the component before onCreated.
//
// Routines and tasks: startRoutine() and coroutines that are members end with the component. Routines also
// end when the object (not the component) is switched off; the part that is running goes on up to its next
// wait.
class Component : public TaskHost {
 public:
  SceneObject& object() const noexcept { return *object_; }  // Not available in the constructor.
  Transform& transform() const noexcept;

  bool enabled() const noexcept { return enabled_; }
  void setEnabled(bool enabled);
  bool activeAndEnabled() const noexcept;

  // Takes effect at the end of the frame. Until then the component stays whole, but gets no more frame
  // callbacks.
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
  virtual void onFocus(bool) {}  // True when the program comes to the front, false when it leaves it.
  virtual void onPause(bool) {}  // True when the device puts the program to sleep, false when it wakes it.
  virtual void onQuit() {}

  // These two are also called while the component itself is switched off. The first is called when its object
  // gets or loses a parent in a scene, even before onCreated.
  virtual void onParentChanged(Keep) {}
  virtual void onDeactivated() {}  // Called after onDisabled, when its object is no longer active.

  // Called when a collider of this object, or of this object's body, touches another one;
  // engine/physics/Physics.h has the rules. They are also called while the component itself is switched off.
  virtual void onContactEnter(Collider& /*other*/) {}
  virtual void onContactStay(Collider& /*other*/) {}
  virtual void onContactExit(Collider& /*other*/) {}

  // Completes and checks authored fields. Called once for each component from a file, when all references are
  // set and before onCreated; never for components that code creates.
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
  void settle();  // Makes the callbacks that are due after a change of the component's or its object's state.
  bool beingDestroyed() const noexcept;

  static inline int callsUnderWay_ = 0;  // The number of callbacks that are running now, over all components.
  SceneObject* object_ = nullptr;
  int calledFrom_ = -1;  // The first frame in which it gets frame callbacks; -1 while that is not known.
  bool enabled_ = true;
  bool created_ = false;  // Set before onCreated is called.
  bool creating_ = false;
  bool awake_ = false;         // True from onEnabled until onDisabled.
  bool objectActive_ = false;  // Whether its object was active at the last callback.
  bool condemned_ = false;     // Set by destroy().
  bool ending_ = false;        // Its last callbacks have begun.
};

}  // namespace engine
