/*
 * Turns a flat pointer towards the tracked target and fades it by the remaining distance. While
 * there is a target, each update renews the heading if the delay has passed, then turns a step
 * towards it and moves the alpha. ChooseHeading stores an angle and a speed that Turn uses in the
 * frames between, so the path search doesn't run in every frame. Without a target only the fading
 * goes on.
 */
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"

#include "Game/Missions/Room/NavMeshArea.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/navigation/Navigation.h"

template struct reflect::Class<Tessarin::TrackingUnderfootWidget, engine::Component,
                               Tessarin::TrackingUnderfootWidgetFields>;

namespace Tessarin {
namespace {

constexpr std::uint32_t kSafe = NavMeshAreas::kReachable & ~NavMeshAreas::kHazardous;
constexpr std::uint32_t kGates = NavMeshAreas::Of(NavMeshArea::Gate);

float GetShortestTurn(float fromDegrees, float toDegrees) {
  // The result lies above -180 and reaches up to 180: from 350 to 10 degrees, repeat gives 20;
  // from 10 to 350 it gives 340, which becomes -20.
  const float turn = repeat(toDegrees - fromDegrees, 360);
  return turn > 180 ? turn - 360 : turn;
}

}  // namespace

void TrackingUnderfootWidget::validate() {
  if (!_canvasGroup) _canvasGroup = object().find<CanvasGroup>();
}

void TrackingUnderfootWidget::SetObjectToFollow(Ref<SceneObject> objectToFollow) {
  TrackedTransform = objectToFollow ? &objectToFollow->transform() : nullptr;
}

void TrackingUnderfootWidget::onUpdate() {
  float targetedAlpha = 0;
  if (TrackedTransform) {
    const Vec2 straightWay = MathUtils::XZ(TrackedTransform->position() - transform().position());
    if (_nextPathCalculationTime < Loop::gameTime()) ChooseHeading(straightWay);
    Turn();
    // With the default thresholds of 5 and 10, a target 7.5 metres away gives 0.5.
    targetedAlpha = inverseLerp(_hiddenRemainingDistanceThreshold, _visibleRemainingDistanceThreshold,
                                straightWay.length());
  }
  _canvasGroup->alpha = moveTowards(_canvasGroup->alpha, targetedAlpha, Loop::delta());
}

void TrackingUnderfootWidget::ChooseHeading(Vec2 straightWay) {
  _nextPathCalculationTime = Loop::gameTime() + _pathRecalculationDelayInSeconds;
  const bool isFar = straightWay.length() > _distanceToStopUsingPath;
  const Vec2 direction = isFar ? FindDirectionAlongPath().value_or(straightWay) : straightWay;
  _targetedDegAngleZ = toDegrees(std::atan2(direction.y, direction.x)) + _rotationDegreeOffset;
  // The turn slows down as it nears its end: 90 degrees left give 90 per second, and half a second
  // later the remaining 45 give 45. The minimum prevents a division by zero.
  _rotationSpeed = std::abs(GetShortestTurn(GetAngle(), _targetedDegAngleZ)) /
                   std::max(_secondsToRotateTowardsNewDirection, 1e-3f);
}

// Points at a weighted average of the next corners, so that it doesn't turn abruptly at each of them. Where that would
// lead into a wall, it points at the next corner.
std::optional<Vec2> TrackingUnderfootWidget::FindDirectionAlongPath() {
  // Burning ground is on the way only if there is no other. So are closed gates, which the hero then has to open.
  NavFilter filter;
  for (const std::uint32_t areas :
       {kSafe, NavMeshAreas::kReachable, kSafe | kGates, NavMeshAreas::kReachable | kGates}) {
    filter.areaMask = areas;
    Navigation::findPath(transform().position(), TrackedTransform->position(), filter, _navMeshPath);
    // If no search is complete, the corners of the last one are used, and the filter keeps its
    // mask for the cast below.
    if (_navMeshPath.complete()) break;
  }
  const std::vector<Vec3>& corners = _navMeshPath.corners;
  Vec3 sum;
  float totalWeight = 0;
  // Corner 0 is the start, so the first weight belongs to corner 1. With the default weights, two
  // corners a and b give (6a + 8b) / 14.
  for (std::size_t corner = 1; corner < corners.size() && corner <= _weightOfCornersToEvaluate.size();
       ++corner) {
    const auto weight = static_cast<float>(_weightOfCornersToEvaluate[corner - 1]);
    sum += corners[corner] * weight;
    totalWeight += weight;
  }
  if (totalWeight == 0) return std::nullopt;
  const Vec3 average = sum / totalWeight;
  const bool isFree = !Navigation::cast(corners.front(), average, filter).stopped;
  return MathUtils::XZ((isFree ? average : corners[1]) - corners.front());
}

void TrackingUnderfootWidget::Turn() {
  const float angle = GetAngle();
  const float turn =
      moveTowards(0, GetShortestTurn(angle, _targetedDegAngleZ), _rotationSpeed * Loop::delta());
  transform().setLocalRotation(Quaternion::fromEuler({0, 0, angle + turn}));
}

}  // namespace Tessarin
