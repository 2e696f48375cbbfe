/*
 * Collects input as it is reported and hands it out frame by frame. The reporting functions write
 * only to the "coming" members of the shared state; the hook at LoopPlace::InputState then moves
 * these into the frame's own lists and readings. The queries read nothing else, so their answers
 * hold until the next frame, except that takeKey() removes a press. Nothing here locks the state.
 */
#include "engine/input/Input.h"

#include <set>

#include "engine/input/TakeKey.h"

namespace engine {
namespace {

using Kind = TouchChange::Kind;

// Inputs that only have a present value, or that add up over a frame.
struct Readings {
  // Sticks and mouse are overwritten by each report and carried into the next frame. Wheel and
  // typed text add up and start again at nothing.
  std::array<Vec2, 2> sticks;
  std::optional<Vec2> mouse;
  Vec2 wheel;
  std::u32string typed;
};

struct State {
  std::vector<TouchChange> comingTouches;
  std::vector<KeyChange> comingKeys;
  Readings coming;

  std::vector<Touch> touches;
  std::vector<TouchChange> touchChanges;
  std::vector<KeyChange> keyChanges;
  std::set<Key> held;
  Readings readings;
} state;

void apply(TouchChange change) {
  const auto known = std::ranges::find(state.touches, change.touch.finger, &Touch::finger);
  const bool isDown = known != state.touches.end();
  // Drops a Down for a finger that is already down, and a Move or Up for one that isn't. Past this
  // line `known` is valid for Move and Up.
  if (isDown == (change.kind == Kind::Down)) return;
  switch (change.kind) {
    case Kind::Down:
      // A refused finger never enters `touches`, so the check above also drops its later moves and
      // its release, even after the first finger has been lifted.
      if (!Input::multiTouch && !state.touches.empty()) return;
      state.touches.push_back(change.touch);
      break;
    case Kind::Move: *known = change.touch; break;
    case Kind::Up:
      // touchUp() passes no position, so the last known one is filled in before the entry is
      // erased.
      change.touch = *known;
      state.touches.erase(known);
      break;
  }
  state.touchChanges.push_back(change);
}

void apply(KeyChange change) {
  // A second keyDown() for a held key inserts nothing and so adds no change; the same goes for
  // releasing a key that isn't held.
  const bool changes = change.down ? state.held.insert(change.key).second : state.held.erase(change.key) > 0;
  if (changes) state.keyChanges.push_back(change);
}

const LoopHook atFrameStart(LoopPlace::InputState, [] {
  state.touchChanges.clear();
  state.keyChanges.clear();
  // The replacement is built from the old sticks and mouse before the exchange takes them away.
  state.readings = std::exchange(state.coming, {.sticks = state.coming.sticks, .mouse = state.coming.mouse});
  for (const TouchChange& change : std::exchange(state.comingTouches, {})) apply(change);
  for (const KeyChange& change : std::exchange(state.comingKeys, {})) apply(change);
});

const LoopHook resetInput(LoopPlace::ShutDownStorage, [] {
  state = {};
  Input::multiTouch = false;
});

}  // namespace

void Input::touchDown(int finger, Vec2 point) {
  state.comingTouches.push_back({Kind::Down, {finger, point}});
}
void Input::touchMove(int finger, Vec2 point) {
  state.comingTouches.push_back({Kind::Move, {finger, point}});
}
void Input::touchUp(int finger) { state.comingTouches.push_back({Kind::Up, {finger}}); }
void Input::keyDown(Key key) { state.comingKeys.push_back({key, true}); }
void Input::keyUp(Key key) { state.comingKeys.push_back({key, false}); }
void Input::moveStick(Stick stick, Vec2 position) {
  // Dividing by at least 1 leaves short vectors alone: (3, 4) has length 5 and becomes (0.6, 0.8),
  // while (0.3, 0) stays.
  state.coming.sticks.at(static_cast<std::size_t>(stick)) = position / std::max(position.length(), 1.0f);
}
void Input::moveMouse(Vec2 point) { state.coming.mouse = point; }
void Input::turnWheel(Vec2 notches) { state.coming.wheel += notches; }
void Input::type(std::u32string_view characters) { state.coming.typed += characters; }

bool Input::wentDown(Key key) {
  return std::ranges::any_of(state.keyChanges,
                             [&](KeyChange change) { return change.key == key && change.down; });
}
bool takeKey(Key key) {
  // Only presses are erased. The release stays in the list, and isHeld() still reports the key.
  return std::erase_if(state.keyChanges, [&](KeyChange change) { return change.key == key && change.down; }) >
         0;
}
std::span<const KeyChange> Input::keyChanges() { return state.keyChanges; }
bool Input::isHeld(Key key) { return state.held.contains(key); }
std::span<const Touch> Input::touches() { return state.touches; }
std::span<const TouchChange> Input::touchChanges() { return state.touchChanges; }
Vec2 Input::stick(Stick stick) { return state.readings.sticks.at(static_cast<std::size_t>(stick)); }
std::optional<Vec2> Input::mousePosition() { return state.readings.mouse; }
Vec2 Input::wheel() { return state.readings.wheel; }
std::u32string_view Input::typed() { return state.readings.typed; }

}  // namespace engine
