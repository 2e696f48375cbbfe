#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vec3.h"
#include "engine/tweens/Tween.h"

// The kinds of tweens. Each leads from the value at its beginning to the given one, in seconds of game time.
// Read Tween.h first.
namespace engine {

class Material;
class Transform;

// For a float, a vector or a colour of the target:
//
//   tweenValue<float>(*this, [this] { return GetAlpha(); }, [this](float alpha) { SetAlpha(alpha); }, 0, 0.2f);
template <class T>
Tween tweenValue(const Tracked& target, std::function<T()> get, std::function<void(T)> set, T to,
                 float seconds) {
  return Tween::start(target, seconds, [get = std::move(get), set = std::move(set), to] {
    return
        [set, from = get(), to](float fraction) { set(fraction == 1 ? to : from + (to - from) * fraction); };
  });
}

Tween tweenPosition(Transform& transform, Vec3 to, float seconds);
Tween tweenLocalPosition(Transform& transform, Vec3 to, float seconds);
// Leaves the other two coordinates to others: tweenLocalCoordinate(transform, &Vec3::y, 100, 0.5f).
Tween tweenLocalCoordinate(Transform& transform, float Vec3::* coordinate, float to, float seconds);
Tween tweenScale(Transform& transform, Vec3 to, float seconds);  // Changes the local scale.

Tween tweenNumber(Material& material, std::string_view property, float to, float seconds);
Tween tweenColor(Material& material, std::string_view property, Color to, float seconds);

// Moves along a smooth curve through all points. The ease applies to the distance on the curve.
Tween tweenPath(Transform& transform, std::vector<Vec3> points, float seconds);
Tween tweenLocalPath(Transform& transform, std::vector<Vec3> points, float seconds);

}  // namespace engine
