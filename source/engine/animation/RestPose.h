#pragma once
#include "engine/maths/Quaternion.h"

namespace engine {

class AnimationClip;
class SceneObject;

// Remembers how objects stood before clips began to move them, and blends from one pose to the next.
//
//   pose.beginWith(clips, figure, true);                     // When other clips play than before.
//   pose.putBack(); …; pose.passOn(seconds);                 // In each frame, before and after the clips.
class RestPose {
 public:
  // Puts back what the earlier clips have moved, including objects that they switched on or off, and
  // remembers what the new ones will move. With `passes`, it blends over from the present pose; what the same
  // clip moves on is not held up by that.
  void beginWith(std::span<const AnimationClip* const> clips, SceneObject& animated, bool passes);
  void putBack() const;  // Needed for clips that move things only a part of the way.

  bool passing() const { return secondsLeft_ > 0; }
  void passOn(float seconds);

 private:
  struct Place {
    Vec3 position, scale;
    Quaternion rotation;
  };
  struct Joint {
    Ref<SceneObject> object;
    Place rest;
    bool active = true;
    const AnimationClip* mover = nullptr;  // The last of its clips, which wins. The pointer is only compared.
    bool passes = false;
    Place from;  // The pose from which it is blended.
  };
  static Place placeOf(const SceneObject& object);
  static void put(SceneObject& object, const Place& place);
  Joint* find(const SceneObject* object);
  void remember(const AnimationClip& clip, SceneObject& animated);

  std::vector<Joint> joints_;
  float secondsLeft_ = 0;
};

}  // namespace engine
