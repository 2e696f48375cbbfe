#pragma once
#include "engine/maths/Quaternion.h"

namespace engine {

class AnimationClip;
class SceneObject;

// How objects stood before clips began to move them, and how they pass from one pose to the next.
//
//   pose.beginWith(clips, figure, true);                     // When other clips play than before.
//   pose.putBack(); …; pose.passOn(seconds);                 // In each frame, around the clips' own work.
class RestPose {
 public:
  // Puts back what the clips before have moved, objects that were switched on or off included, and remembers what
  // these will move. If it passes, it does so from how everything stands now; whatever the same clip goes on moving
  // isn't held up by that.
  void beginWith(std::span<const AnimationClip* const> clips, SceneObject& animated, bool passes);
  void putBack() const;  // For clips that only go a part of the way from there.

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
    const AnimationClip* mover = nullptr;  // The last one of its clips, which wins. It is only compared.
    bool passes = false;
    Place from;  // Where its passage began.
  };
  static Place placeOf(const SceneObject& object);
  static void put(SceneObject& object, const Place& place);
  Joint* find(const SceneObject* object);
  void remember(const AnimationClip& clip, SceneObject& animated);

  std::vector<Joint> joints_;
  float secondsLeft_ = 0;
};

}  // namespace engine
