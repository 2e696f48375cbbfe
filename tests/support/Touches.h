#pragma once
#include "engine/canvas/Layout.h"
#include "engine/canvas/Rectangle.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

// What a player's finger does, for tests. All goes through Input, so whatever lies on top or blocks the canvases
// stops it. Each call turns the frames that it takes, of 0.05 s each.
namespace engine {

inline void touchFrame() { Loop::frame(0.05); }

// Where the object would be drawn now.
inline Vec2 middleOf(const SceneObject& object) {
  Layout::rebuildAll();
  const auto* rectangle = object.find<Rectangle>();
  if (!rectangle) throw NotFoundError('"' + object.name() + "\" is nowhere on the screen");
  return rectangle->screenRect().center();
}

inline void tapAt(Vec2 point) {  // two frames
  Input::touchDown(0, point);
  touchFrame();
  Input::touchUp(0);
  touchFrame();
}

inline void tap(const SceneObject& object) { tapAt(middleOf(object)); }

// Five frames. The finger rests before it lifts, so nothing glides on.
inline void drag(Vec2 from, Vec2 to) {
  Input::touchDown(0, from);
  touchFrame();
  for (const float part : {0.5f, 1.0f}) {
    Input::touchMove(0, lerp(from, to, part));
    touchFrame();
  }
  touchFrame();
  Input::touchUp(0);
  touchFrame();
}

inline void pressBackKey() {  // one frame
  Input::keyDown(Key::Escape);
  Input::keyUp(Key::Escape);
  touchFrame();
}

}  // namespace engine
