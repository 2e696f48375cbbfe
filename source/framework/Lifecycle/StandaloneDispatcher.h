#pragma once
#include "framework/Lifecycle/LifecycleDispatcher.h"

namespace Aldoran::Application::Lifecycle {

class LifecycleBehaviour;

// The dispatcher for code that needs one before there is an application. With the first listener it creates
// an object of its own in the scene, which receives the engine's callbacks.
class StandaloneDispatcher final : public LifecycleDispatcher {
 public:
  ~StandaloneDispatcher() override;

 private:
  bool RegisterAs(const std::type_info& interface, Tracked* listener, float priorityWeight) override;
  bool UnregisterAs(const std::type_info& interface, Tracked* listener) override;
  void EnsureBehaviour();

  Ref<LifecycleBehaviour> _behaviour;
};

}  // namespace Aldoran::Application::Lifecycle
