/*
 * Builds the kinds of tweens from a getter and a setter for one value of a transform or material.
 * Vectors, single coordinates, numbers and colours go through tweenValue(), while paths use
 * Tween::start() with a curve that is laid out when the tween begins. The lambdas hold plain
 * references to the target, which relies on the tween no longer advancing once its target is
 * destroyed.
 */
#include "engine/tweens/Tweens.h"

#include "engine/rendering/Material.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/SmoothPath.h"

namespace engine {
namespace {

// Holding the two member functions as a pair lets the same helpers serve world and local places,
// and the scale too.
struct TransformVector {
  Vec3 (Transform::*get)() const;
  void (Transform::*set)(Vec3);
};
constexpr TransformVector worldPlace{&Transform::position, &Transform::setPosition};
constexpr TransformVector localPlace{&Transform::localPosition, &Transform::setLocalPosition};
constexpr TransformVector localSize{&Transform::localScale, &Transform::setLocalScale};

Tween tweenVector(Transform& transform, TransformVector vector, Vec3 to, float seconds) {
  return tweenValue<Vec3>(transform, std::bind_front(vector.get, &transform),
                          std::bind_front(vector.set, &transform), to, seconds);
}

Tween tweenAlong(Transform& transform, TransformVector place, std::vector<Vec3> points, float seconds) {
  return Tween::start(transform, seconds, [&transform, place, points = std::move(points)]() mutable {
    // The place at the beginning becomes the first point, so SmoothPath gets the one point it
    // needs even when `points` is empty. The lambda is mutable for this insertion, which happens
    // once because the tween gives up `begin` when it calls it.
    points.insert(points.begin(), (transform.*place.get)());
    return [&transform, place, path = SmoothPath(points)](float fraction) {
      (transform.*place.set)(path.at(fraction));
    };
  });
}

}  // namespace

Tween tweenPosition(Transform& transform, Vec3 to, float seconds) {
  return tweenVector(transform, worldPlace, to, seconds);
}

Tween tweenLocalPosition(Transform& transform, Vec3 to, float seconds) {
  return tweenVector(transform, localPlace, to, seconds);
}

Tween tweenScale(Transform& transform, Vec3 to, float seconds) {
  return tweenVector(transform, localSize, to, seconds);
}

Tween tweenLocalCoordinate(Transform& transform, float Vec3::* coordinate, float to, float seconds) {
  const auto get = [&transform, coordinate] { return transform.localPosition().*coordinate; };
  const auto set = [&transform, coordinate](float value) {
    // Read anew at each step, so that one tween on x and another on y can run together without
    // undoing each other's changes.
    Vec3 position = transform.localPosition();
    position.*coordinate = value;
    transform.setLocalPosition(position);
  };
  return tweenValue<float>(transform, get, set, to, seconds);
}

Tween tweenNumber(Material& material, std::string_view property, float to, float seconds) {
  // The lambdas outlive this call and the viewed characters may not, so they keep a string of
  // their own.
  const std::string name(property);
  return tweenValue<float>(
      material, [&material, name] { return material.number(name); },
      [&material, name](float value) { material.setNumber(name, value); }, to, seconds);
}

Tween tweenColor(Material& material, std::string_view property, Color to, float seconds) {
  const std::string name(property);
  return tweenValue<Color>(
      material, [&material, name] { return material.color(name); },
      [&material, name](Color value) { material.setColor(name, value); }, to, seconds);
}

Tween tweenPath(Transform& transform, std::vector<Vec3> points, float seconds) {
  return tweenAlong(transform, worldPlace, std::move(points), seconds);
}

Tween tweenLocalPath(Transform& transform, std::vector<Vec3> points, float seconds) {
  return tweenAlong(transform, localPlace, std::move(points), seconds);
}

}  // namespace engine
