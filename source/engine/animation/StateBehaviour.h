#pragma once
#include "engine/core/Ref.h"

namespace engine {

class SceneObject;

struct StateInfo {
  int nameHash = 0;
  float normalizedTime = 0;  // Reaches 1 after the first pass and keeps growing.
  float length = 0;          // Seconds.
  bool loops = false;
};

// What an authored state of an animator does beside playing its clip. The object is the animator's.
class StateBehaviour : public Tracked {
 public:
  virtual void onEnter(SceneObject&, const StateInfo&, int /*layer*/) {}
  // Called every frame between onEnter and onExit.
  virtual void onUpdate(SceneObject&, const StateInfo&, int /*layer*/) {}
  virtual void onExit(SceneObject&, const StateInfo&, int /*layer*/) {}
};

}  // namespace engine
