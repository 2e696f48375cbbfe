/*
 * Registers the basic task classes for reflection and lets a task reach its object and transform
 * through the owner that TreeRun::place sets when the tree starts.
 */
#include "engine/trees/TreeTask.h"

#include "engine/reflection/OwnShortNames.h"
#include "engine/scene/Component.h"

template struct reflect::Class<engine::TreeTask, reflect::None, reflect::None, reflect::OwnShortNames{}>;
template struct reflect::Class<engine::ActionTask, engine::TreeTask>;
template struct reflect::Class<engine::ConditionalTask, engine::TreeTask>;

namespace engine {

Component& TreeTask::owner() const { return *owner_; }
SceneObject& TreeTask::object() const { return owner_->object(); }
Transform& TreeTask::transform() const { return owner_->transform(); }

}  // namespace engine
