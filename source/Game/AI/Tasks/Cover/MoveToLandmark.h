#pragma once
#include "Game/AI/Tasks/Movement/MovementTask.h"

namespace Tessarin {

class LandmarkArea;

struct MoveToLandmarkFields {
  static constexpr float _kDefaultReachedDistance = 0.25f;

  float _reachedDistance = _kDefaultReachedDistance;
  // For an area that moves, such as one behind a shield. The task then never succeeds.
  bool _followCoverArea = false;
};

// Walks to the area that a subclass has set before its start. It fails without one, and whenever the agent is at rest,
// which it also is when the character stood there already.
class MoveToLandmark : public MovementTask, protected MoveToLandmarkFields {
 protected:
  void onStart() override;
  TreeStatus onUpdate() override;

  Ref<LandmarkArea> _area;
};

}  // namespace Tessarin
