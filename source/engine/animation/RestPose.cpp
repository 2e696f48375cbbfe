#include "engine/animation/RestPose.h"

#include "engine/animation/AnimationClip.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void RestPose::remember(const AnimationClip& clip, SceneObject& animated) {
  for (const ClipTrack& track : clip.tracks()) {
    SceneObject* object = track.objectBelow(animated);
    if (!object || track.property == ClipProperty::Function) continue;
    const Transform& place = object->transform();
    joints_.push_back(
        {object, place.localPosition(), place.localScale(), place.localRotation(), object->activeSelf()});
  }
}

void RestPose::restore() {
  for (const Joint& joint : std::exchange(joints_, {})) {
    if (!joint.object) continue;
    Transform& place = joint.object->transform();
    place.setLocalPosition(joint.position);
    place.setLocalRotation(joint.rotation);
    place.setLocalScale(joint.scale);
    joint.object->setActive(joint.active);
  }
}

}  // namespace engine
