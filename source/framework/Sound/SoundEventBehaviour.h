#pragma once
#include "engine/scene/Component.h"

namespace Aldoran::Sound {

// Base of components that post sound events by name.
class SoundEventBehaviour : public Component {
 public:
  void PostSoundEvent(const std::string& eventId) const;  // Posts the event on its own object.
  void PostSoundEvent(const std::string& eventId, const Ref<SceneObject>& gameObject) const;
};

}  // namespace Aldoran::Sound
