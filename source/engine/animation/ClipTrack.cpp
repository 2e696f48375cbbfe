/*
 * Finds the object that a track names and sets one value on it. Position, scale and rotation are
 * blended from their present value by the share, while the other properties are set whole or not
 * at all. check() reports a missing object or component by throwing, whereas set() passes over it,
 * since objects can vanish while a clip plays.
 */
#include "engine/animation/ClipTrack.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/Callable.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

void setCoordinate(SceneObject& object, float Vec3::* coordinate, float value, float share) {
  Vec3 position = object.transform().localPosition();
  Vec3 origin;
  // The origin is the distance between the local and the anchored position. With local x 130 and
  // anchored x 30 it is 100, so the value 50 leads to 150, and a share of 0.5 stops at 140.
  if (const auto* rectangle = object.find<Rectangle>())
    origin = {position.x - rectangle->anchoredPosition().x, position.y - rectangle->anchoredPosition().y, 0};
  position.*coordinate = lerp(position.*coordinate, origin.*coordinate + value, share);
  object.transform().setLocalPosition(position);
}

void turnTo(Transform& transform, Quaternion rotation, float share) {
  // Replaces the whole rotation, so of several tracks for Angle, Yaw and Pitch on one object, the
  // last with a full share wins.
  transform.setLocalRotation(share < 1 ? slerp(transform.localRotation(), rotation, share) : rotation);
}

void setOpacity(SceneObject& object, float alpha) {
  if (auto* group = object.find<CanvasGroup>()) {
    group->alpha = alpha;
  } else if (auto* graphic = object.find<Graphic>()) {
    const Color color = graphic->color();
    graphic->setColor({color.r, color.g, color.b, alpha});
  }
}

// Has to agree with what set() looks for, including the choice of group or graphic in
// setOpacity().
bool canBeSet(const ClipTrack& track, const SceneObject& object) {
  switch (track.property) {
    case ClipProperty::Alpha: return object.find<CanvasGroup>() || object.find<Graphic>();
    case ClipProperty::Fill: return object.find<Picture>();
    case ClipProperty::Function: return CallableFunction::isOn(object, track.function);
    default: return true;
  }
}

}  // namespace

SceneObject* ClipTrack::objectBelow(SceneObject& animated) const {
  return object.empty() ? &animated : animated.childAt(object);
}

void ClipTrack::check(SceneObject& animated) const {
  const SceneObject* target = objectBelow(animated);
  if (!target) throw NotFoundError("a clip's track names the missing object \"" + object + '"');
  if (!canBeSet(*this, *target))
    throw NotFoundError('"' + target->name() + "\" has no component for what a clip's track sets");
}

void ClipTrack::set(SceneObject& animated, float value, float share) const {
  SceneObject* target = share > 0 ? objectBelow(animated) : nullptr;
  if (!target) return;
  Transform& transform = target->transform();
  switch (property) {
    case ClipProperty::X: return setCoordinate(*target, &Vec3::x, value, share);
    case ClipProperty::Y: return setCoordinate(*target, &Vec3::y, value, share);
    case ClipProperty::Z: return setCoordinate(*target, &Vec3::z, value, share);
    case ClipProperty::Scale:
      return transform.setLocalScale(lerp(transform.localScale(), {value, value, value}, share));
    case ClipProperty::Angle: return turnTo(transform, Quaternion::about(Vec3::forward, value), share);
    case ClipProperty::Yaw: return turnTo(transform, Quaternion::about(Vec3::up, value), share);
    case ClipProperty::Pitch: return turnTo(transform, Quaternion::about(Vec3::right, value), share);
    default: break;
  }
  // What follows can't be done in part, so a smaller share leaves it alone.
  if (share < 0.5f) return;
  switch (property) {
    case ClipProperty::Active: return target->setActive(value >= 0.5f);
    case ClipProperty::Alpha: return setOpacity(*target, clamp01(value));
    case ClipProperty::Fill:
      if (auto* picture = target->find<Picture>()) picture->setFillAmount(value);
      return;
    case ClipProperty::Function:
      // Passes the value both rounded and as it is, so 0.6 arrives as number 1 and value 0.6. The
      // call is repeated each time the track is applied, not only when the value changes.
      return CallableFunction::callOn(*target, function, {.number = roundToInt(value), .value = value});
    default: return;
  }
}

}  // namespace engine
