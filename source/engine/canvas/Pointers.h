#pragma once
#include "engine/camera/Camera.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/SceneObject.h"

namespace engine {

struct PointerEvent {
  int pointerId = 0;
  Ref<SceneObject> objectUnderPointer;
  Vec2 position, pressPosition, movement;  // Pixels.
  bool dragging = false;
  Ref<Camera> pressCamera;
};

// A component with one of these interfaces is told of touches on its object's Graphic, and on those Graphics
// below its object that have no nearer listener.
class PressListener {
 public:
  virtual ~PressListener() = default;
  virtual void onPointerDown(const PointerEvent&) {}
  virtual void onPointerUp(const PointerEvent&) {}
  virtual void onClick(const PointerEvent&) {}  // The finger was lifted on the pressed object without a drag.
};
class DragListener {
 public:
  virtual ~DragListener() = default;
  virtual void onBeginDrag(const PointerEvent&) {}
  virtual void onDrag(const PointerEvent&) {}
  virtual void onEndDrag(const PointerEvent&) {}
};
// A finger is over an object from touching it or sliding onto it until it slides off or is lifted.
class HoverListener {
 public:
  virtual ~HoverListener() = default;
  virtual void onPointerEnter(const PointerEvent&) {}
  virtual void onPointerLeave(const PointerEvent&) {}
};
class WheelListener {
 public:
  virtual ~WheelListener() = default;
  virtual void onWheel(Vec2 notches) = 0;  // While the mouse is over it; see Input::turnWheel().
};

// Passes the touches of Input on to the canvases.
class Pointers {
 public:
  // A finger that moves this many pixels from its press begins a drag if it has touched something that can be
  // dragged. Elsewhere it may slip as far as it likes, and still clicks if it is lifted on what it has pressed.
  static constexpr float dragThreshold = 10;

  // While it is off, the canvases are told of nothing new, and a press that is under way ends without a
  // click. Hit tests still work.
  static bool enabled();
  static void setEnabled(bool enabled);

  // Unified, the default: only one finger counts at a time.
  enum class Mode : std::uint8_t { Unified, OnePerTouch };
  static Mode mode();
  static void setMode(Mode mode);

  // Whether a finger has pressed the object's PressListener and would click it if it were lifted now.
  static bool isPressed(const SceneObject& object);

  // What a touch at this point reaches, the topmost first. Small controls reach as far as a fingertip.
  static std::vector<SceneObject*> hitTest(Vec2 point);
};

}  // namespace engine
