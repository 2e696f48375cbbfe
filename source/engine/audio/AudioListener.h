#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Stands where the player hears from. The newest one counts.
class AudioListener : public Component {
 public:
  static Transform* place();  // Null when there is none.

 protected:
  void onEnabled() override { current_ = this; }

 private:
  static inline Ref<AudioListener> current_;
};

}  // namespace engine
