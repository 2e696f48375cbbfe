/*
 * Answers sphere and ray queries and holds the table of layers that touch. ColliderList supplies
 * candidates by their bounds, and the exact shapes decide. Results that fill a span come oldest
 * collider first, not nearest first, and stop when it is full.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/ColliderList.h"

namespace engine {
namespace {

constexpr int layerCount = 32;
constexpr float farthestRay = 1e4f;  // An infinite ray has no bounds to search with.

// Initialized at compile time, so global LayerRule objects can add to it in any order.
constinit std::array<std::uint32_t, layerCount> touchingLayers{};

template <class Hear>
void forEachHit(const Ray& ray, float length, std::uint32_t mask, Hear hear) {
  // Written this way round, the test also rejects a length that is not a number.
  if (!(length > 0)) return;
  const Bounds region = ColliderList::swept({ray.origin, {}}, ray.direction * std::min(length, farthestRay));
  ColliderList::forEachNear(region, mask, [&](Collider& collider) {
    const auto distance = collider.shape().distanceAlong(ray);
    if (distance && *distance <= length) hear(RayHit{&collider, ray.at(*distance), *distance});
  });
}

}  // namespace

std::size_t Physics::overlapSphere(Vec3 center, float radius, std::uint32_t mask,
                                   std::span<Collider*> found) {
  std::size_t count = 0;
  ColliderList::forEachNear({center, {radius, radius, radius}}, mask, [&](Collider& collider) {
    if (count < found.size() && collider.shape().isWithin(radius, center)) found[count++] = &collider;
  });
  return count;
}

std::size_t Physics::castAll(const Ray& ray, float length, std::uint32_t mask, std::span<RayHit> hits) {
  std::size_t count = 0;
  forEachHit(ray, length, mask, [&](const RayHit& hit) {
    if (count < hits.size()) hits[count++] = hit;
  });
  return count;
}

std::optional<RayHit> Physics::castNearest(const Ray& ray, float length, std::uint32_t mask) {
  std::optional<RayHit> nearest;
  forEachHit(ray, length, mask, [&](const RayHit& hit) {
    // At equal distances the older collider stays, as it is visited first.
    if (!nearest || hit.distance < nearest->distance) nearest = hit;
  });
  return nearest;
}

std::uint32_t Physics::layersTouching(int layer) {
  // A layer outside 0 to 31 throws; a negative one becomes a huge index.
  return touchingLayers.at(static_cast<std::size_t>(layer));
}

LayerRule::LayerRule(std::uint32_t layers, std::uint32_t others) noexcept {
  for (std::size_t layer = 0; layer < layerCount; ++layer) {
    // Layers 0b001 with others 0b110 give layer 0 the bits 1 and 2, and layers 1 and 2 the bit 0.
    if (layers >> layer & 1) touchingLayers[layer] |= others;
    if (others >> layer & 1) touchingLayers[layer] |= layers;
  }
}

}  // namespace engine
