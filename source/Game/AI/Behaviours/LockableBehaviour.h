#pragma once

namespace Tessarin {

// A behaviour that others can freeze: a scripted sequence, a task of a behaviour tree, a dash. While it is locked it
// silently refuses whatever would change what it does. Locks are counted, so each Lock needs its own Unlock.
class LockableBehaviour : public Component {
 public:
  void Lock() { ++_lockSemaphore; }
  void Unlock() { _lockSemaphore = std::max(_lockSemaphore - 1, 0); }
  bool IsLocked() const { return _lockSemaphore > 0; }

 protected:
  // Stores a property's new value, unless the behaviour is locked.
  template <class T>
  void SetUnlessLocked(T& property, std::type_identity_t<T> value) const {
    if (!IsLocked()) property = std::move(value);
  }

 private:
  int _lockSemaphore = 0;
};

}  // namespace Tessarin
