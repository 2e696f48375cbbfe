#pragma once
#include "engine/canvas/Layout.h"
#include "engine/canvas/Rectangle.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

// Simulates a player's finger. All touches go through Input, so objects in front and blocked canvases stop
// them. Each call runs the frames that it needs, of 0.05 s each.
namespace engine {

inline void touchFrame() { Loop::frame(0.05); }

// Returns the middle of the object's present position on the screen.
inline Vec2 middleOf(const SceneObject& object) {
  Layout::rebuildAll();
  const auto* rectangle = object.find<Rectangle>();
  if (!rectangle) throw NotFoundError('"' + object.name() + "\" is nowhere on the screen");
  return rectangle->screenRect().center();
}

inline void tapAt(Vec2 point) {  // Takes two frames.
  Input::touchDown(0, point);
  touchFrame();
  Input::touchUp(0);
  touchFrame();
}

inline void tap(const SceneObject& object) { tapAt(middleOf(object)); }

// Takes five frames. The finger rests before it is lifted, so that the list doesn't scroll on.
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

inline void pressBackKey() {  // Takes one frame.
  Input::keyDown(Key::Escape);
  Input::keyUp(Key::Escape);
  touchFrame();
}

}  // namespace engine
