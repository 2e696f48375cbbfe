/*
 * Supplies a dispatcher with engine events through a scene object of its own. The first call that
 * registers or unregisters a listener creates the object, and the destructor destroys it.
 */
#include "framework/Lifecycle/StandaloneDispatcher.h"

#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"
#include "framework/Lifecycle/LifecycleBehaviour.h"

namespace Aldoran::Application::Lifecycle {

StandaloneDispatcher::~StandaloneDispatcher() {
  // Null if no listener was ever registered or unregistered.
  if (_behaviour) _behaviour->object().destroy();
}

bool StandaloneDispatcher::RegisterAs(const std::type_info& interface, Tracked* listener,
                                      float priorityWeight) {
  EnsureBehaviour();
  return LifecycleDispatcher::RegisterAs(interface, listener, priorityWeight);
}

bool StandaloneDispatcher::UnregisterAs(const std::type_info& interface, Tracked* listener) {
  EnsureBehaviour();
  return LifecycleDispatcher::UnregisterAs(interface, listener);
}

void StandaloneDispatcher::EnsureBehaviour() {
  // A second behaviour would raise every event twice.
  if (_behaviour) return;
  auto& object = SceneObject::create("ApplicationLifecycleDispatcher");
  // The dispatcher outlives single scenes, and its source of events has to as well.
  object.surviveSceneLoads();
  _behaviour = &object.add<LifecycleBehaviour>();
  _behaviour->Init(this);
}

}  // namespace Aldoran::Application::Lifecycle

template struct reflect::Class<Aldoran::Application::Lifecycle::StandaloneDispatcher>;
