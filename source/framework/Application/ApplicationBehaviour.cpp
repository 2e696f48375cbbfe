/*
 * Gets the application when the component is created, becomes its partner, and then drives its
 * Update() each frame.
 */
#include "framework/Application/ApplicationBehaviour.h"

#include "framework/Application/BaseApplication.h"

namespace Aldoran::Application {

void ApplicationBehaviour::onCreated() {
  _application = &GetOrCreateApplication();
  _application->SetPartner(*this);
}

void ApplicationBehaviour::onUpdate() { _application->Update(); }

}  // namespace Aldoran::Application
