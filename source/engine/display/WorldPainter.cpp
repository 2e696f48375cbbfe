#include "engine/display/WorldPainter.h"

#include "engine/camera/Camera.h"
#include "engine/display/Hull.h"
#include "engine/display/Lens.h"
#include "engine/display/PlacedSolids.h"
#include "engine/maths/Scalar.h"
#include "engine/rendering/LineRenderer.h"
#include "engine/rendering/Precipitation.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

constexpr Vec3 toSun{-0.45f, 0.85f, -0.27f};  // Of length 1.
constexpr Color shadowColor{0.02f, 0.04f, 0.12f, 0.3f};

using Face = std::vector<Vec3>;  // Clockwise, seen from outside.

Vec3 normalOf(const Face& face) { return cross(face[1] - face[0], face[2] - face[0]).normalized(); }
bool looksAt(const Face& face, Vec3 point) { return dot(normalOf(face), point - face[0]) > 0; }

// Points on a flat ellipse. The angles are degrees from forward.
Face ringAround(Vec3 centre, Vec2 radii, float firstAngle, float step, int count) {
  Face points;
  for (int i = 0; i < count; ++i) {
    const float angle = toRadians(firstAngle + step * static_cast<float>(i));
    points.push_back(centre + Vec3{radii.x * std::sin(angle), 0, radii.y * std::cos(angle)});
  }
  return points;
}

// The outline of a block or a tile at a height above its base.
Face rimOf(const Solid& solid, float height, float scale) {
  const int sides = std::max(solid.sides, 3);
  const float step = 360.0f / static_cast<float>(sides);
  const Vec2 radii = Vec2{solid.size.x, solid.size.z} * (scale / 2 / std::cos(toRadians(step / 2)));
  return ringAround(solid.at + Vec3::up * height, radii, step / 2, step, sides);
}

Face inWorld(const Placement& placement, Face face) {
  for (Vec3& point : face) point = placement.toWorld(point);
  return face;
}

// A ball or a block, measured for sorting and painting.
struct StandingSolid {
  const Solid* solid = nullptr;
  Vec3 foot;  // Its lowest place in the middle.
  float distance = 0;
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};  // The corners around it on the picture.
  std::vector<Face> faces;                   // Of a block: those that the camera sees,
  Hull hull;                                 // and what lies around them on the picture.
  std::array<Lens::Circle, 2> ends;          // Of a ball.
  bool painted = false;

  void include(Lens::Circle circle) {
    low = {std::min(low.x, circle.centre.x - circle.radius),
           std::min(low.y, circle.centre.y - circle.radius)};
    high = {std::max(high.x, circle.centre.x + circle.radius),
            std::max(high.y, circle.centre.y + circle.radius)};
  }
  bool overlaps(Vec2 otherLow, Vec2 otherHigh) const {
    return high.x >= otherLow.x && otherHigh.x >= low.x && high.y >= otherLow.y && otherHigh.y >= low.y;
  }
  float bulk() const { return faces.empty() ? 0 : solid->size.x + solid->size.z; }
  bool hides(const StandingSolid& other) const {
    return std::ranges::none_of(faces, [&](const Face& face) { return looksAt(face, other.foot); });
  }
  // Distances alone would put a long wall in front of somebody who stands at its far end, so the faces of the
  // bulkier block decide.
  bool isBehind(const StandingSolid& other) const {
    if (!overlaps(other.low, other.high)) return false;
    if (faces.empty() && other.faces.empty()) return distance > other.distance;
    return other.bulk() >= bulk() ? other.hides(*this) : !hides(other);
  }
};

class WorldPainter {
 public:
  WorldPainter(const Brush& brush, const Camera& camera, Vec2 size)
      : brush_(brush), camera_(camera), lens_(camera, size), outlineWidth_(std::max(size.y / 480, 1.0f)) {}

  void paint(Color light) {
    PlacedSolids seen = PlacedSolids::seenBy(camera_);
    // Figures, which leave their shadow to a blob, keep more of their colours, so that they stand out in any weather.
    const Color onFigures{(light.r + 1) / 2, (light.g + 1) / 2, (light.b + 1) / 2};
    for (PlacedSolid& each : seen.solids) {
      if (!each.solid.glows)
        each.solid.color = tinted(each.solid.color, each.castsShadow ? light : onFigures);
      add(each);
    }
    for (const auto [centre, radius] : seen.blobs)
      shadows_.push_back(ringAround(centre, {radius, radius}, 0, 15, 24));

    for (const auto& [height, flat] : flatByHeight_) paintFlat(*flat);
    for (const LineRenderer* line : Scenes::findAll<LineRenderer>())
      if (line->enabled() && camera_.sees(line->object())) paintLine(*line);
    for (const Face& shadow : shadows_) trace(shadow);
    brush_.fill(shadowColor);  // All at once, so that two shadows are no darker than one.
    std::ranges::sort(standing_, std::greater(), &StandingSolid::distance);
    for (StandingSolid& each : standing_) paintAfterThoseBehind(each);
    for (const Precipitation* drops : Scenes::findAll<Precipitation>())
      if (drops->enabled() && camera_.sees(drops->object())) paintDrops(*drops);
  }

 private:
  void add(const PlacedSolid& placed) {
    const SolidShape shape = placed.solid.shape;
    StandingSolid standing{&placed.solid, placed.placement.toWorld(placed.solid.at)};
    if (shape == SolidShape::Tile || shape == SolidShape::Disc) {
      flatByHeight_.emplace(standing.foot.y, &placed);
      return;
    }
    shape == SolidShape::Block ? measureBlock(placed, standing) : measureBall(placed, standing);
    if (standing.overlaps({}, lens_.pictureSize())) standing_.push_back(std::move(standing));
  }

  void measureBall(const PlacedSolid& placed, StandingSolid& ball) const {
    const Solid& solid = placed.solid;
    const Vec3 from = ball.foot, to = placed.placement.toWorld(solid.to.value_or(solid.at));
    const auto first = lens_.project(from, solid.radius * placed.placement.scale());
    const auto last = lens_.project(to, solid.endRadius.value_or(solid.radius) * placed.placement.scale());
    if (!first || !last) return;
    ball.ends = {*first, *last};
    for (const Lens::Circle end : ball.ends) ball.include(end);
    ball.distance = ((from + to) / 2 - lens_.eye()).length();
    if (to.y < from.y) ball.foot = to;
  }

  void measureBlock(const PlacedSolid& placed, StandingSolid& block) {
    const Solid& solid = placed.solid;
    const Face base = inWorld(placed.placement, rimOf(solid, 0, 1));
    const Face top = inWorld(placed.placement, rimOf(solid, solid.size.y, 1 - solid.taper));
    if (placed.castsShadow) castShadow(base, top);
    std::vector<Face> faces{top};
    for (std::size_t i = 0; i < base.size(); ++i) {
      const std::size_t next = (i + 1) % base.size();
      faces.push_back({base[i], base[next], top[next], top[i]});
    }
    for (Face& face : faces) {
      if (!looksAt(face, lens_.eye())) continue;
      std::ranges::copy(lens_.project(face), std::back_inserter(block.hull));
      block.faces.push_back(std::move(face));
    }
    block.hull = hullAround(std::move(block.hull));
    for (const Vec2 point : block.hull) block.include({point});
    block.foot.y += 0.01f;  // Above the block that it may stand on.
    block.distance = (block.foot - lens_.eye()).length();
  }

  // All shadows run clockwise, seen from above, so that they add up where they overlap.
  void castShadow(const Face& base, const Face& top) {
    std::vector<Vec2> ground;
    for (const Face* face : {&base, &top}) {
      for (const Vec3 point : *face) {
        const Vec3 fallen = point - toSun * (point.y / toSun.y);
        ground.push_back({fallen.z, fallen.x});
      }
    }
    Face& shadow = shadows_.emplace_back();
    for (const Vec2 point : hullAround(std::move(ground))) shadow.push_back({point.y, 0, point.x});
  }

  void trace(const Face& face) const { brush_.polygon(lens_.project(face)); }

  void paintAfterThoseBehind(StandingSolid& standing) {
    if (std::exchange(standing.painted, true)) return;
    for (StandingSolid& other : standing_)
      if (!other.painted && other.isBehind(standing)) paintAfterThoseBehind(other);
    standing.solid->shape == SolidShape::Block ? paintBlock(standing) : paintBall(standing);
  }

  void paintBlock(const StandingSolid& block) const {
    const Color color = block.solid->color;
    brush_.polygon(bandAlong(block.hull, 2 * outlineWidth_));
    brush_.fill(shaded(color, 0.3f));
    brush_.polygon(block.hull);
    brush_.fill(shaded(color, 0.8f));  // Or the ground would shimmer through the seams.
    for (const Face& face : block.faces) {
      trace(face);
      brush_.fill(shaded(color, 0.66f + 0.4f * dot(normalOf(face), toSun)));
    }
  }

  // `scale` and `shift` count in radii, `margin` in units of the picture.
  void coat(const StandingSolid& ball, Color color, float scale, float margin = 0, Vec2 shift = {}) const {
    const auto [a, b] = ball.ends;
    brush_.capsule(a.centre + shift * a.radius, a.radius * scale + margin, b.centre + shift * b.radius,
                   b.radius * scale + margin);
    brush_.fill(color);
  }

  void paintBall(const StandingSolid& ball) const {
    const Color color = ball.solid->color;
    if (ball.solid->glows) {
      coat(ball, faded(color, 0.3f), 2);
      coat(ball, color, 1);
      coat(ball, faded(Color::white, color.a), 0.5f);
    } else {
      coat(ball, shaded(color, 0.28f), 1, outlineWidth_);
      coat(ball, shaded(color, 0.74f), 1);
      coat(ball, color, 0.78f, 0, {-0.11f, 0.17f});  // The side towards the sun.
    }
  }

  void paintFlat(const PlacedSolid& placed) const {
    const Solid& solid = placed.solid;
    if (solid.shape == SolidShape::Disc && solid.angle <= 0) return;
    Face outline = solid.shape == SolidShape::Tile ? rimOf(solid, 0, 1)
                                                   : ringAround(solid.at, {solid.radius, solid.radius},
                                                                -solid.angle / 2, solid.angle / 48, 49);
    if (solid.shape == SolidShape::Disc && solid.angle < 360) outline.push_back(solid.at);
    trace(inWorld(placed.placement, outline));
    if (solid.glows) brush_.stroke(faded(solid.color, 3), 1.5f * outlineWidth_);
    brush_.fill(solid.color);
    if (solid.grid > 0) paintChequers(placed);
  }

  void paintChequers(const PlacedSolid& placed) const {
    const Solid& tile = placed.solid;
    const Vec3 first = tile.at - Vec3{tile.size.x - tile.grid, 0, tile.size.z - tile.grid} / 2;
    for (int z = 0; z < toInt(tile.size.z / tile.grid); ++z) {
      for (int x = z % 2; x < toInt(tile.size.x / tile.grid); x += 2) {
        const Vec3 centre = first + Vec3{static_cast<float>(x), 0, static_cast<float>(z)} * tile.grid;
        trace(inWorld(placed.placement, rimOf({.at = centre}, 0, tile.grid)));
      }
    }
    brush_.fill(shaded(tile.color, 0.94f));
  }

  void paintLine(const LineRenderer& line) const {
    std::vector<Lens::Circle> joints;
    for (const Vec3 point : line.points) {
      const Vec3 place = line.worldSpace ? point : line.transform().toWorld(point);
      if (const auto joint = lens_.project(place, line.width * line.widthMultiplier / 2))
        joints.push_back(*joint);
    }
    if (joints.size() < 2) return;
    for (std::size_t i = 1; i < joints.size(); ++i)
      brush_.capsule(joints[i - 1].centre, joints[i - 1].radius, joints[i].centre, joints[i].radius);
    brush_.useGradient(joints.front().centre, line.startColor, joints.back().centre, line.endColor);
    cairo_fill(brush_);
  }

  void paintDrops(const Precipitation& drops) const {
    for (int i = 0; i < drops.count; ++i) {
      const Vec3 place = drops.dropAt(i, Loop::exactGameTime());
      const auto head = lens_.project(drops.transform().toWorld(place), drops.radius);
      const auto tail = lens_.project(drops.transform().toWorld(place - drops.velocity * drops.trailSeconds),
                                      drops.radius / 3);
      if (!head || !tail) continue;
      brush_.capsule(head->centre, head->radius, tail->centre, tail->radius);
      brush_.fill(drops.color);
    }
  }

  const Brush& brush_;
  const Camera& camera_;
  Lens lens_;
  float outlineWidth_;
  std::multimap<float, const PlacedSolid*> flatByHeight_;
  std::vector<StandingSolid> standing_;
  std::vector<Face> shadows_;
};

}  // namespace

void paintWorld(const Brush& brush, const Camera& camera, Vec2 size, Color light) {
  WorldPainter(brush, camera, size).paint(light);
}

}  // namespace engine
