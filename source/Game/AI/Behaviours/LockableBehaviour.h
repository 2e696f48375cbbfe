#pragma once

namespace Tessarin {

// Base of the behaviours that can be locked, for example by a scripted sequence, a task of a behaviour tree
// or a dash. A locked behaviour ignores calls that would change it. Locks are counted, so each Lock() needs
// its own Unlock().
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
