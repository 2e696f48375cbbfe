#pragma once
#include "Game/AI/Tasks/Movement/MovementTask.h"

namespace Tessarin {

class LandmarkArea;

struct MoveToLandmarkFields {
  static constexpr float _kDefaultReachedDistance = 0.25f;

  float _reachedDistance = _kDefaultReachedDistance;
  // For an area that moves, such as one behind a shield. With it the task never succeeds.
  bool _followCoverArea = false;
};

// Base of the tasks that walk to an area, which the derived class sets before the start. Fails without an
// area, and when the agent has stopped, which is also the case if the character was there from the start.
class MoveToLandmark : public MovementTask, protected MoveToLandmarkFields {
 protected:
  void onStart() override;
  TreeStatus onUpdate() override;

  Ref<LandmarkArea> _area;
};

}  // namespace Tessarin
