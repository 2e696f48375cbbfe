/*
 * Keeps one list of components with a bit for each callback that their class overrides, and walks
 * it when the loop or the device calls. join() adds a component when it is first enabled and sets
 * the frame from which it takes part. Each pass of callAll() picks the members by bit, state and
 * frame, and forgetEnding() drops them before their memory goes.
 */
#include "engine/scene/FrameCalls.h"

#include <bit>
#include <cstring>

#include "engine/device/Device.h"
#include "engine/frame/Loop.h"
#include "engine/scene/Component.h"
#include "engine/scene/Destruction.h"

namespace engine {
namespace {

enum Call : std::uint8_t {
  Start = 1,
  FixedStep = 2,
  Update = 4,
  LateUpdate = 8,
  Focus = 16,
  Pause = 32,
  Quit = 64
};

// Returns whether the component's class overrides the function. The class of a component that was created by
// name is only known at run time, so this compares the tables of virtual functions. In the C++ ABI of clang
// and g++, an object begins with the address of that table, and a pointer to a virtual member holds the place
// in it.
template <class... A>
std::uint8_t ifOverridden(std::uint8_t call, const Component& component, void (Component::*callback)(A...)) {
  // Its table holds the base's own versions, against which the others are compared.
  static const Component plain;
  // The ABI can mark a virtual member by adding one to its offset in the table, so 17 means byte
  // 16. Clearing the lowest bit gives the offset, and leaves an even one as it is.
  const auto place = std::bit_cast<std::array<std::size_t, 2>>(callback)[0] & ~std::size_t{1};
  const auto version = [place](const Component& object) {
    const char* table = nullptr;
    std::memcpy(static_cast<void*>(&table), static_cast<const void*>(&object), sizeof table);
    const void* function = nullptr;
    std::memcpy(static_cast<void*>(&function), table + place, sizeof function);
    return function;
  };
  return version(component) == version(plain) ? 0 : call;
}

}  // namespace

const bool FrameCalls::attached_ = attach();

bool FrameCalls::attach() {
  LoopHook(LoopPlace::ComponentFixedStep,
           [] { startThen(FixedStep, "onFixedStep", &Component::onFixedStep); });
  LoopHook(LoopPlace::ComponentUpdate, [] { startThen(Update, "onUpdate", &Component::onUpdate); });
  LoopHook(LoopPlace::ComponentLateUpdate,
           [] { startThen(LateUpdate, "onLateUpdate", &Component::onLateUpdate); });
  Device::onFocus.add(+[](bool hasFocus) { callAll(Focus, "onFocus", &Component::onFocus, hasFocus); });
  Device::onPause.add(+[](bool paused) { callAll(Pause, "onPause", &Component::onPause, paused); });
  Device::onQuit.add(+[] { callAll(Quit, "onQuit", &Component::onQuit); });
  return true;
}

void FrameCalls::join(Component& component) {
  const bool isNew = component.calledFrom_ < 0;
  // While callbacks are running, the component must wait for the next frame. This is set anew each
  // time it is enabled, but its place in the list stays the same.
  component.calledFrom_ = Loop::frameNumber() + (underWay_ > 0 ? 1 : 0);
  if (!isNew) return;
  const auto calls = static_cast<std::uint8_t>(ifOverridden(Start, component, &Component::onStart) |
                                               ifOverridden(FixedStep, component, &Component::onFixedStep) |
                                               ifOverridden(Update, component, &Component::onUpdate) |
                                               ifOverridden(LateUpdate, component, &Component::onLateUpdate) |
                                               ifOverridden(Focus, component, &Component::onFocus) |
                                               ifOverridden(Pause, component, &Component::onPause) |
                                               ifOverridden(Quit, component, &Component::onQuit));
  // A component that overrides none of these is left out, so the passes never visit it.
  if (calls) members_.push_back({&component, calls});
}

void FrameCalls::forgetEnding() {
  std::erase_if(members_, [](const Member& member) { return member.component->ending_; });
}

template <class... A>
void FrameCalls::callAll(std::uint8_t call, const char* name, void (Component::*callback)(A...),
                         A... arguments) {
  ++underWay_;
  const std::size_t count = members_.size();  // who joins meanwhile waits for the next frame
  // An index stays valid when a callback enables a new component and the vector grows; an iterator
  // would not.
  for (std::size_t i = 0; i < count; ++i) {
    if (!(members_[i].calls & call)) continue;
    Component& component = *members_[i].component;
    // Checked just before each call, so a component that an earlier callback in this pass has
    // switched off is skipped.
    if (!component.awake_ || component.calledFrom_ > Loop::frameNumber()) continue;
    // The first test is cheap and spares the second, which also asks the object, in frames where
    // nothing is to be destroyed.
    if (Destruction::pending() && component.beingDestroyed()) continue;
    // Cleared before the call, so onStart comes once even if it throws.
    if (call == Start) members_[i].calls &= ~Start;
    component.call(name, callback, arguments...);
  }
  --underWay_;
}

void FrameCalls::startThen(std::uint8_t call, const char* name, void (Component::*callback)()) {
  // A component enabled during this pass gets a later frame number, so the second pass skips it
  // too and it can't be updated before its onStart.
  callAll(Start, "onStart", &Component::onStart);
  callAll(call, name, callback);
}

}  // namespace engine
