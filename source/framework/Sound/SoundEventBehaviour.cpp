/*
 * Passes the sound events of a component on to SoundApiProxy.
 */
#include "framework/Sound/SoundEventBehaviour.h"

#include "engine/reflection/Class.h"
#include "framework/Sound/SoundApiProxy.h"

namespace Aldoran::Sound {

void SoundEventBehaviour::PostSoundEvent(const std::string& eventId) const {
  // Fills in the component's own scene object and leaves the posting to the other overload.
  PostSoundEvent(eventId, &object());
}
void SoundEventBehaviour::PostSoundEvent(const std::string& eventId,
                                         const Ref<SceneObject>& gameObject) const {
  SoundApiProxy::PostEvent(eventId, gameObject);
}

}  // namespace Aldoran::Sound

template struct reflect::Class<Aldoran::Sound::SoundEventBehaviour, engine::Component>;
