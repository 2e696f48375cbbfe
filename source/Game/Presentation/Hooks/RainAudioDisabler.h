#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

// Silences the rain when it is switched off, as it is with its weather effect or its scene.
class RainAudioDisabler : public Component {
 protected:
  void onDisabled() override;
};

}  // namespace Tessarin
