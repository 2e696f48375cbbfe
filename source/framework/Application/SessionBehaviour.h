#pragma once
#include "engine/scene/Component.h"

namespace Aldoran::Application {

// The session's component in the scene. When it is created, it registers with the application's present
// session. The session has no updates while this component is switched off.
class SessionBehaviour : public Component {
 protected:
  void onCreated() final;
};

}  // namespace Aldoran::Application
