#include "View/Widgets/PopIn.h"

#include "engine/tweens/Tweens.h"

namespace Tessarin {

void PopInOneByOne(std::span<SceneObject* const> objects) {
  constexpr float secondsForAll = 0.35f, secondsOfOne = 0.25f;
  const float secondsBetween = secondsForAll / static_cast<float>(std::max<std::size_t>(objects.size(), 4));
  const Curve overshoot{{{.outTangent = 3}, {.time = 0.65f, .value = 1.12f}, {.time = 1, .value = 1}}};
  float delay = 0;
  for (SceneObject* object : objects) {
    object->transform().setLocalScale({});
    tweenScale(object->transform(), {1, 1, 1}, secondsOfOne).delay(delay).ease(overshoot);
    delay += secondsBetween;
  }
}

}  // namespace Tessarin
