/*
 * Works out from the current Lighting how bright solids are and how thick the fog is over the
 * picture. Both results are plain colours that the caller applies, so nothing is drawn here.
 */
#include "engine/display/Atmosphere.h"

#include "engine/camera/Camera.h"
#include "engine/maths/Scalar.h"
#include "engine/maths/Shades.h"
#include "engine/rendering/Lighting.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

Color sunlight() {
  for (const Light* light : Scenes::findAll<Light>())
    if (light->enabled() && light->kind == LightKind::Directional)
      return shaded(light->color, light->intensity);
  return {};
}

// Returns the strength of the fog, from 0 to 1, at a height in the picture from 0 to 1.
float hazeAt(const Fog& fog, const Camera& camera, float height) {
  // The ray meets height 0 after origin.y / -direction.y of its own lengths: from height 10 with
  // direction.y -0.5 that is 20, half strength for a fog from 10 to 30. A ray that doesn't point
  // down never gets there and has full fog.
  const Ray ray = camera.viewportRay({0.5f, height});
  return ray.direction.y < 0 ? inverseLerp(fog.start, fog.end, ray.origin.y / -ray.direction.y) : 1;
}

}  // namespace

Color daylight() {
  const Lighting& lighting = Lighting::current();
  if (lighting.ambientMode != AmbientMode::Flat) return Color::white;
  const Color sum = lighting.ambientColor + sunlight() * 0.5f;
  return {clamp01(sum.r), clamp01(sum.g), clamp01(sum.b)};
}

std::vector<Color> fogStripes(const Camera& camera, Vec2 size) {
  std::vector<Color> stripes;
  const Fog& fog = Lighting::current().fog;
  if (!fog.enabled || fog.mode != FogMode::Linear) return stripes;
  for (int y = 0; y < toInt(size.y); y += fogStripeHeight)
    stripes.push_back(faded(opaque(fog.color), hazeAt(fog, camera, static_cast<float>(y) / size.y)));
  return stripes;
}

}  // namespace engine
