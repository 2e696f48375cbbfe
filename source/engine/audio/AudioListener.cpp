#include "engine/audio/AudioListener.h"

template struct reflect::Class<engine::AudioListener, engine::Component>;

namespace engine {

Transform* AudioListener::place() { return current_ ? &current_->transform() : nullptr; }

}  // namespace engine
