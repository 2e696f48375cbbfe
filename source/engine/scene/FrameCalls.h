#pragma once
#include <cstdint>
#include <vector>

namespace engine {

class Component;

// Makes the components' callbacks, once per frame or fixed step, and when the device has news. A callback
// that a class doesn't override costs nothing.
class FrameCalls {
 public:
  static void join(Component& component);  // Called each time that the component is enabled.
  static void forgetEnding();              // Called before the memory of destroyed components is freed.

 private:
  struct Member {
    Component* component;
    std::uint8_t calls;  // One bit for each callback that its class overrides.
  };
  template <class... A>
  static void callAll(std::uint8_t call, const char* name, void (Component::*callback)(A...), A... arguments);
  static void startThen(std::uint8_t call, const char* name, void (Component::*callback)());

  static bool attach();

  static const bool attached_;  // Its initialiser attaches this class to the loop and the device.
  static inline std::vector<Member> members_;  // In the order in which they were first switched on.
  static inline int underWay_ = 0;
};

}  // namespace engine
