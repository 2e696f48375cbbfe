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
  // At this health the hero is flown out. Open place: it is to be that of the fight's evacuation sequence.
  std::int32_t HeroLowestReachableHealth = 1;
};

}  // namespace Tessarin
