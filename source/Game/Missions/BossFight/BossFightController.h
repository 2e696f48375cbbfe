#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace Tessarin {

class BossFightArea;

// Runs the fight in a boss's room.
//
// Open place: the loops, the timer, the points and the events. Until then, whoever sets a fight up names its area.
class BossFightController : public BridgedComponent {
 public:
  Ref<BossFightArea> ActiveArea;
};

}  // namespace Tessarin
