#pragma once
#include "engine/maths/Quaternion.h"

namespace engine {

class AnimationClip;
class SceneObject;

// How objects stood before clips began to move them: their local place, rotation and scale, and whether they were on.
class RestPose {
 public:
  // Each object that the clip has a track for.
  void remember(const AnimationClip& clip, SceneObject& animated);
  void restore();  // Puts them all back, and forgets them.

 private:
  struct Joint {
    Ref<SceneObject> object;
    Vec3 position, scale;
    Quaternion rotation;
    bool active = true;
  };
  std::vector<Joint> joints_;
};

}  // namespace engine
