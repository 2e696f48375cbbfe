#pragma once
#include "framework/Lifecycle/LifecycleDispatcher.h"

namespace Aldoran::Application::Lifecycle {

class LifecycleBehaviour;

// For whoever asks for a dispatcher before there is an application. From the first listener on it has an object
// of its own in the scene, from which it gets the news.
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
