#include "engine/navigation/NavMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <limits>

#include "engine/navigation/NavMeshBuilder.h"

namespace engine {
namespace {

constexpr float pathEndReach = 1;        // how far the ends of a path are moved to the mesh
constexpr float edgeTolerance = 0.05f;   // who stands on an edge is on the mesh, whatever rounding did
constexpr unsigned short enterable = 1;  // a polygon's flag
constexpr int maximumPolygons = 2048;    // of a path
constexpr int maximumNodes = 8192;       // of a search
constexpr int maximumCornersOfRay = 8;   // that it passes exactly through

static_assert(std::is_same_v<dtPolyRef, std::uint32_t>);

struct Point {
  explicit Point(Vec3 position) : values{position.x, navLevel, position.z} {}
  operator const float*() const { return values; }
  float values[3];
};
Vec3 onGround(const float* point) { return {point[0], 0, point[2]}; }

}  // namespace

NavMesh::NavMesh(const NavPlan& plan)
    : mesh_(nullptr, &dtFreeNavMesh), query_(nullptr, &dtFreeNavMeshQuery), filter_(new dtQueryFilter) {
  filter_->setIncludeFlags(enterable);
  const NavTile tile = buildNavTile(plan);
  if (!tile.data) return;
  mesh_.reset(dtAllocNavMesh());
  if (!mesh_ || dtStatusFailed(mesh_->init(tile.data, tile.size, DT_TILE_FREE_DATA))) {
    dtFree(tile.data);
    throw Error("The navigation mesh can't be opened");
  }
  query_.reset(dtAllocNavMeshQuery());
  if (!query_ || dtStatusFailed(query_->init(mesh_.get(), maximumNodes)))
    throw Error("The navigation mesh can't be searched");
}

NavMesh::~NavMesh() = default;

// The library's own filter knows 16 flags, too few for 32 areas. So the polygons, some hundreds, are flagged for
// the mask that is asked for.
void NavMesh::enter(std::uint32_t areaMask) const {
  if (!mesh_ || entered_ == areaMask) return;
  entered_ = areaMask;
  const dtMeshTile* tile = std::as_const(*mesh_).getTile(0);
  const dtPolyRef first = mesh_->getPolyRefBase(tile);
  for (int i = 0; i < tile->header->polyCount; ++i) {
    const bool open = areaMask >> (tile->polys[i].getArea() - 1) & 1;
    mesh_->setPolyFlags(first | static_cast<dtPolyRef>(i), open ? enterable : 0);
  }
}

NavMesh::Place NavMesh::placeNear(Vec3 position, float radius) const {
  Place place;
  if (!query_) return place;
  const float halfSizes[] = {radius, navLevel, radius};
  float nearest[3]{};
  query_->findNearestPoly(Point(position), halfSizes, filter_.get(), &place.polygon, nearest);
  if (!place.polygon) return place;
  place.position = onGround(nearest);
  if (distanceBetween(place.position, Vec3{position.x, 0, position.z}) > radius) return {};
  return place;
}

bool NavMesh::findPath(Vec3 from, Vec3 to, std::uint32_t areaMask, NavPath& path) const {
  path.clear();
  enter(areaMask);
  const Place start = placeNear(from, pathEndReach), end = placeNear(to, pathEndReach);
  if (!start.polygon || !end.polygon) return false;
  // The search goes from polygon to polygon and can miss the straight way.
  if (start.position != end.position && !cast(start.position, end.position, areaMask).stopped) {
    path = {{start.position, end.position}, NavPathStatus::Complete};
    return true;
  }

  std::vector<dtPolyRef> polygons(maximumPolygons);
  int count = 0;
  const Point first(start.position);
  Point last(end.position);
  query_->findPath(start.polygon, end.polygon, first, last, filter_.get(), polygons.data(), &count,
                   maximumPolygons);
  if (count == 0) return false;
  const dtPolyRef reached = polygons[static_cast<std::size_t>(count - 1)];
  if (reached != end.polygon) query_->closestPointOnPoly(reached, Point(end.position), last.values, nullptr);

  std::vector<float> corners(std::size_t{3} * maximumPolygons);
  int cornerCount = 0;
  query_->findStraightPath(first, last, polygons.data(), count, corners.data(), nullptr, nullptr,
                           &cornerCount, maximumPolygons);
  for (int i = 0; i < cornerCount; ++i) path.corners.push_back(onGround(&corners[std::size_t{3} * i]));
  if (path.corners.empty()) return false;
  path.status = reached == end.polygon ? NavPathStatus::Complete : NavPathStatus::Partial;
  return true;
}

NavRay NavMesh::cast(Vec3 from, Vec3 to, std::uint32_t areaMask) const {
  enter(areaMask);
  const Place start = placeNear(from, edgeTolerance);
  if (!start.polygon) return {true, {from.x, 0, from.z}, std::numeric_limits<float>::infinity()};
  const Vec3 goal{to.x, 0, to.z};
  // The library also stops a ray that passes exactly through a corner of polygons. It goes on from just behind it
  // when there is mesh.
  Place place = start;
  Vec3 end = goal;
  for (int attempt = 0; attempt < maximumCornersOfRay && place.polygon; ++attempt) {
    dtRaycastHit hit{};
    query_->raycast(place.polygon, Point(place.position), Point(goal), filter_.get(), 0, &hit);
    if (hit.t > 1) return {false, goal, distanceBetween(start.position, goal)};
    end = lerp(place.position, goal, hit.t);
    place = placeNear(moveTowards(end, goal, 0.01f), 1e-5f);
  }
  return {true, end, distanceBetween(start.position, end)};
}

std::optional<Vec3> NavMesh::nearestPoint(Vec3 position, float radius, std::uint32_t areaMask) const {
  enter(areaMask);
  const Place place = placeNear(position, radius);
  if (!place.polygon) return std::nullopt;
  return place.position;
}

Vec3 NavMesh::slide(Vec3 from, Vec3 to, std::uint32_t areaMask) const {
  enter(areaMask);
  const Place start = placeNear(from, pathEndReach);
  if (!start.polygon) return from;
  float end[3];
  dtPolyRef visited[64];
  int count = 0;
  const dtStatus status = query_->moveAlongSurface(start.polygon, Point(start.position), Point(to),
                                                   filter_.get(), end, visited, &count, 64);
  return dtStatusFailed(status) ? start.position : onGround(end);
}

}  // namespace engine
