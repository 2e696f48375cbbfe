/*
 * Keeps the rest pose of the objects that clips move and fades from an old pose to a new one.
 * beginWith() rebuilds the joints, and in each frame putBack() restores the rest, the clips write
 * over it and passOn() mixes the result with the start pose stored in each joint.
 */
#include "engine/animation/RestPose.h"

#include "engine/animation/AnimationClip.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr float passageSeconds = 0.1f;
// Metres. An object that is farther from its new pose is meant to be there at once, like one that drops in.
constexpr float longestWay = 1;

}  // namespace

RestPose::Place RestPose::placeOf(const SceneObject& object) {
  const Transform& place = object.transform();
  return {place.localPosition(), place.localScale(), place.localRotation()};
}

void RestPose::put(SceneObject& object, const Place& place) {
  Transform& transform = object.transform();
  transform.setLocalPosition(place.position);
  transform.setLocalRotation(place.rotation);
  transform.setLocalScale(place.scale);
}

RestPose::Joint* RestPose::find(const SceneObject* object) {
  const auto joint = std::ranges::find(joints_, object, [](const Joint& each) { return each.object.get(); });
  return joint == joints_.end() ? nullptr : &*joint;
}

void RestPose::beginWith(std::span<const AnimationClip* const> clips, SceneObject& animated, bool passes) {
  const bool wasPassing = passing();
  std::vector<Joint> earlier = std::exchange(joints_, {});
  std::erase_if(earlier, [](const Joint& each) { return !each.object; });
  // The present pose is saved as the start of the blend, then the rest is restored. Both must
  // happen before remember(), which would otherwise take a pose made by the earlier clips for the
  // rest.
  for (Joint& each : earlier) {
    each.from = placeOf(*each.object);
    put(*each.object, each.rest);
    each.object->setActive(each.active);
  }
  for (const AnimationClip* clip : clips)
    if (clip) remember(*clip, animated);
  secondsLeft_ = passes ? passageSeconds : 0;
  if (!passes) return;
  for (Joint& each : earlier) {
    if (Joint* joint = find(each.object.get())) {
      joint->from = each.from;
      // An object that keeps its mover follows the clip at once, unless it was still in a blend;
      // then it goes on blending, so that it doesn't jump.
      joint->passes = joint->mover != each.mover || (wasPassing && each.passes);
    } else {
      each.mover = nullptr;  // It only goes back to where it rests.
      each.passes = true;
      joints_.push_back(each);
    }
  }
}

void RestPose::remember(const AnimationClip& clip, SceneObject& animated) {
  for (const ClipTrack& track : clip.tracks()) {
    SceneObject* object = track.objectBelow(animated);
    if (!object || track.property == ClipProperty::Function) continue;
    if (Joint* known = find(object)) {
      known->mover = &clip;
      continue;
    }
    const Place rest = placeOf(*object);
    joints_.push_back({.object = object,
                       .rest = rest,
                       .active = object->activeSelf(),
                       .mover = &clip,
                       .passes = true,
                       .from = rest});
  }
}

// Restores only the transform; the active flag returns in beginWith().
void RestPose::putBack() const {
  for (const Joint& each : joints_)
    if (each.object) put(*each.object, each.rest);
}

void RestPose::passOn(float seconds) {
  if (!passing()) return;
  secondsLeft_ -= seconds;
  if (secondsLeft_ < 1e-4f) {
    secondsLeft_ = 0;
    // Joints without a mover were kept only for the blend. putBack() has already set them to rest
    // in this frame.
    std::erase_if(joints_, [](const Joint& each) { return !each.mover; });
    return;
  }
  // With 0.075 of the 0.1 seconds left, the share of the new pose is 0.25. The start pose stays
  // fixed, so the transform must hold a freshly written pose here, not the mixture of the last
  // frame.
  const float share = 1 - secondsLeft_ / passageSeconds;
  for (const Joint& each : joints_) {
    if (!each.object || !each.passes) continue;
    Place place = placeOf(*each.object);
    // Distance decides only about the position; a far object still blends its scale and rotation.
    if ((place.position - each.from.position).length() <= longestWay)
      place.position = lerp(each.from.position, place.position, share);
    place.scale = lerp(each.from.scale, place.scale, share);
    place.rotation = slerp(each.from.rotation, place.rotation, share);
    put(*each.object, place);
  }
}

}  // namespace engine
