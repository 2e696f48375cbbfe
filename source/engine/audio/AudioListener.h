#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Marks the place from which the player hears. When there are several listeners, the newest one counts.
class AudioListener : public Component {
 public:
  static Transform* place();  // Returns null when there is no listener.

 protected:
  void onEnabled() override { current_ = this; }

 private:
  static inline Ref<AudioListener> current_;
};

}  // namespace engine
