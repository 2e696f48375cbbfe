#include "engine/display/WorldPainter.h"

#include "engine/camera/Camera.h"
#include "engine/display/Hull.h"
#include "engine/display/Lens.h"
#include "engine/display/PlacedSolids.h"
#include "engine/maths/Scalar.h"
#include "engine/rendering/LineRenderer.h"
#include "engine/rendering/Precipitation.h"
#include "engine/rendering/Renderer.h"
#include "engine/rendering/SeenThrough.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

constexpr Vec3 toSun{-0.45f, 0.85f, -0.27f};  // Of length 1.
constexpr Color shadowColor{0.02f, 0.04f, 0.12f, 0.3f};

using Rows = WorldPicture::Rows;

bool touch(Rows a, Rows b) { return a.from < b.to && b.from < a.to; }

// Polygons on the picture that are filled in one go.
struct Patches {
  struct Patch {
    std::vector<Vec2> corners;
    Rows reach;
  };
  std::vector<Patch> all;
  Rows reach{1e9f, -1e9f};

  void add(std::vector<Vec2> corners) {
    if (corners.empty()) return;
    const auto [lowest, highest] = std::ranges::minmax(corners, {}, &Vec2::y);
    const Rows own{lowest.y - 1, highest.y + 1};  // Smooth edges reach a little farther.
    reach = {std::min(reach.from, own.from), std::max(reach.to, own.to)};
    all.push_back({std::move(corners), own});
  }
  void trace(const Brush& brush, Rows rows) const {
    for (const Patch& patch : all)
      if (touch(patch.reach, rows)) brush.polygon(patch.corners);
  }
};

using Face = std::vector<Vec3>;  // Clockwise, seen from outside.

Vec3 normalOf(const Face& face) { return cross(face[1] - face[0], face[2] - face[0]).normalized(); }
bool looksAt(const Face& face, Vec3 point) { return dot(normalOf(face), point - face[0]) > 0; }

// Returns points on a flat ellipse. Angles are degrees from forward.
Face ringAround(Vec3 centre, Vec2 radii, float firstAngle, float step, int count) {
  Face points;
  for (int i = 0; i < count; ++i) {
    const float angle = toRadians(firstAngle + step * static_cast<float>(i));
    points.push_back(centre + Vec3{radii.x * std::sin(angle), 0, radii.y * std::cos(angle)});
  }
  return points;
}

// Returns the outline of a block or a tile at a height above its base.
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
  const void* thing = nullptr;
  Vec3 foot;                            // Its lowest place in the middle.
  const SeenThrough* figure = nullptr;  // The one that it is a part of.
  float distance = 0;
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};  // The corners around it on the picture.
  std::vector<Face> faces;                   // Of a block: those that the camera sees,
  Hull hull;                                 // and what lies around them on the picture.
  std::array<Lens::Circle, 2> ends;          // Of a ball.
  bool isScenery = false, ordered = false;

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

// The shapes of solids on the picture. All run counter-clockwise, so that they add up where they overlap.
struct Outlines {
  std::vector<Hull> hulls;
  std::vector<std::array<Lens::Circle, 2>> balls;

  void add(const StandingSolid& solid) {
    solid.faces.empty() ? balls.push_back(solid.ends) : hulls.push_back(solid.hull);
  }
  bool empty() const { return hulls.empty() && balls.empty(); }
  void trace(const Brush& brush, float wider = 0) const {
    for (const Hull& hull : hulls) brush.polygon(hull);
    for (const auto& [a, b] : balls) brush.capsule(a.centre, a.radius + wider, b.centre, b.radius + wider);
  }
};

// What shows through scenery of a figure behind it.
struct Silhouette {
  Outlines parts, covers;
  Color color;
  Rows reach;
};

class WorldPainter {
 public:
  WorldPainter(const Camera& camera, Vec2 size)
      : camera_(camera), lens_(camera, size), outlineWidth_(std::max(size.y / 480, 1.0f)) {}

  std::vector<WorldPicture::Layer> layers(Color light) {
    std::vector<SeenThrough*> figures = Scenes::findAll<SeenThrough>();
    std::erase_if(figures, [](const SeenThrough* each) { return !each->enabled(); });
    for (const SeenThrough* figure : figures)
      for (const Renderer* part : figure->object().findAllBelow<Renderer>()) figures_[part] = figure;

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

    for (const auto& [height, flat] : flatByHeight_) addFlat(*flat);
    for (const LineRenderer* line : Scenes::findAll<LineRenderer>())
      if (line->enabled() && camera_.sees(line->object())) addLine(*line);
    Patches shadows;
    for (const Face& shadow : shadows_) shadows.add(lens_.project(shadow));
    addFill(std::move(shadows), shadowColor);  // All at once, so that two shadows are no darker than one.
    std::ranges::sort(standing_, std::greater(), &StandingSolid::distance);
    for (StandingSolid& each : standing_) orderAfterThoseBehind(each);
    for (const SeenThrough* figure : figures) findHiddenPartsOf(*figure);
    for (const StandingSolid* each : ordered_) {
      each->solid->shape == SolidShape::Block ? addBlock(*each) : addBall(*each);
      const auto hidden = silhouettes_.find(each);
      if (hidden != silhouettes_.end())
        for (Silhouette& silhouette : hidden->second) addSilhouette(std::move(silhouette));
    }
    for (const Precipitation* drops : Scenes::findAll<Precipitation>())
      if (drops->enabled() && camera_.sees(drops->object())) addDrops(*drops);
    return std::move(layers_);
  }

 private:
  void add(const PlacedSolid& placed) {
    const SolidShape shape = placed.solid.shape;
    StandingSolid standing{&placed.solid, placed.thing, placed.placement.toWorld(placed.solid.at)};
    standing.isScenery = placed.castsShadow && !placed.solid.glows;
    if (const auto figure = figures_.find(placed.thing); figure != figures_.end())
      standing.figure = figure->second;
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

  void addLayer(Rows reach, std::function<void(const Brush&, Rows)> paint) {
    if (touch(reach, {0, lens_.pictureSize().y})) layers_.push_back({reach, std::move(paint)});
  }

  void addFill(Patches patches, Color color) {
    const Rows reach = patches.reach;
    addLayer(reach, [patches = std::move(patches), color](const Brush& brush, Rows rows) {
      patches.trace(brush, rows);
      brush.fill(color);
    });
  }

  // Who stands at the corner of a house may be behind its wall, but in front of its roof. Such a circle is broken where
  // it does no harm: never between the parts of one thing, or the wall would hide the roof that lies on it.
  void orderAfterThoseBehind(StandingSolid& standing) {
    if (std::exchange(standing.ordered, true)) return;
    waiting_.push_back(&standing);
    for (StandingSolid& other : standing_)
      if (!other.ordered && other.isBehind(standing) && !hasToWait(other)) orderAfterThoseBehind(other);
    waiting_.pop_back();
    ordered_.push_back(&standing);
  }

  bool hasToWait(const StandingSolid& solid) const {
    return std::ranges::any_of(waiting_, [&](const StandingSolid* other) {
      return other->thing && other->thing == solid.thing && other->isBehind(solid);
    });
  }

  // A part of the figure is hidden by what is painted after it. Another part may stand out before that. Who stands
  // before the scenery is painted over the silhouette.
  void findHiddenPartsOf(const SeenThrough& figure) {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const StandingSolid* each : ordered_) {
      if (each->figure != &figure) continue;
      low = {std::min(low.x, each->low.x), std::min(low.y, each->low.y)};
      high = {std::max(high.x, each->high.x), std::max(high.y, each->high.y)};
    }
    Outlines parts, covers;
    const StandingSolid* foremost = nullptr;
    const auto addParts = [&] {
      if (!parts.empty())
        silhouettes_[foremost].push_back({std::exchange(parts, {}), covers, figure.color, {low.y, high.y}});
    };
    for (const StandingSolid* each : std::views::reverse(ordered_)) {
      if (each->figure == &figure) {
        if (!covers.empty()) parts.add(*each);
      } else if (each->isScenery && each->overlaps(low, high)) {
        addParts();
        covers.add(*each);
        if (!foremost) foremost = each;
      }
    }
    addParts();
  }

  void addSilhouette(Silhouette silhouette) {
    const float margin = outlineWidth_ + 1;
    addLayer({silhouette.reach.from - margin, silhouette.reach.to + margin},
             [shown = std::move(silhouette), rim = outlineWidth_](const Brush& brush, Rows) {
               cairo_save(brush);
               shown.covers.trace(brush);
               cairo_clip(brush);
               shown.parts.trace(brush, rim);
               brush.fill(faded(Color::white, shown.color.a));
               shown.parts.trace(brush);
               brush.fill(shown.color);
               cairo_restore(brush);
             });
  }

  void addBlock(const StandingSolid& block) {
    const Color color = block.solid->color;
    std::vector<std::pair<std::vector<Vec2>, Color>> fills{
        {bandAlong(block.hull, 2 * outlineWidth_), shaded(color, 0.3f)},
        {block.hull, shaded(color, 0.8f)}};  // Or the ground would shimmer through the seams.
    for (const Face& face : block.faces)
      fills.emplace_back(lens_.project(face), shaded(color, 0.66f + 0.4f * dot(normalOf(face), toSun)));
    const float margin = 2 * outlineWidth_ + 1;
    addLayer({block.low.y - margin, block.high.y + margin},
             [fills = std::move(fills)](const Brush& brush, Rows) {
               for (const auto& [corners, shade] : fills) {
                 brush.polygon(corners);
                 brush.fill(shade);
               }
             });
  }

  void addBall(const StandingSolid& ball) {
    const Color color = ball.solid->color;
    const bool glows = ball.solid->glows;
    const float outline = outlineWidth_;
    const float margin = glows ? std::max(ball.ends[0].radius, ball.ends[1].radius) + 1 : outline + 1;
    addLayer({ball.low.y - margin, ball.high.y + margin}, [=, ends = ball.ends](const Brush& brush, Rows) {
      // `scale` and `shift` count in radii, `wider` in units of the picture.
      const auto coat = [&](Color coating, float scale, float wider = 0, Vec2 shift = {}) {
        const auto [a, b] = ends;
        brush.capsule(a.centre + shift * a.radius, a.radius * scale + wider, b.centre + shift * b.radius,
                      b.radius * scale + wider);
        brush.fill(coating);
      };
      if (glows) {
        coat(faded(color, 0.3f), 2);
        coat(color, 1);
        coat(faded(Color::white, color.a), 0.5f);
      } else {
        coat(shaded(color, 0.28f), 1, outline);
        coat(shaded(color, 0.74f), 1);
        coat(color, 0.78f, 0, {-0.11f, 0.17f});  // The side towards the sun.
      }
    });
  }

  void addFlat(const PlacedSolid& placed) {
    const Solid& solid = placed.solid;
    if (solid.shape == SolidShape::Disc && solid.angle <= 0) return;
    Face outline = solid.shape == SolidShape::Tile ? rimOf(solid, 0, 1)
                                                   : ringAround(solid.at, {solid.radius, solid.radius},
                                                                -solid.angle / 2, solid.angle / 48, 49);
    if (solid.shape == SolidShape::Disc && solid.angle < 360) outline.push_back(solid.at);
    Patches area;
    area.add(lens_.project(inWorld(placed.placement, outline)));
    if (solid.glows) {
      // Lighter than any ground, so that it is seen also by those who can't tell red from green.
      const Color rim = mixed(solid.color, {1, 1, 1, solid.color.a}, 0.65f);
      const float width = 1.8f * outlineWidth_;
      addLayer({area.reach.from - width, area.reach.to + width},
               [area, width, color = faded(rim, 3)](const Brush& brush, Rows) {
                 for (const Patches::Patch& patch : area.all) brush.polygon(patch.corners);
                 brush.stroke(color, width);
                 cairo_new_path(brush);
               });
    }
    addFill(std::move(area), solid.color);
    if (solid.grid > 0) addChequers(placed);
  }

  void addChequers(const PlacedSolid& placed) {
    const Solid& tile = placed.solid;
    const Vec3 first = tile.at - Vec3{tile.size.x - tile.grid, 0, tile.size.z - tile.grid} / 2;
    Patches chequers;
    for (int z = 0; z < toInt(tile.size.z / tile.grid); ++z) {
      for (int x = z % 2; x < toInt(tile.size.x / tile.grid); x += 2) {
        const Vec3 centre = first + Vec3{static_cast<float>(x), 0, static_cast<float>(z)} * tile.grid;
        chequers.add(lens_.project(inWorld(placed.placement, rimOf({.at = centre}, 0, tile.grid))));
      }
    }
    addFill(std::move(chequers), shaded(tile.color, 0.94f));
  }

  void addLine(const LineRenderer& line) {
    std::vector<Lens::Circle> joints;
    Rows reach{1e9f, -1e9f};
    for (const Vec3 point : line.points) {
      const Vec3 place = line.worldSpace ? point : line.transform().toWorld(point);
      const auto joint = lens_.project(place, line.width * line.widthMultiplier / 2);
      if (!joint) continue;
      joints.push_back(*joint);
      reach = {std::min(reach.from, joint->centre.y - joint->radius - 1),
               std::max(reach.to, joint->centre.y + joint->radius + 1)};
    }
    if (joints.size() < 2) return;
    addLayer(reach, [joints = std::move(joints), start = line.startColor, end = line.endColor](
                        const Brush& brush, Rows) {
      for (std::size_t i = 1; i < joints.size(); ++i)
        brush.capsule(joints[i - 1].centre, joints[i - 1].radius, joints[i].centre, joints[i].radius);
      brush.useGradient(joints.front().centre, start, joints.back().centre, end);
      cairo_fill(brush);
    });
  }

  void addDrops(const Precipitation& drops) {
    for (int i = 0; i < drops.count; ++i) {
      const Vec3 place = drops.dropAt(i, Loop::exactGameTime());
      const auto head = lens_.project(drops.transform().toWorld(place), drops.radius);
      const auto tail = lens_.project(drops.transform().toWorld(place - drops.velocity * drops.trailSeconds),
                                      drops.radius / 3);
      if (!head || !tail) continue;
      const Rows reach{std::min(head->centre.y, tail->centre.y) - head->radius - 1,
                       std::max(head->centre.y, tail->centre.y) + head->radius + 1};
      addLayer(reach, [head = *head, tail = *tail, color = drops.color](const Brush& brush, Rows) {
        brush.capsule(head.centre, head.radius, tail.centre, tail.radius);
        brush.fill(color);
      });
    }
  }

  const Camera& camera_;
  Lens lens_;
  float outlineWidth_;
  std::multimap<float, const PlacedSolid*> flatByHeight_;
  std::unordered_map<const void*, const SeenThrough*> figures_;  // By their parts' things.
  std::vector<StandingSolid> standing_;
  std::vector<const StandingSolid*> waiting_;  // For those behind them, each for the next one.
  std::vector<const StandingSolid*> ordered_;  // As they are painted.
  std::unordered_map<const StandingSolid*, std::vector<Silhouette>> silhouettes_;  // Painted over these.
  std::vector<Face> shadows_;
  std::vector<WorldPicture::Layer> layers_;
};

}  // namespace

WorldPicture::WorldPicture(const Camera& camera, Vec2 size, Color light)
    : layers_(WorldPainter(camera, size).layers(light)) {}

void WorldPicture::paint(const Brush& brush, Rows rows) const {
  for (const Layer& layer : layers_)
    if (touch(layer.reach, rows)) layer.paint(brush, rows);
}

}  // namespace engine
