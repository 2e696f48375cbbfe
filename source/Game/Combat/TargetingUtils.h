#pragma once
#include "Data/Missions/OffscreenBufferRatios.h"
#include "engine/maths/Vec3.h"

namespace engine {
class Body;
class Camera;
class Collider;
struct Curve;
}  // namespace engine

namespace Tessarin {

struct ColliderHit {
  Ref<engine::Collider> Collider;
  Vec3 Hit;  // Where a ray met the collider; for all other queries the position of its object.
};

struct TargetingResult {
  int NumberOfColliderHits = 0;
  int NumberOfRigidbodyHits = 0;  // Each body counts once.

  static const TargetingResult None;
  bool HasHit() const { return NumberOfColliderHits > 0 || NumberOfRigidbodyHits > 0; }
};
inline constexpr TargetingResult TargetingResult::None;

// The lists that a query appends its results to, and what it must not find.
struct TargetingLists {
  std::vector<ColliderHit>* ColliderHits = nullptr;
  std::vector<Ref<Body>>* RigidbodyHits = nullptr;
  std::span<const Ref<Collider>> CollidersToIgnore;
  std::span<const Ref<Body>> RigidbodiesToIgnore;
};

// Finds what can be targeted: a collider whose body carries a Target that isn't valid is never found. Results
// come in the order of the physics, not by distance; of more than 512 candidates the rest are lost.
//
//   TargetingUtils::OverlapSphere(position, 5, ShiftedLayerIds::Mob, {.RigidbodyHits = &_found});
namespace TargetingUtils {

TargetingResult Raycast(Vec3 origin, Vec3 target, std::uint32_t layerMask, const TargetingLists& lists = {});
TargetingResult OverlapSphere(Vec3 origin, float radius, std::uint32_t layerMask,
                              const TargetingLists& lists = {});
// A collider must reach into the outer sphere, and its position must not lie inside the inner one.
TargetingResult OverlapSphericalShell(Vec3 origin, float innerRadius, float outerRadius,
                                      std::uint32_t layerMask, const TargetingLists& lists = {});
// A curve with keys shortens the distance: it gives the percentage that is left at each angle.
TargetingResult FieldOfView(Vec3 origin, Vec3 direction, float maxDegreeAngle, float distance,
                            std::uint32_t layerMask, const Curve* distancePercentageByAngle,
                            const TargetingLists& lists = {});
// What the camera shows, with a margin as a share of the screen. The first form tests the centres of mass of
// bodies, the second the positions of colliders. Nothing is found unless the camera looks down at the ground.
TargetingResult CameraView(const Camera& camera, std::uint32_t layerMask, float offscreenBufferRatio,
                           const TargetingLists& lists = {});
TargetingResult CameraView(const Camera& camera, std::uint32_t layerMask,
                           const OffscreenBufferRatios& offscreenBufferRatios,
                           const TargetingLists& lists = {});

// Closest first. What cannot be reached on the navigation mesh comes last.
void SortByClosestToPosition(std::span<ColliderHit> hits, Vec3 position);
void SortByClosestToPosition(std::span<Ref<Body>> bodies, Vec3 position);
void SortByClosestToVectorByAngle(std::span<ColliderHit> hits, Vec3 position, Vec3 direction);
void SortByClosestToVectorByAngle(std::span<Ref<Body>> bodies, Vec3 position, Vec3 direction);
void SortByNavMeshDistance(std::span<ColliderHit> hits, Vec3 position, std::uint32_t areaMask);
void SortByNavMeshDistance(std::span<Ref<Body>> bodies, Vec3 position, std::uint32_t areaMask);

// The first of those that are equally close. What cannot be reached on the navigation mesh doesn't count.
std::optional<ColliderHit> GetClosestToPosition(std::span<const ColliderHit> hits, Vec3 position);
Body* GetClosestToPosition(std::span<const Ref<Body>> bodies, Vec3 position);
std::optional<ColliderHit> GetClosestToVectorByAngle(std::span<const ColliderHit> hits, Vec3 position,
                                                     Vec3 direction);
Body* GetClosestToVectorByAngle(std::span<const Ref<Body>> bodies, Vec3 position, Vec3 direction);
std::optional<ColliderHit> GetClosestByNavMeshDistance(std::span<const ColliderHit> hits, Vec3 position,
                                                       std::uint32_t areaMask);
Body* GetClosestByNavMeshDistance(std::span<const Ref<Body>> bodies, Vec3 position, std::uint32_t areaMask);

// Whether someone at the candidate position who looks along the direction has the target before or beside him.
// Heights don't count.
bool IsPositionInFrontOfTarget(Vec3 direction, Vec3 candidatePosition, Vec3 targetPosition);

}  // namespace TargetingUtils
}  // namespace Tessarin
