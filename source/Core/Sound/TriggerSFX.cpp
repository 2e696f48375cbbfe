/*
 * Posts a named event on the component's own object, with the authored name as the fallback.
 */
#include "Core/Sound/TriggerSFX.h"

#include "Core/Sound/AudioController.h"
#include "engine/reflection/Class.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::TriggerSFX, engine::Component, Tessarin::TriggerSFXFields>;

namespace Tessarin {

bool TriggerSFX::PostEvent(const Text& soundEvent) const {
  if (isBlank(soundEvent)) return false;
  AudioController::PostEvent(soundEvent, &object());
  return true;
}

void TriggerSFX::TriggerSoundEvent(const Text& soundEventOverride) const {
  // The result tells only whether a name was given, not whether it sounded.
  if (!PostEvent(soundEventOverride)) PostEvent(_soundEvent);
}

}  // namespace Tessarin
