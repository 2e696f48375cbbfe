/*
 * Reacts to a timeline's calls by posing objects with an animation or by raising a camera's
 * priority, and completes or undoes that when the clip is left.
 */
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

constexpr int shotPriority = 1000;

}  // namespace

void AnimationPlayable::onFrame(float seconds, SceneObject* bound) {
  moved_ = bound;
  pose(time_ += seconds);
}

// A clip's last onFrame can come before its end, so the final pose is set here. Before any
// onFrame, moved_ is null and nothing moves.
void AnimationPlayable::onClipPaused() {
  if (moved_) pose(static_cast<float>(length()));
  moved_ = nullptr;
}

void AnimationPlayable::pose(float time) const {
  if (!moved_ || !clip) return;
  for (const ClipTrack& track : clip->tracks()) track.apply(*moved_, time);
}

void CameraShot::onClipStarted() {
  shown_ = camera ? camera->object().find<RigCamera>() : nullptr;
  if (shown_) shown_->priority += shotPriority;
}

// Subtracts the same amount from the camera remembered at the start: 10 became 1010 and is 10
// again.
void CameraShot::onClipPaused() {
  if (shown_) shown_->priority -= shotPriority;
  shown_ = nullptr;
}

}  // namespace engine
