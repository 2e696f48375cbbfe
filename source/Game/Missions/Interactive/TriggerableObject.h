#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace Tessarin {

// Something in a room that encounters, interactive objects and scripted sequences can set off.
class TriggerableObject : public BridgedComponent {
 public:
  virtual void Trigger() = 0;
};

}  // namespace Tessarin
