#include "engine/animation/ClipTrack.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/Callable.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

void setCoordinate(SceneObject& object, float Vec3::* coordinate, float value) {
  Vec3 position = object.transform().localPosition();
  Vec3 origin;
  if (const auto* rectangle = object.find<Rectangle>())
    origin = {position.x - rectangle->anchoredPosition().x, position.y - rectangle->anchoredPosition().y, 0};
  position.*coordinate = origin.*coordinate + value;
  object.transform().setLocalPosition(position);
}

void setOpacity(SceneObject& object, float alpha) {
  if (auto* group = object.find<CanvasGroup>()) {
    group->alpha = alpha;
  } else if (auto* graphic = object.find<Graphic>()) {
    const Color color = graphic->color();
    graphic->setColor({color.r, color.g, color.b, alpha});
  }
}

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

void ClipTrack::apply(SceneObject& animated, float seconds) const {
  SceneObject* target = objectBelow(animated);
  if (!target) return;
  const float value = at(seconds);
  Transform& transform = target->transform();
  switch (property) {
    case ClipProperty::X: return setCoordinate(*target, &Vec3::x, value);
    case ClipProperty::Y: return setCoordinate(*target, &Vec3::y, value);
    case ClipProperty::Z: return setCoordinate(*target, &Vec3::z, value);
    case ClipProperty::Scale: return transform.setLocalScale({value, value, value});
    case ClipProperty::Angle: return transform.setLocalRotation(Quaternion::about(Vec3::forward, value));
    case ClipProperty::Yaw: return transform.setLocalRotation(Quaternion::about(Vec3::up, value));
    case ClipProperty::Pitch: return transform.setLocalRotation(Quaternion::about(Vec3::right, value));
    case ClipProperty::Active: return target->setActive(value >= 0.5f);
    case ClipProperty::Alpha: return setOpacity(*target, clamp01(value));
    case ClipProperty::Fill:
      if (auto* picture = target->find<Picture>()) picture->setFillAmount(value);
      return;
    case ClipProperty::Function:
      return CallableFunction::callOn(*target, function, {.number = roundToInt(value), .value = value});
  }
}

}  // namespace engine
