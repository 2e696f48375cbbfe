/*
 * Gathers what a camera is to draw as a flat list of solids with their world axes. Each visible
 * renderer gets one placement, corrected by the bodies' lags and bent by the wind, which its own
 * solids, its mesh's solids and its shadow blob share. Running particle effects are turned into
 * glowing solids computed from their progress alone, so no state is kept between frames.
 */
#include "engine/display/PlacedSolids.h"

#include "engine/camera/Camera.h"
#include "engine/canvas/Canvas.h"
#include "engine/maths/Scalar.h"
#include "engine/maths/Shades.h"
#include "engine/physics/Body.h"
#include "engine/rendering/LodGroup.h"
#include "engine/rendering/ParticleEffect.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

// The axes are differences between transformed points, so they contain rotation and scale but not
// the position.
Placement placementOf(const Transform& transform, const std::vector<Body::Lag>& lags) {
  const Vec3 origin = transform.toWorld({});
  Placement placement{origin, transform.toWorld(Vec3::right) - origin, transform.toWorld(Vec3::up) - origin,
                      transform.toWorld(Vec3::forward) - origin};
  // A lag moves the body's object and everything below it, hence the walk up through the parents.
  // If several ancestors lag, their ways add up.
  for (const Body::Lag& lag : lags)
    for (const SceneObject* at = &transform.object(); at; at = at->parent())
      if (at == lag.object) placement.origin += lag.way;
  return placement;
}

// Objects whose material has a wind lean with it and swing, each at its own time. Their foot stays in place.
void sway(Placement& placement, const Material& material) {
  const float speed = material.number("_WindSpeed");
  if (speed <= 0) return;
  const Vec4 direction = material.vector("_WindDirection");
  // Taken from the position, so that neighbours don't swing in step.
  const float phase = placement.origin.x + placement.origin.z;
  // The factor swings between 0.4 and 3.6, so the object leans to one side all the time and never
  // passes the upright.
  const float lean = speed * (2 + 1.6f * std::sin(2.6f * Loop::gameTime() + phase));
  // Only the up axis is bent, so points at height zero stay put and higher ones move further. The
  // direction's second component is the world's z.
  placement.y += Vec3{direction.x, 0, direction.y} * (lean * placement.y.length());
}

Solid dressedIn(const Material& material, Solid solid) {
  const Color color = tinted(solid.color, material.tint()), glow = material.color("_EmissiveColor");
  // The glow is added after the tint, so even a black solid can shine. The opacity comes from the
  // tinted colour alone.
  solid.color = {clamp01(color.r + glow.r), clamp01(color.g + glow.g), clamp01(color.b + glow.b), color.a};
  if (solid.shape != SolidShape::Tile && solid.shape != SolidShape::Disc) return solid;
  const float size = material.number("_Size", 1);
  solid.radius *= size;
  solid.size *= size;
  // `_Angle` is a share of the full turn and can only narrow the solid: 0.25 leaves at most 90
  // degrees.
  solid.angle = std::min(solid.angle, 360 * material.number("_Angle", 1));
  return solid;
}

void addSolidsOf(const Renderer& renderer, const std::vector<Body::Lag>& lags, PlacedSolids& all) {
  Placement placement = placementOf(renderer.transform(), lags);
  const Ref<Material> material = renderer.sharedMaterial();
  if (material) sway(placement, *material);
  const auto add = [&](const List<Solid>& solids) {
    for (const Solid& authored : solids) {
      const Solid solid = material ? dressedIn(*material, authored) : authored;
      // A renderer with a shadow radius gets the blob below instead, so its solids don't cast a
      // shadow as well.
      if (solid.color.a > 0)
        all.solids.push_back({solid, placement, renderer.castsShadows && renderer.shadow == 0, &renderer});
    }
  };
  add(renderer.solids);
  if (renderer.mesh) add(renderer.mesh->solids);
  if (renderer.shadow > 0 && renderer.castsShadows) {
    // Below the middle of the figure, so that it also fits one that lies.
    const Vec3 middle = placement.toWorld({0, 1.4f * renderer.shadow, 0});
    // The blob lies on the ground at height zero, wherever the figure stands.
    all.blobs.push_back({scaled(middle, {1, 0, 1}), renderer.shadow * placement.scale()});
  }
}

// The directions follow a spiral over the upper half of a ball, so they look scattered without random numbers.
void addSparksOf(const ParticleEffect& effect, float progress, const std::vector<Body::Lag>& lags,
                 PlacedSolids& all) {
  // In radians. Successive sparks turn by this angle, which keeps them from lining up in rows.
  constexpr float goldenAngle = 2.39996f;
  const Placement placement = placementOf(effect.transform(), lags);
  const Color color = effect.material ? tinted(effect.color, effect.material->tint()) : effect.color;
  // Fast at first and slowing down: at half the progress a spark has covered three quarters of its
  // reach.
  const float distance = effect.reach * progress * (2 - progress);
  for (int i = 0; i < effect.count; ++i) {
    // Equal steps in height cover equal areas of a ball, so the sparks are spread evenly. Four of
    // them get 0.125, 0.375, 0.625 and 0.875.
    const float up = (static_cast<float>(i) + 0.5f) / static_cast<float>(effect.count);
    // Chosen so that each direction has length 1.
    const float out = std::sqrt(1 - up * up), angle = goldenAngle * static_cast<float>(i);
    const Solid spark{.color = faded(color, 1 - progress * progress),
                      .at = Vec3{out * std::sin(angle), up, out * std::cos(angle)} * distance,
                      .radius = effect.sparkRadius,
                      .glows = true};
    all.solids.push_back({spark, placement});
  }
}

}  // namespace

PlacedSolids PlacedSolids::seenBy(const Camera& camera) {
  PlacedSolids all;
  // Fetched once, so that everything in the picture is corrected by the same lags.
  const std::vector<Body::Lag> lags = Body::lags();
  for (const Renderer* renderer : Scenes::findAll<Renderer>())
    if (renderer->enabled() && camera.sees(renderer->object()) && !LodGroup::hides(*renderer))
      addSolidsOf(*renderer, lags, all);
  // Canvases lie over what the main camera sees; another one may well show a scene that stands below a canvas.
  const bool isMain = &camera == Camera::main();
  for (const ParticleEffect* effect : Scenes::findAll<ParticleEffect>()) {
    const std::optional<float> progress = effect->progress();
    if (progress && camera.sees(effect->object()) && !(isMain && effect->object().findAbove<Canvas>()))
      addSparksOf(*effect, *progress, lags, all);
  }
  return all;
}

}  // namespace engine
