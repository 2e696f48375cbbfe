#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

// Stops the sound of rain when it is disabled, together with its weather effect or its scene.
class RainAudioDisabler : public Component {
 protected:
  void onDisabled() override;
};

}  // namespace Tessarin
