#pragma once
#include "engine/canvas/Pointers.h"
#include "engine/input/Input.h"

namespace engine {

// Returns the object whose DragListener or WheelListener is to take the movement that began on `nearest`. A list
// that can't move that way leaves it to the list around it.
SceneObject* chooseList(SceneObject* nearest, bool movesSideways, bool movesUpright);

// One finger on the canvases, from touching to lifting. It calls the listeners on which the touch began.
class Press {
 public:
  Press(const Touch& touch, bool canPress);  // If it can't, the finger only drags.
  int finger() const { return event_.pointerId; }
  bool holds(const SceneObject& object) const { return pressed_ == &object && clicksWhenLifted(); }

  void moveTo(Vec2 position);
  void lift();
  void abandon();  // Ends the press as if the finger were lifted, but without a click.

 private:
  bool clicksWhenLifted() const;
  void lookUnderPointer();
  void hover(SceneObject* object);

  PointerEvent event_;
  Ref<SceneObject> pressed_, dragged_;  // The objects whose listeners are told of the press and of the drag.
  Ref<SceneObject> hovered_;
};

}  // namespace engine
