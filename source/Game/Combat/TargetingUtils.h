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
  // For rays the point of the collider that was hit, for all other searches the position of its object.
  Vec3 Hit;
};

struct TargetingResult {
  int NumberOfColliderHits = 0;
  int NumberOfRigidbodyHits = 0;  // Each body is counted once.

  static const TargetingResult None;
  bool HasHit() const { return NumberOfColliderHits > 0 || NumberOfRigidbodyHits > 0; }
};
inline constexpr TargetingResult TargetingResult::None;

// The lists to which a search appends its results, and the colliders that it ignores.
struct TargetingLists {
  std::vector<ColliderHit>* ColliderHits = nullptr;
  std::vector<Ref<Body>>* RigidbodyHits = nullptr;
  std::span<const Ref<Collider>> CollidersToIgnore;
  std::span<const Ref<Body>> RigidbodiesToIgnore;
};

// Searches for objects that can be targeted. Colliders whose body has an invalid Target are ignored. The
// results are in the order of the physics engine, not sorted by distance. If there are more than 512
// candidates, the others are lost.
//
//   TargetingUtils::OverlapSphere(position, 5, ShiftedLayerIds::Mob, {.RigidbodyHits = &_found});
namespace TargetingUtils {

TargetingResult Raycast(Vec3 origin, Vec3 target, std::uint32_t layerMask, const TargetingLists& lists = {});
TargetingResult OverlapSphere(Vec3 origin, float radius, std::uint32_t layerMask,
                              const TargetingLists& lists = {});
// A collider must touch the outer sphere, and its position must be outside the inner one.
TargetingResult OverlapSphericalShell(Vec3 origin, float innerRadius, float outerRadius,
                                      std::uint32_t layerMask, const TargetingLists& lists = {});
// If the curve has keys, it contains the percentage of the distance that is used at each angle.
TargetingResult FieldOfView(Vec3 origin, Vec3 direction, float maxDegreeAngle, float distance,
                            std::uint32_t layerMask, const Curve* distancePercentageByAngle,
                            const TargetingLists& lists = {});
// Searches what the camera shows, with a margin as a share of the screen. The first overload uses the centres
// of mass of bodies, the second one the positions of colliders. Finds nothing unless the camera looks down at
// the ground.
TargetingResult CameraView(const Camera& camera, std::uint32_t layerMask, float offscreenBufferRatio,
                           const TargetingLists& lists = {});
TargetingResult CameraView(const Camera& camera, std::uint32_t layerMask,
                           const OffscreenBufferRatios& offscreenBufferRatios,
                           const TargetingLists& lists = {});

// The closest ones first. Those that can't be reached on the navigation mesh come last.
void SortByClosestToPosition(std::span<ColliderHit> hits, Vec3 position);
void SortByClosestToPosition(std::span<Ref<Body>> bodies, Vec3 position);
void SortByClosestToVectorByAngle(std::span<ColliderHit> hits, Vec3 position, Vec3 direction);
void SortByClosestToVectorByAngle(std::span<Ref<Body>> bodies, Vec3 position, Vec3 direction);
void SortByNavMeshDistance(std::span<ColliderHit> hits, Vec3 position, std::uint32_t areaMask);
void SortByNavMeshDistance(std::span<Ref<Body>> bodies, Vec3 position, std::uint32_t areaMask);

// Returns the first one of those that are equally close. Those that can't be reached on the navigation mesh
// are ignored.
std::optional<ColliderHit> GetClosestToPosition(std::span<const ColliderHit> hits, Vec3 position);
Body* GetClosestToPosition(std::span<const Ref<Body>> bodies, Vec3 position);
std::optional<ColliderHit> GetClosestToVectorByAngle(std::span<const ColliderHit> hits, Vec3 position,
                                                     Vec3 direction);
Body* GetClosestToVectorByAngle(std::span<const Ref<Body>> bodies, Vec3 position, Vec3 direction);
std::optional<ColliderHit> GetClosestByNavMeshDistance(std::span<const ColliderHit> hits, Vec3 position,
                                                       std::uint32_t areaMask);
Body* GetClosestByNavMeshDistance(std::span<const Ref<Body>> bodies, Vec3 position, std::uint32_t areaMask);

// Returns whether the target is in front of or beside a character at the candidate position that faces the
// given direction. Heights are ignored.
bool IsPositionInFrontOfTarget(Vec3 direction, Vec3 candidatePosition, Vec3 targetPosition);

}  // namespace TargetingUtils
}  // namespace Tessarin
