#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

struct TriggerSFXFields {
  Text _soundEvent;
};

// Posts a sound event on its own object. The caller may name another event.
class TriggerSFX : public Component, TriggerSFXFields {
 public:
  bool PostEvent(const Text& soundEvent) const;  // Returns false without a name.
  void TriggerSoundEvent(const Text& soundEventOverride = {}) const;
};

}  // namespace Tessarin
