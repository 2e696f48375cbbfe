#include "engine/display/Hull.h"

#include <ranges>

namespace engine {
namespace {

bool turnsLeft(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) > (b.y - a.y) * (c.x - a.x); }

// The lower half goes from left to right. Its last point is left out, because the other half begins with it.
void addHalf(Hull& hull, const auto& points) {
  const std::size_t start = hull.size();
  for (const Vec2 point : points) {
    while (hull.size() >= start + 2 && !turnsLeft(hull[hull.size() - 2], hull.back(), point)) hull.pop_back();
    hull.push_back(point);
  }
  hull.pop_back();
}

// Returns a closed polygon, which ends where it begins.
std::vector<Vec2> movedOutward(const Hull& hull, float by) {
  std::vector<Vec2> moved;
  for (std::size_t i = 0; i < hull.size(); ++i) {
    const Vec2 from = hull[i], to = hull[(i + 1) % hull.size()], way = (to - from).normalized();
    for (const Vec2 end : {from, to}) moved.push_back(end + Vec2{way.y, -way.x} * by);
  }
  if (!moved.empty()) moved.push_back(moved.front());
  return moved;
}

}  // namespace

Hull hullAround(std::vector<Vec2> points) {
  if (points.empty()) return points;
  std::ranges::sort(points, {}, [](Vec2 point) { return std::pair(point.x, point.y); });
  Hull hull;
  addHalf(hull, points);
  addHalf(hull, points | std::views::reverse);
  return hull;
}

std::vector<Vec2> bandAlong(const Hull& hull, float width) {
  std::vector<Vec2> band = movedOutward(hull, width / 2);
  std::ranges::copy(movedOutward(hull, -width / 2) | std::views::reverse, std::back_inserter(band));
  return band;
}

}  // namespace engine
