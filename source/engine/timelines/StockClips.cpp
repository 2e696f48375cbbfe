#include "engine/timelines/StockClips.h"

#include "engine/camera/RigCamera.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::AnimationPlayable, engine::ClipBehaviour,
                               engine::AnimationPlayableFields>;
template struct reflect::Class<engine::AnimationTrack, engine::Track>;
template struct reflect::Class<engine::CameraShot, engine::ClipBehaviour, engine::CameraShotFields>;
template struct reflect::Class<engine::CameraTrack, engine::Track>;

namespace engine {
namespace {

constexpr int kShotPriority = 1000;

}  // namespace

void CameraShot::onClipStarted() {
  shown_ = camera ? camera->object().find<RigCamera>() : nullptr;
  if (shown_) shown_->priority += kShotPriority;
}

void CameraShot::onClipPaused() {
  if (shown_) shown_->priority -= kShotPriority;
  shown_ = nullptr;
}

}  // namespace engine
