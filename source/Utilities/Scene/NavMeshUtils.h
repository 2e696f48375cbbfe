#pragma once
#include <limits>

#include "engine/camera/Camera.h"
#include "engine/maths/Curve.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {

// A place where somebody could go. The lightest is the nearest; compare only those of one query.
struct NavMeshCandidate {
  Vec3 Candidate;
  float Weight = 0;
  NavPath Path;

  void SetPath(NavPath path);  // weighs what NavMeshUtils::GetPathSqrDistance says
  friend bool operator<(const NavMeshCandidate& a, const NavMeshCandidate& b) { return a.Weight < b.Weight; }
};

// What characters ask about the navigation mesh. Queries that take a list add to it. Lengths are measured on the
// ground, without heights, unless a function says otherwise.
namespace NavMeshUtils {

// Whether a complete path leads there.
bool CanReach(Vec3 from, Vec3 to, const NavFilter& filter);
bool CanReach(const NavAgent& agent, Vec3 to);

// Spread evenly between the two angles (degrees), without the angles themselves; each as far away as the mesh
// allows. They weigh what GetPathSqrDistance says.
void GetCandidatesInFieldOfView(std::vector<NavMeshCandidate>& candidates, Vec3 origin, Vec3 direction,
                                float angleMin, float angleMax, float distanceMin, float distanceMax,
                                const NavAgent& agent, const NavFilter& filter, int numberOfTries);

// Not random: evenly around the origin, those that can be reached in a straight line.
void FindRandomWalkablePositionAroundOrigin(std::vector<Vec3>& positions, Vec3 origin,
                                            const NavFilter& filter, int numberOfSections,
                                            float distanceFromOrigin);

// Places around the border of the screen from where the origin can be reached, evenly in all directions from its
// middle. The ratio moves them out of the picture, see CameraUtils::GetWorldPositionOnScreenBorder. They weigh the
// length of their path.
void GetReachableCandidatesAroundScreenBorder(
    std::vector<NavMeshCandidate>& candidates, const Camera& camera, Vec3 origin, const NavFilter& filter,
    int sections, float offsetScreenRatio,
    float maxReachableDistance = std::numeric_limits<float>::infinity());

// The sum of the squared lengths of a path's segments, which orders paths but is no length. The largest float
// for a path that isn't complete.
float GetPathSqrDistance(const NavPath& path);
float GetPathDistance(const NavPath& path);

// These two need a path with corners.
Vec3 GetPositionAlongPath(const NavPath& path, float distance);  // at height 0, but for the path's end
// Measured with heights. What is left of the ratio in the segment that it leads to is taken as the fraction of
// that segment, so the movement isn't even. Characters that walk in curves are tuned to it.
Vec3 LerpPath(const NavPath& path, float ratio, std::optional<float> totalDistance = std::nullopt);

// Whether a detour along the path finds room. The curve gives its sideways offset over the way; its farthest
// point must be reachable in straight lines from both ends. Goes with LerpPath, and is tuned like it.
bool IsCurvedPathValid(const NavPath& path, const Curve& movement, const NavFilter& filter,
                       bool inversedDirection);

Vec3 GetFurthestPositionOnNavmeshFromOrigin(Vec3 origin, Vec3 direction, float maxDistance,
                                            const NavFilter& filter);
Vec3 GetFurthestPositionOnNavmesh(const NavAgent& agent, Vec3 direction, float maxDistance);

bool IsPositionInNavMeshArea(Vec3 position, std::uint32_t areaMask, float samplingDistance);

}  // namespace NavMeshUtils
}  // namespace Tessarin
