#pragma once
#include "engine/maths/Curve.h"
#include "engine/reflection/Text.h"

namespace engine {

class SceneObject;

enum class ClipProperty : std::uint8_t {
  X,  // The local position, or the anchored one when the object has a Rectangle.
  Y,
  Z,
  Scale,    // Along all three axes.
  Angle,    // Degrees about z, as things turn on the screen.
  Yaw,      // Degrees about y, as things turn in the world.
  Pitch,    // Degrees about x, as things tip forward.
  Active,   // On from 0.5.
  Alpha,    // Of the object's CanvasGroup, or else of its Graphic.
  Fill,     // The fillAmount of its Picture.
  Function  // A Callable function of a component on the object. It takes a float, an int or a bool.
};

// One value that a clip sets, as a curve over the clip's seconds:
//
//   {"object": "Mark", "property": "Scale", "keys": [[0, 0], [0.2, 1.3], [0.3, 1]]}
//   {"function": "SetIsAnimated", "keys": [[0, 1], [0.3, 1], [0.3, 0]]}
struct ClipTrack : Curve {
  Text object;  // A path below the animated object. When it is blank, the track sets that object itself.
  ClipProperty property = ClipProperty::Function;
  Text function;
  using Fields = reflect::Derived<Curve, &ClipTrack::object, &ClipTrack::property, &ClipTrack::function>;

  SceneObject* objectBelow(SceneObject& animated) const;  // Returns the object that the track sets, or null.
  void check(SceneObject& animated) const;  // Throws NotFoundError when the object lacks what the track sets.
  void apply(SceneObject& animated, float seconds) const { set(animated, at(seconds)); }
  // Does nothing when the object is gone. A share below 1 moves, turns and scales the object only that part
  // of the way; any other value is set from a share of 0.5 on.
  void set(SceneObject& animated, float value, float share = 1) const;
  bool setsTheSameAs(const ClipTrack& other) const {
    return property == other.property && object == other.object && function == other.function;
  }
};

}  // namespace engine
