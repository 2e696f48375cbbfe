/*
 * Finds colliders and bodies with physics queries, then sorts them or picks the closest. Each
 * search fills a shared buffer, filters its entries by shape, except for rays, and offers the rest
 * to a HitCollector, which applies the ignore lists and the validity of targets, counts the hits
 * and appends them to the caller's lists. The sorting and picking functions pair one of three
 * measures (straight distance, angle or length of the path) with one of two algorithms, SortBy or
 * FindClosest. Because the buffers and the sort keys are static, searches and sorts must not be
 * nested or run on several threads.
 */
#include "Game/Combat/TargetingUtils.h"

#include "Game/Combat/Target.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin::TargetingUtils {
namespace {

// All searches share these buffers. That is safe because a search calls no game code.
constexpr std::size_t kBufferSize = 512;
constinit std::array<Collider*, kBufferSize> sColliders{};
constinit std::array<RayHit, kBufferSize> sRayHits{};
// The different bodies found by the current search. Only the first NumberOfRigidbodyHits entries
// count, so nothing has to be cleared between searches. It can't overflow, as a search offers no
// more colliders than the buffers above hold.
constinit std::array<const Body*, kBufferSize> sBodies{};

// Converts the candidates of a search to its result.
class HitCollector {
 public:
  explicit HitCollector(const TargetingLists& lists) : _lists(lists) {}

  // A rejected collider changes neither number. A body with three accepted colliders gives three
  // collider hits but one body hit, and a collider without a body gives a collider hit only.
  void Offer(Collider& collider, Vec3 point) {
    Body* body = collider.body();
    if (Contains(_lists.CollidersToIgnore, collider) || (body && !CanBeTargeted(*body))) return;
    ++_result.NumberOfColliderHits;
    if (_lists.ColliderHits) _lists.ColliderHits->push_back({&collider, point});

    if (!body || std::count(sBodies.begin(), sBodies.begin() + _result.NumberOfRigidbodyHits, body) > 0)
      return;
    // The count is also the index of the next free entry, so it must grow together with the
    // buffer.
    sBodies[_result.NumberOfRigidbodyHits++] = body;
    if (_lists.RigidbodyHits) _lists.RigidbodyHits->emplace_back(body);
  }

  TargetingResult GetResult() const { return _result; }

 private:
  template <class T>
  static bool Contains(std::span<const Ref<T>> things, const T& thing) {
    return std::ranges::find(things, &thing, &Ref<T>::get) != things.end();
  }

  bool CanBeTargeted(const Body& body) const {
    if (Contains(_lists.RigidbodiesToIgnore, body)) return false;
    // A body without a Target is accepted, so scenery with a body can be found as well. Only a
    // Target that is present and invalid excludes it.
    const Target* target = body.object().find<Target>();
    return !target || target->IsValid();
  }

  // This is a reference, so the lists must outlive the collector.
  const TargetingLists& _lists;
  TargetingResult _result;
};

// Calls the test with each collider in the sphere and its position.
template <class Test>
TargetingResult SearchSphere(Vec3 center, float radius, std::uint32_t layerMask, const TargetingLists& lists,
                             Test test) {
  HitCollector collector(lists);
  const std::size_t count = Physics::overlapSphere(center, radius, layerMask, sColliders);
  for (Collider* collider : std::span(sColliders).first(count)) {
    const Vec3 position = collider->transform().position();
    // The sphere only has to touch the collider, so the position of its object, which the test
    // gets, may lie outside the sphere.
    if (test(*collider, position)) collector.Offer(*collider, position);
  }
  return collector.GetResult();
}

// Uses a sphere around the middle of the screen that reaches its far corner, which is the farthest of the
// four.
template <class Test>
TargetingResult SearchPicture(const Camera& camera, float margin, std::uint32_t layerMask,
                              const TargetingLists& lists, Test test) {
  const auto center = CameraUtils::ViewPortToWorldSpace(camera, {0.5f, 0.5f});
  // The screen runs from 0 to 1 in both directions, so a margin of 0.1 puts the corner at (1.1,
  // 1.1).
  const auto corner = CameraUtils::ViewPortToWorldSpace(camera, {1 + margin, 1 + margin});
  if (!center || !corner) return TargetingResult::None;
  return SearchSphere(*center, distanceBetween(*center, *corner), layerMask, lists, test);
}

// ---- Distances of hits and bodies
constexpr float kUnreachable = std::numeric_limits<float>::max();

Vec3 GetPoint(const ColliderHit& hit) { return hit.Hit; }
Vec3 GetPoint(const Ref<Body>& body) { return body->transform().position(); }
// Paths lead to the object's position rather than to the point that a ray hit, which may be high
// up on the collider and away from the navigation mesh.
Vec3 GetStandpoint(const ColliderHit& hit) { return hit.Collider->transform().position(); }
Vec3 GetStandpoint(const Ref<Body>& body) { return GetPoint(body); }

auto ByDistance(Vec3 position) {
  // Squared lengths give the same order as lengths and save the square root.
  return [=](const auto& each) { return (GetPoint(each) - position).squaredLength(); };
}

auto ByAngle(Vec3 position, Vec3 direction) {
  return [=](const auto& each) { return angleBetween(direction, GetPoint(each) - position); };
}

auto ByWay(Vec3 position, std::uint32_t areaMask) {
  // The path object lives in the closure and is reused for each element, which is why the lambda
  // is mutable.
  return [=, path = NavPath()](const auto& each) mutable {
    Navigation::findPath(position, GetStandpoint(each), {.areaMask = areaMask}, path);
    return NavMeshUtils::GetPathSqrDistance(path);
  };
}

// Calculates each distance only once, because paths on the navigation mesh take long. An insertion sort is
// sufficient for these short lists, and keeps the order of equal elements.
template <class T, class Measure>
void SortBy(std::span<T> elements, Measure measure) {
  // Static to keep its memory between sorts. While sorting, it holds the keys of the elements
  // already placed, in the same order as those elements.
  static std::vector<float> keys;
  keys.clear();
  for (std::size_t next = 0; next < elements.size(); ++next) {
    const float key = measure(elements[next]);
    // Inserting behind equal keys keeps equal elements in their order. With the keys 4, 1, 2, the
    // second element moves to index 0, which gives 1, 4, and the third to index 1, which gives 1,
    // 2, 4.
    const auto place = keys.insert(std::ranges::upper_bound(keys, key), key);
    std::rotate(elements.begin() + (place - keys.begin()), elements.begin() + next,
                elements.begin() + next + 1);
  }
}

template <class T, class Measure>
const T* FindClosest(std::span<const T> elements, Measure measure) {
  const T* closest = nullptr;
  float least = kUnreachable;
  for (const T& each : elements) {
    // The strict comparison keeps the first of several equal elements. It also skips a key of
    // kUnreachable, so the result is null if no element has a smaller one, as for an empty list.
    if (const float key = measure(each); key < least) {
      least = key;
      closest = &each;
    }
  }
  return closest;
}

std::optional<ColliderHit> ToAnswer(const ColliderHit* hit) {
  return hit ? std::optional(*hit) : std::nullopt;
}
Body* ToAnswer(const Ref<Body>* body) { return body ? body->get() : nullptr; }

}  // namespace

TargetingResult Raycast(Vec3 origin, Vec3 target, std::uint32_t layerMask, const TargetingLists& lists) {
  const Vec3 way = target - origin;
  // If both points coincide, there is no direction to cast a ray in.
  if (way.normalized() == Vec3{}) return TargetingResult::None;
  HitCollector collector(lists);
  const std::size_t count =
      Physics::castAll(Ray{origin, way.normalized()}, way.length(), layerMask, sRayHits);
  for (const RayHit& hit : std::span(sRayHits).first(count)) collector.Offer(*hit.collider, hit.point);
  return collector.GetResult();
}

TargetingResult OverlapSphere(Vec3 origin, float radius, std::uint32_t layerMask,
                              const TargetingLists& lists) {
  return SearchSphere(origin, radius, layerMask, lists, [](const Collider&, Vec3) { return true; });
}

TargetingResult OverlapSphericalShell(Vec3 origin, float innerRadius, float outerRadius,
                                      std::uint32_t layerMask, const TargetingLists& lists) {
  return SearchSphere(origin, outerRadius, layerMask, lists, [&](const Collider&, Vec3 position) {
    // With an inner radius of 2, a collider positioned 1.5 away is rejected, since 2.25 is less
    // than 4. One at exactly 2 is accepted.
    return (position - origin).squaredLength() >= innerRadius * innerRadius;
  });
}

TargetingResult FieldOfView(Vec3 origin, Vec3 direction, float maxDegreeAngle, float distance,
                            std::uint32_t layerMask, const Curve* distancePercentageByAngle,
                            const TargetingLists& lists) {
  // A curve without keys is treated like a missing one, so that the full distance applies at each
  // angle.
  const bool hasCurve = distancePercentageByAngle && !distancePercentageByAngle->keys.empty();
  return SearchSphere(origin, distance, layerMask, lists, [&](const Collider&, Vec3 position) {
    const Vec3 way = position - origin;
    const float angle = angleBetween(direction, way);
    if (angle > maxDegreeAngle) return false;
    // With a distance of 10 and a curve value of 50 at this angle, the position may be at most 5
    // away. Without a curve, touching the sphere is enough.
    return !hasCurve ||
           way.length() <= distance * MathUtils::kPercentageToRatio * distancePercentageByAngle->at(angle);
  });
}

TargetingResult CameraView(const Camera& camera, std::uint32_t layerMask, float offscreenBufferRatio,
                           const TargetingLists& lists) {
  return SearchPicture(camera, offscreenBufferRatio, layerMask, lists, [&](const Collider& collider, Vec3) {
    const Body* body = collider.body();
    // Colliders without a body are dropped here, because they have no centre of mass to check.
    return body && CameraUtils::IsPositionWithinVisibleBoundsWithSoftZone(camera, body->centerOfMass(),
                                                                          offscreenBufferRatio);
  });
}

TargetingResult CameraView(const Camera& camera, std::uint32_t layerMask,
                           const OffscreenBufferRatios& offscreenBufferRatios, const TargetingLists& lists) {
  const OffscreenBufferRatios& margins = offscreenBufferRatios;
  return SearchPicture(camera, margins.Up, layerMask, lists, [&](const Collider&, Vec3 position) {
    // The margins widen the range from 0 to 1 on each side: 0.1 on the left and 0.2 on the right
    // accept horizontal positions from -0.1 to 1.2.
    return CameraUtils::IsPositionWithinVisibleBounds(camera, position, -margins.Left, 1 + margins.Right,
                                                      -margins.Down, 1 + margins.Up);
  });
}

void SortByClosestToPosition(std::span<ColliderHit> hits, Vec3 position) {
  SortBy(hits, ByDistance(position));
}

void SortByClosestToPosition(std::span<Ref<Body>> bodies, Vec3 position) {
  SortBy(bodies, ByDistance(position));
}

void SortByClosestToVectorByAngle(std::span<ColliderHit> hits, Vec3 position, Vec3 direction) {
  SortBy(hits, ByAngle(position, direction));
}

void SortByClosestToVectorByAngle(std::span<Ref<Body>> bodies, Vec3 position, Vec3 direction) {
  SortBy(bodies, ByAngle(position, direction));
}

void SortByNavMeshDistance(std::span<ColliderHit> hits, Vec3 position, std::uint32_t areaMask) {
  SortBy(hits, ByWay(position, areaMask));
}

void SortByNavMeshDistance(std::span<Ref<Body>> bodies, Vec3 position, std::uint32_t areaMask) {
  SortBy(bodies, ByWay(position, areaMask));
}

std::optional<ColliderHit> GetClosestToPosition(std::span<const ColliderHit> hits, Vec3 position) {
  return ToAnswer(FindClosest(hits, ByDistance(position)));
}

Body* GetClosestToPosition(std::span<const Ref<Body>> bodies, Vec3 position) {
  return ToAnswer(FindClosest(bodies, ByDistance(position)));
}

std::optional<ColliderHit> GetClosestToVectorByAngle(std::span<const ColliderHit> hits, Vec3 position,
                                                     Vec3 direction) {
  return ToAnswer(FindClosest(hits, ByAngle(position, direction)));
}

Body* GetClosestToVectorByAngle(std::span<const Ref<Body>> bodies, Vec3 position, Vec3 direction) {
  return ToAnswer(FindClosest(bodies, ByAngle(position, direction)));
}

std::optional<ColliderHit> GetClosestByNavMeshDistance(std::span<const ColliderHit> hits, Vec3 position,
                                                       std::uint32_t areaMask) {
  return ToAnswer(FindClosest(hits, ByWay(position, areaMask)));
}

Body* GetClosestByNavMeshDistance(std::span<const Ref<Body>> bodies, Vec3 position, std::uint32_t areaMask) {
  return ToAnswer(FindClosest(bodies, ByWay(position, areaMask)));
}

bool IsPositionInFrontOfTarget(Vec3 direction, Vec3 candidatePosition, Vec3 targetPosition) {
  // For a character at the origin that faces (0, 0, 1), a target at (3, 7, 0) gives 0 and counts
  // as beside it, while one at (3, 0, -1) gives -1 and is behind it. Two equal positions also give
  // 0, and so true.
  return dot(MathUtils::XZ(targetPosition - candidatePosition), MathUtils::XZ(direction)) >= 0;
}

}  // namespace Tessarin::TargetingUtils
