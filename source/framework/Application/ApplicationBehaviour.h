#pragma once
#include "framework/Lifecycle/LifecycleBehaviour.h"

namespace Aldoran::Application {

class BaseApplication;

// The application's component in the scene. There is one in the first scene, and it survives all others. It
// passes the engine's callbacks on to the application. The boot waits for it.
class ApplicationBehaviour : public Lifecycle::LifecycleBehaviour {
 protected:
  void onCreated() override;
  void onUpdate() override;

 private:
  // return BaseApplication::GetOrCreate<TessarinApplication>();
  virtual BaseApplication& GetOrCreateApplication() = 0;
  Ref<BaseApplication> _application;
};

}  // namespace Aldoran::Application
