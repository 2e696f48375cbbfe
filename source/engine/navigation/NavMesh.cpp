#include "engine/navigation/NavMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/DetourNode.h>

#include <limits>

#include "engine/maths/Quaternion.h"
#include "engine/navigation/NavTile.h"

namespace engine {
namespace {

constexpr float edgeTolerance = 0.05f;   // Who stands on an edge is on the mesh, whatever rounding did.
constexpr float widestSearch = 600;      // More than the largest ground at the usual voxel size.
constexpr int maximumPolygons = 2048;    // Of a path.
constexpr int maximumNodes = 8192;       // Of a search.
constexpr int maximumCornersOfRay = 64;  // That it passes exactly through.
constexpr std::size_t flagCount = 16;    // Detour's filter knows no more.

static_assert(std::is_same_v<dtPolyRef, std::uint32_t>);

struct Point {
  explicit Point(Vec3 position) : values{position.x, NavTile::level, position.z} {}
  operator const float*() const { return values; }
  float values[3];
};
Vec3 onGround(const float* point) { return {point[0], 0, point[2]}; }

void requireOpened(bool opened) {
  if (!opened) throw Error("The navigation mesh can't be opened");
}

}  // namespace

NavMesh::NavMesh(const NavTileGrid& grid)
    : mesh_(nullptr, &dtFreeNavMesh), query_(nullptr, &dtFreeNavMeshQuery), filter_(new dtQueryFilter) {
  if (grid.cells.empty()) return;
  dtNavMeshParams layout{.orig = {grid.originX, 0, grid.originZ},
                         .maxTiles = static_cast<int>(grid.cells.size())};
  layout.tileWidth = layout.tileHeight = NavTile::size * grid.voxelSize;
  for (const NavTileGrid::Cell& cell : grid.cells)
    layout.maxPolys = std::max(layout.maxPolys, static_cast<int>(cell.tile->areas.size()));
  // With one tile of one polygon, Detour would shift by all 32 bits of a reference.
  layout.maxPolys = std::max(layout.maxPolys, 2);

  mesh_.reset(dtAllocNavMesh());
  requireOpened(mesh_ && dtStatusSucceed(mesh_->init(&layout)));
  for (const NavTileGrid::Cell& cell : grid.cells) addTile(grid, cell.column, cell.row, *cell.tile);
  query_.reset(dtAllocNavMeshQuery());
  requireOpened(query_ && dtStatusSucceed(query_->init(mesh_.get(), maximumNodes)));
}

NavMesh::~NavMesh() = default;

void NavMesh::addTile(const NavTileGrid& grid, int column, int row, const NavTile& tile) {
  std::vector<unsigned short> flags;
  flags.reserve(tile.areas.size());
  for (const int area : tile.areas) flags.push_back(flagFor(area));
  const std::vector<unsigned char> costClasses(tile.areas.size());  // All ground costs the same.
  const auto edge = [&](float origin, int index) {
    return origin + static_cast<float>(index * NavTile::size) * grid.voxelSize;
  };

  dtNavMeshCreateParams made{};
  made.verts = tile.corners.data();
  made.vertCount = static_cast<int>(tile.corners.size() / 3);
  made.polys = tile.polygons.data();
  made.polyFlags = flags.data();
  made.polyAreas = costClasses.data();
  made.polyCount = static_cast<int>(tile.areas.size());
  made.nvp = DT_VERTS_PER_POLYGON;
  made.tileX = column;
  made.tileY = row;
  std::ranges::copy(std::array{edge(grid.originX, column), 0.0f, edge(grid.originZ, row)}, made.bmin);
  std::ranges::copy(
      std::array{edge(grid.originX, column + 1), 2 * NavTile::level, edge(grid.originZ, row + 1)}, made.bmax);
  made.walkableHeight = made.walkableClimb = made.ch = NavTile::level;
  made.cs = grid.voxelSize;

  unsigned char* data = nullptr;
  int size = 0;
  requireOpened(dtCreateNavMeshData(&made, &data, &size));
  const bool added = dtStatusSucceed(mesh_->addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr));
  if (!added) dtFree(data);
  requireOpened(added);
}

unsigned short NavMesh::flagFor(int area) {
  const auto index = static_cast<std::size_t>(std::ranges::find(flaggedAreas_, area) - flaggedAreas_.begin());
  if (index == flagCount) throw ArgumentError("A navigation mesh can have at most 16 different areas");
  if (index == flaggedAreas_.size()) flaggedAreas_.push_back(area);
  return static_cast<unsigned short>(1u << index);
}

void NavMesh::enter(std::uint32_t areaMask) const {
  unsigned flags = 0;
  for (std::size_t i = 0; i < flaggedAreas_.size(); ++i) flags |= (areaMask >> flaggedAreas_[i] & 1) << i;
  filter_->setIncludeFlags(static_cast<unsigned short>(flags));
}

NavMesh::Place NavMesh::placeNear(Vec3 position, float radius) const {
  if (!query_ || filter_->getIncludeFlags() == 0) return {};
  // Most places lie on the mesh, and a narrow search looks at far fewer polygons.
  if (radius > edgeTolerance)
    if (const Place under = placeNear(position, edgeTolerance); under.polygon) return under;

  // Detour walks through every tile position within the radius, also those outside the mesh.
  const float reached = std::min(radius, widestSearch);
  const float halfSizes[] = {reached, NavTile::level, reached};
  Place place;
  float nearest[3]{};
  query_->findNearestPoly(Point(position), halfSizes, filter_.get(), &place.polygon, nearest);
  if (!place.polygon) return {};
  place.position = onGround(nearest);
  if (distanceBetween(place.position, Vec3{position.x, 0, position.z}) > radius) return {};
  return place;
}

bool NavMesh::findPath(Vec3 from, Vec3 to, std::uint32_t areaMask, NavPath& path) const {
  path.clear();
  enter(areaMask);
  const Place start = placeNear(from, navReach), end = placeNear(to, navReach);
  if (!start.polygon || !end.polygon) return false;
  if (start.position != end.position && !castFrom(start, end.position).stopped) {
    path.corners = {start.position, end.position};
    path.status = NavPathStatus::Complete;
    return true;
  }
  search(start, end, path);
  cutCorners(path.corners);
  return !path.corners.empty();
}

void NavMesh::search(const Place& start, const Place& end, NavPath& path) const {
  static std::array<dtPolyRef, maximumPolygons> polygons;
  static std::array<float, std::size_t{3} * maximumPolygons> corners;
  int count = 0;
  const auto findPolygonsTo = [&](const Place& goal) {
    query_->findPath(start.polygon, goal.polygon, Point(start.position), Point(goal.position), filter_.get(),
                     polygons.data(), &count, maximumPolygons);
    return count > 0 && polygons[static_cast<std::size_t>(count - 1)] == goal.polygon;
  };
  const bool isComplete = findPolygonsTo(end);
  if (count == 0) return;
  const Place last = isComplete ? end : nearestSearchedPlace(end.position);
  if (!isComplete) findPolygonsTo(last);

  int cornerCount = 0;
  query_->findStraightPath(Point(start.position), Point(last.position), polygons.data(), count,
                           corners.data(), nullptr, nullptr, &cornerCount, maximumPolygons);
  for (int i = 0; i < cornerCount; ++i) path.corners.push_back(onGround(&corners[std::size_t{3} * i]));
  if (cornerCount > 0) path.status = isComplete ? NavPathStatus::Complete : NavPathStatus::Partial;
}

// After a search that failed, all polygons that can be reached are known. Detour would choose among them by
// the middles of their edges, which can lie far to the side of the goal.
NavMesh::Place NavMesh::nearestSearchedPlace(Vec3 goal) const {
  const dtNodePool& seen = *query_->getNodePool();
  Place nearest;
  for (int index = 1; index <= seen.getNodeCount(); ++index) {
    const dtPolyRef polygon = seen.getNodeAtIdx(static_cast<unsigned>(index))->id;
    float point[3]{};
    query_->closestPointOnPolyBoundary(polygon, Point(goal), point);
    if (!nearest.polygon || distanceBetween(onGround(point), goal) < distanceBetween(nearest.position, goal))
      nearest = {polygon, onGround(point)};
  }
  return nearest;
}

// Detour searches from polygon to polygon, so its path can bend at the corner of a tile in the middle of open
// ground.
void NavMesh::cutCorners(std::vector<Vec3>& corners) const {
  for (std::size_t i = 1; i + 1 < corners.size();) {
    if (reaches(corners[i - 1], corners[i + 1]))
      corners.erase(corners.begin() + static_cast<std::ptrdiff_t>(i));
    else
      ++i;
  }
}

// A ray to a corner of the mesh may be stopped by the very edge that it ends on.
bool NavMesh::reaches(Vec3 from, Vec3 to) const {
  const Place start = placeNear(from, edgeTolerance);
  return start.polygon && distanceBetween(castFrom(start, to).position, to) < 0.01f;
}

bool NavMesh::isClear(Vec3 from, Vec3 to, std::uint32_t areaMask) const {
  enter(areaMask);
  return reaches(from, {to.x, 0, to.z});
}

NavRay NavMesh::cast(Vec3 from, Vec3 to, std::uint32_t areaMask) const {
  enter(areaMask);
  const Place start = placeNear(from, edgeTolerance);
  if (!start.polygon) return {true, {from.x, 0, from.z}, std::numeric_limits<float>::infinity()};
  return castFrom(start, {to.x, 0, to.z});
}

// Detour also stops a ray that passes exactly through a corner of polygons. It goes on from just behind that corner
// when there is mesh.
NavRay NavMesh::castFrom(const Place& start, Vec3 goal) const {
  Place place = start;
  Vec3 end = start.position;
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
  const Place start = placeNear(from, navReach);
  return start.polygon ? slideFrom(start, to) : from;
}

// Detour answers the point nearest to the goal, of what can be reached within a circle around the way there.
Vec3 NavMesh::slideFrom(const Place& start, Vec3 goal) const {
  constexpr int mostVisited = 64;
  float end[3];
  dtPolyRef visited[mostVisited];
  int count = 0;
  const dtStatus status = query_->moveAlongSurface(start.polygon, Point(start.position), Point(goal),
                                                   filter_.get(), end, visited, &count, mostVisited);
  return dtStatusFailed(status) ? start.position : onGround(end);
}

Vec3 NavMesh::slidePast(Vec3 from, Vec3 to, std::uint32_t areaMask) const {
  enter(areaMask);
  const Place start = placeNear(from, navReach);
  if (!start.polygon) return from;
  const Vec3 end = slideFrom(start, to), step = Vec3{to.x, 0, to.z} - start.position;
  const float length = step.length();
  if (length == 0 || distanceBetween(end, start.position + step) < 0.01f * length) return end;
  const std::optional<Vec3> way = wayPast(start, step / length);
  return way ? slideFrom(start, start.position + *way * dot(*way, step)) : end;
}

// The edges of a mesh are as jagged as its voxels, so a step alone can end in front of a tooth. This looks farther, and
// turns away as little as it can.
std::optional<Vec3> NavMesh::wayPast(const Place& start, Vec3 direction) const {
  constexpr float sight = 0.6f, tolerance = 0.12f;
  for (float turn = 0; turn <= 60; turn += 15)
    for (const float side : {turn, -turn}) {
      const Vec3 goal = start.position + Quaternion::about(Vec3::up, side) * direction * sight;
      const Vec3 end = slideFrom(start, goal);
      if (distanceBetween(end, goal) < tolerance) return (end - start.position).normalized();
    }
  return std::nullopt;
}

}  // namespace engine
