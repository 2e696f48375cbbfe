#pragma once
#include "framework/Lifecycle/LifecycleBehaviour.h"

namespace Aldoran::Application {

class BaseApplication;

// The application's partner in the scene. One stands in the first scene and survives all others; it tells the
// application what the engine tells components. The boot waits for it.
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
