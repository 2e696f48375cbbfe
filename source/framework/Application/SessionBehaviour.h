#pragma once
#include "engine/scene/Component.h"

namespace Aldoran::Application {

// The session's partner in the scene. When it is created it hands itself over to the application's present
// session. The session has no updates while it is switched off.
class SessionBehaviour : public Component {
 protected:
  void onCreated() final;
};

}  // namespace Aldoran::Application
