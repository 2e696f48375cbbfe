#pragma once
#include "Data/Combat/FXData.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct TriggerFXsFields {
  std::optional<FXData> _onTriggerFXs;  // Required.
};

// Plays an effect at its object when an event of an animation clip or a button calls Trigger().
class TriggerFXs : public Component, TriggerFXsFields {
 public:
  void Trigger();

 protected:
  void validate() override;
};

}  // namespace Tessarin
