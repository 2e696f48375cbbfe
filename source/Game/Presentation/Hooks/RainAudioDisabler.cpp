/*
 * Sets the rain intensity parameter to 0 when disabled; enabling the component again does not
 * restore the former value.
 */
#include "Game/Presentation/Hooks/RainAudioDisabler.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"

template struct reflect::Class<Tessarin::RainAudioDisabler, engine::Component>;

namespace Tessarin {

void RainAudioDisabler::onDisabled() {
  AudioController::SetParameterValue(AudioUtils::GetParameters().RainIntensity, 0);
}

}  // namespace Tessarin
