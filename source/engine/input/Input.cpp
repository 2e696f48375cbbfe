#include "engine/input/Input.h"

#include <set>

namespace engine {
namespace {

using Kind = TouchChange::Kind;

struct KeyChange {
  Key key;
  bool down;
};

struct State {
  std::vector<TouchChange> comingTouches;
  std::vector<KeyChange> comingKeys;

  std::vector<Touch> touches;
  std::vector<TouchChange> touchChanges;
  std::set<Key> held, wentDown;
} state;

void apply(TouchChange change) {
  const auto known = std::ranges::find(state.touches, change.touch.finger, &Touch::finger);
  const bool isDown = known != state.touches.end();
  if (isDown == (change.kind == Kind::Down)) return;
  switch (change.kind) {
    case Kind::Down:
      if (!Input::multiTouch && !state.touches.empty()) return;
      state.touches.push_back(change.touch);
      break;
    case Kind::Move: *known = change.touch; break;
    case Kind::Up:
      change.touch = *known;
      state.touches.erase(known);
      break;
  }
  state.touchChanges.push_back(change);
}

void apply(KeyChange change) {
  if (!change.down)
    state.held.erase(change.key);
  else if (state.held.insert(change.key).second)
    state.wentDown.insert(change.key);
}

const LoopHook atFrameStart(LoopPlace::InputState, [] {
  state.touchChanges.clear();
  state.wentDown.clear();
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

bool Input::wentDown(Key key) { return state.wentDown.contains(key); }
bool Input::isHeld(Key key) { return state.held.contains(key); }
std::span<const Touch> Input::touches() { return state.touches; }
std::span<const TouchChange> Input::touchChanges() { return state.touchChanges; }

}  // namespace engine
