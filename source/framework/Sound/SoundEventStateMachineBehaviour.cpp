/*
 * Posts the event of an animation state through SoundApiProxy.
 */
#include "framework/Sound/SoundEventStateMachineBehaviour.h"

#include "engine/reflection/Class.h"
#include "framework/Sound/SoundApiProxy.h"

namespace Aldoran::Sound {

void SoundEventStateMachineBehaviour::Post(const Text& eventId, SceneObject& object) {
  // An empty id means no event, so a state can have a sound for entering only, or for leaving
  // only.
  if (!eventId.empty()) SoundApiProxy::PostEvent(eventId, &object);
}

}  // namespace Aldoran::Sound

template struct reflect::Class<Aldoran::Sound::SoundEventStateMachineBehaviour, engine::StateBehaviour,
                               Aldoran::Sound::SoundEventStateMachineBehaviourFields>;
