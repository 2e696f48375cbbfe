/*
 * Tests a collider's shape against points, rays and other shapes, standing or moving. Points and
 * rays are turned into the shape's own space, where the core is an axis-aligned box around zero,
 * and solved directly, and so is an overlap with a ball. Other overlaps and all sweeps go through
 * Hull to libccd's MPR search.
 */
#include "engine/physics/Shape.h"

#include <ccd/ccd.h>

namespace engine {
namespace {

// Every shape is made thicker by this, so that shapes that touch exactly overlap in spite of rounding errors.
constexpr float skin = 2.5e-5f;
constexpr int sweepBisections = 12;  // A first touch is found to 1/4096 of the way.
constexpr float Vec3::* axes[] = {&Vec3::x, &Vec3::y, &Vec3::z};

Vec3 absolute(Vec3 v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }

// Returns the vector from the nearest point of the core to the point, both in the shape's own space.
Vec3 outside(Vec3 half, Vec3 point) {
  // Takes away the nearest core point: with half.x = 2, x = 5 leaves 3 and x = 1 leaves 0.
  for (const auto axis : axes) point.*axis -= std::min(std::max(point.*axis, -(half.*axis)), half.*axis);
  return point;
}

// Returns the t at which origin + way * t enters a ball around zero.
std::optional<float> enterBall(Vec3 origin, Vec3 way, float radius) {
  const float squared = way.squaredLength();
  if (squared == 0) return std::nullopt;
  // The entry lies half a chord before the nearest approach. From x = -5 with way.x = 1 and radius
  // 2, nearest is 5, room is 4 and the result is 3.
  const float nearest = -dot(origin, way) / squared;
  const float room = radius * radius - (origin + way * nearest).squaredLength();
  if (room < 0) return std::nullopt;
  return nearest - std::sqrt(room / squared);
}

// Tries the endless cylinder around z first, by dropping z. If the way enters that beyond an end,
// or runs along z, only the ball at that end can be hit first. The result may be negative.
std::optional<float> enterCapsule(Vec3 origin, Vec3 way, float halfLength, float radius) {
  const auto side = enterBall({origin.x, origin.y, 0}, {way.x, way.y, 0}, radius);
  const float z = side && *side > 0 ? origin.z + way.z * *side : origin.z;
  if (side && std::abs(z) <= halfLength) return side;
  return enterBall(origin - Vec3{0, 0, std::copysign(halfLength, z)}, way, radius);
}

std::optional<float> enterBox(Vec3 origin, Vec3 way, Vec3 half) {
  // The line is in the box from its last entry to its first exit over the three axes. With half.x
  // = 1, x = -3 and way.x = 1, in is 2 and out is 4.
  float in = -INFINITY, out = INFINITY;
  for (const auto axis : axes) {
    if (way.*axis == 0) {
      if (std::abs(origin.*axis) > half.*axis) return std::nullopt;
      continue;
    }
    const float face = std::copysign(half.*axis, way.*axis);
    in = std::max(in, (-face - origin.*axis) / way.*axis);
    out = std::min(out, (face - origin.*axis) / way.*axis);
  }
  return in <= out ? std::optional(in) : std::nullopt;
}

// The space that a shape covers on a straight way. libccd asks for its farthest point in any direction.
struct Hull {
  using Point = std::array<double, 3>;
  static Point exact(Vec3 v) { return {v.x, v.y, v.z}; }

  explicit Hull(const Shape& shape, Vec3 way = {})
      : middle(exact(shape.center + way / 2)),
        arms{exact(shape.rotation * Vec3{shape.half.x, 0, 0}),
             exact(shape.rotation * Vec3{0, shape.half.y, 0}),
             exact(shape.rotation * Vec3{0, 0, shape.half.z}), exact(way / 2)},
        radius(double{shape.radius} + skin) {}

  static void middleOf(const void* hull, ccd_vec3_t* point) {
    std::ranges::copy(static_cast<const Hull*>(hull)->middle, point->v);
  }
  // The hull is the middle, plus or minus each arm, plus a ball, so each arm is taken with the
  // sign that leads along the direction. The fourth arm, half the way, stretches the hull from
  // start to end.
  static void farthestOf(const void* of, const ccd_vec3_t* direction, ccd_vec3_t* point) {
    const Hull& hull = *static_cast<const Hull*>(of);
    const double* unit = direction->v;  // The MPR search normalises it; libccd's other searches don't.
    for (int i = 0; i < 3; ++i) point->v[i] = hull.middle[i] + unit[i] * hull.radius;
    for (const Point& arm : hull.arms) {
      const double side = std::copysign(1.0, arm[0] * unit[0] + arm[1] * unit[1] + arm[2] * unit[2]);
      for (int i = 0; i < 3; ++i) point->v[i] += arm[i] * side;
    }
  }

  bool meets(const Hull& other) const {
    ccd_t search;
    CCD_INIT(&search);
    search.support1 = search.support2 = &farthestOf;
    search.center1 = search.center2 = &middleOf;
    search.mpr_tolerance = 1e-5;
    return ccdMPRIntersect(this, &other, &search);
  }

  Point middle;
  std::array<Point, 4> arms;
  double radius;
};

}  // namespace

Bounds Shape::bounds() const {
  return {center, absolute(rotation * Vec3{half.x, 0, 0}) + absolute(rotation * Vec3{0, half.y, 0}) +
                      absolute(rotation * Vec3{0, 0, half.z}) + Vec3{radius, radius, radius}};
}

Vec3 Shape::closestPoint(Vec3 point) const {
  const Vec3 away = outside(half, rotation.inverse() * (point - center));
  const float distance = away.length();
  // Goes back by distance - radius: at distance 4 with radius 1, by 3/4 of away.
  return distance <= radius ? point : point - rotation * away * (1 - radius / distance);
}

bool Shape::isWithin(float distance, Vec3 point) const {
  const float reach = radius + distance;
  return outside(half, rotation.inverse() * (point - center)).squaredLength() <= reach * reach;
}

std::optional<float> Shape::distanceAlong(const Ray& ray) const {
  const Vec3 origin = rotation.inverse() * (ray.origin - center), way = rotation.inverse() * ray.direction;
  if (outside(half, origin).squaredLength() <= radius * radius) return std::nullopt;
  const auto distance = radius > 0 ? enterCapsule(origin, way, half.z, radius) : enterBox(origin, way, half);
  // An empty optional compares as less than 0, so a miss and a surface behind the start both give
  // nullopt.
  return distance >= 0 ? distance : std::nullopt;
}

bool overlap(const Shape& a, const Shape& b) {
  // A core of size zero makes a ball, for which its centre's distance is enough. Two skins are
  // added because each of two hulls would bring its own.
  if (a.half == Vec3{}) return b.isWithin(a.radius + 2 * skin, a.center);
  if (b.half == Vec3{}) return a.isWithin(b.radius + 2 * skin, b.center);
  return Hull(a).meets(Hull(b));
}

std::optional<float> firstTouch(const Shape& mover, Vec3 way, const Shape& other) {
  const Hull obstacle(other);
  if (!Hull(mover, way).meets(obstacle)) return std::nullopt;
  float clear = 0, touching = 1;
  // A longer sweep covers every shorter one, so halving finds the border. For a touch at 0.3 it
  // tries 0.5, 0.25 and 0.375 and ends at 1229/4096, on the touching side. Shapes that overlap
  // from the start give 1/4096.
  for (int i = 0; i < sweepBisections; ++i) {
    const float share = (clear + touching) / 2;
    (Hull(mover, way * share).meets(obstacle) ? touching : clear) = share;
  }
  return touching;
}

}  // namespace engine
