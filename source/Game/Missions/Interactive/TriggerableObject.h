#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace Tessarin {

// Base of the objects in a room that encounters, interactive objects and scripted sequences can trigger.
class TriggerableObject : public BridgedComponent {
 public:
  virtual void Trigger() = 0;
};

}  // namespace Tessarin
