/*
 * Keeps a list of the enabled obstacles and searches the straight line between two screen points
 * for the first place that none of them covers. Objects enter and leave the list as they are
 * enabled and disabled, so GetWayOut() needs no scene search.
 */
#include "Game/Presentation/Widgets/ArrowObstacle.h"

#include "engine/camera/Camera.h"
#include "engine/canvas/Rectangle.h"
#include "engine/frame/Static.h"
#include "engine/maths/Rect.h"

template struct reflect::Class<Tessarin::ArrowObstacle, engine::Component>;

namespace Tessarin {

// Several arrows ask for them in each frame, and a search of all scenes takes long.
static Static<std::vector<Ref<ArrowObstacle>>> arrowObstacles;

void ArrowObstacle::onEnabled() { arrowObstacles->emplace_back(this); }
void ArrowObstacle::onDisabled() { std::erase(*arrowObstacles, this); }

float ArrowObstacle::GetWayOut(Vec2 place, Vec2 towards) {
  constexpr float arrowRadius = 0.045f;  // As a share of the screen's height.
  constexpr int steps = 100;
  const Vec2 reach = Vec2{1, 1} * (arrowRadius * Camera::screenSize().y);
  std::vector<Rect> obstacles;
  for (const Ref<ArrowObstacle>& each : *arrowObstacles) {
    const Rect shown = Ref(each->object().find<Rectangle>())->screenRect();
    // Growing each rectangle by the arrow's radius on all sides lets the search below treat the
    // arrow as a point. With a screen height of 1000, a button 200 wide counts as 290 wide.
    const Vec2 corner = shown.min() - reach, size = shown.size() + reach * 2;
    obstacles.push_back({corner.x, corner.y, size.x, size.y});
  }
  for (int step = 0; step < steps; ++step) {
    const float share = static_cast<float>(step) / steps;
    const Vec2 tried = place + (towards - place) * share;
    if (std::ranges::none_of(obstacles, [&](const Rect& each) { return each.contains(tried); })) return share;
  }
  return 0;
}

}  // namespace Tessarin
