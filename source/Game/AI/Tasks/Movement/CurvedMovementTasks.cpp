// Movements that are not straight: a curved approach, flights through waypoints, and a turn.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"

namespace Tessarin {

struct FollowCurvedFields {
  SharedObject Target;
  float _moveDistance = 2;  // It plans anew when the target has moved so far; when this is negative, never.
  float _arriveDistance = 5;
  float _curvePrecision = 0.9f;  // The nearer to 1, the less far ahead on the curve it aims.
  // The sideways offset over the way, as a share of the distance at the start.
  Curve _movementModificator{{{0, 0, 0, 1}, {0.5f, 0.1f, 0, 0}, {1, 0, -1, 0}}};
};

// Approaches the target in a curve, on a side with enough room. Fails without a target or a path. The
// character keeps walking afterwards.
class FollowCurved : public CharacterAction, FollowCurvedFields {
  void onAwake() override { _ratio = 0; }
  void onStart() override {
    if (!Target.get()) return;
    _beginDistance = GetDistanceTo(GetTargetPosition());
    RefreshPath();
  }

  TreeStatus onUpdate() override {
    if (!Target.get()) return TreeStatus::Failure;
    if (_moveDistance >= 0 && distanceBetween(GetTargetPosition(), _lastTargetPosition) > _moveDistance)
      RefreshPath();
    if (_path.corners.empty()) return TreeStatus::Failure;

    AdvanceRatio();
    // The squared distance stands for the path's length on purpose: the characters' curves are tuned to the outcome.
    const Vec3 onPath = NavMeshUtils::LerpPath(_path, _ratio, _beginDistance * _beginDistance);
    const float offset = _movementModificator.at(_ratio) * _beginDistance * (_isCurveOnRight ? -1.f : 1.f);
    GetMovement().MoveToDestination(onPath + _direction * offset);
    return RunningUntil(GetDistanceTo(_lastTargetPosition) < _arriveDistance);
  }

  Vec3 GetTargetPosition() const { return Target.get()->transform().position(); }

  void RefreshPath() {
    _lastTargetPosition = GetTargetPosition();
    _direction = cross(_lastTargetPosition - GetPosition(), Vec3::up).normalized();
    if (!GetAgent().findPath(_lastTargetPosition, _path)) return;
    const bool drawn = RandomUtils::Boolean();
    _isCurveOnRight = HasRoom(drawn) || !HasRoom(!drawn) ? drawn : !drawn;
  }
  bool HasRoom(bool isOnRight) const {
    return NavMeshUtils::IsCurvedPathValid(_path, _movementModificator,
                                           GetCharacter().GetNavMeshQueryFilter(), isOnRight);
  }

  // A character that makes no progress aims one step further.
  void AdvanceRatio() {
    constexpr float kLeastStep = 0.01f;
    const float step = std::clamp(1 - _curvePrecision, kLeastStep, 1.f);
    const float left =
        _arriveDistance * _arriveDistance + (_path.corners.back() - GetPosition()).squaredLength();
    const float ratio =
        step + (_beginDistance > 0 ? clamp01(1 - left / (_beginDistance * _beginDistance)) : 0);
    _ratio = ratio - _ratio < kLeastStep ? ratio + step : ratio;
  }

  NavPath _path;
  Vec3 _direction;  // At right angles to the way.
  Vec3 _lastTargetPosition;
  float _beginDistance = 0;
  float _ratio = 0;  // How far along the path it aims; it can exceed 1.
  bool _isCurveOnRight = true;
};

struct FlyInCurveBaseFields {
  float _curveAngleIncrement = 5;  // Degrees from the direction of one waypoint to that of the next.
  std::int32_t _waypointsCount = 5;
  float _minDistanceToWaypoint = 0.25f;
  float _maxTimeToReachDestination = 3;
  float _minDistanceToEndPosition = 3;
};

// Flies through waypoints, which the derived class sets at its start. Also succeeds when its time is over.
class FlyInCurveBase : public CharacterTask<Move>, protected FlyInCurveBaseFields {
 protected:
  void onStart() override {
    Move::onStart();
    _waypoints.clear();
    _waypointsReachedCount = 0;
    _isAutoBreaking = std::exchange(GetAgent().autoBraking, false);
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (GetDistanceTo(_endPosition) <= _minDistanceToEndPosition ||
        Loop::gameTime() - _startTimeSnapshot >= _maxTimeToReachDestination)
      return TreeStatus::Success;
    if (GetDistanceTo(_currentWaypoint) <= _minDistanceToWaypoint) {
      ++_waypointsReachedCount;
      _currentWaypoint = CutAtObstacle(PopWaypoint());
    }
    GetMovement().MoveToDestination(_currentWaypoint);
    return TreeStatus::Running;
  }

  void onEnd() override {
    Move::onEnd();
    GetAgent().autoBraking = _isAutoBreaking;
  }

  Vec3 CalculateCurvedWaypoint(Vec3 baseDirection, float angleOffset, float maxDistance,
                               float curveRatio) const {
    return CutAtObstacle(GetPosition() + Quaternion::about(Vec3::up, angleOffset) * baseDirection *
                                             (maxDistance * curveRatio));
  }
  float GetAngleOf(int steps) const { return _curveAngleIncrement * static_cast<float>(steps); }
  float GetRatioOf(int steps) const {
    return static_cast<float>(steps) / static_cast<float>(_waypointsCount);
  }
  void TakeOff() {
    _currentWaypoint = PopWaypoint();
    _startTimeSnapshot = Loop::gameTime();
  }

  std::vector<Vec3> _waypoints;  // The next one is the last.
  Vec3 _endPosition;
  int _waypointsReachedCount = 0;

 private:
  Vec3 CutAtObstacle(Vec3 point) const {
    const NavRay way = GetAgent().cast(point);
    return way.stopped ? way.position : point;
  }
  Vec3 PopWaypoint() {
    if (_waypoints.empty()) return _endPosition;
    const Vec3 next = _waypoints.back();
    _waypoints.pop_back();
    return next;
  }

  Vec3 _currentWaypoint;
  float _startTimeSnapshot = 0;
  bool _isAutoBreaking = false;
};

struct FlyAwayFields {
  float _maxEndDistance = 20;
};

// Flies in the direction that it faces, and turns more and more to the right.
class FlyAway : public FlyInCurveBase, FlyAwayFields {
  void onStart() override {
    FlyInCurveBase::onStart();
    const Vec3 forward = transform().forward();
    _endPosition = CalculateCurvedWaypoint(forward, GetAngleOf(_waypointsCount), _maxEndDistance, 1);
    _waypoints.push_back(_endPosition);
    for (int step = _waypointsCount - 1; step >= 0; --step)
      _waypoints.push_back(
          CalculateCurvedWaypoint(forward, GetAngleOf(step), GetDistanceTo(_endPosition), GetRatioOf(step)));
    TakeOff();
  }
};

struct FlyToTargetFields {
  float _maxTargetDistanceToCancel =
      8;  // In the second half of the flight, it ends when the target has moved so far.
};

// Swings out to the right and then approaches the target's original position. Fails if the target becomes
// invalid.
class FlyToTarget : public FlyInCurveBase, FlyToTargetFields {
  void onStart() override {
    FlyInCurveBase::onStart();
    _hasWaypoints = IsTargetedCharacterValid();
    if (!_hasWaypoints) return;
    _endPosition = Target.get()->transform().position();
    _waypoints.push_back(_endPosition);
    const Vec3 way = MathUtils::X0Z(_endPosition) - GetPosition();
    for (int step = 0; step < _waypointsCount; ++step)
      _waypoints.push_back(CalculateCurvedWaypoint(way.normalized(), GetAngleOf(step + 1), way.length(),
                                                   1 - GetRatioOf(step)));
    TakeOff();
  }

  TreeStatus onUpdate() override {
    if (!_hasWaypoints || !IsTargetedCharacterValid()) return TreeStatus::Failure;
    const float targetMovement =
        distanceBetween(Target.get()->transform().position(), MathUtils::X0Z(_endPosition));
    if (_waypointsReachedCount > _waypointsCount / 2 && targetMovement > _maxTargetDistanceToCancel)
      return TreeStatus::Success;
    return FlyInCurveBase::onUpdate();
  }

  bool _hasWaypoints = false;
};

struct PivotFields {
  float _speed = 5;
  float _lateralDistance = 4;
  float _angleRadiansCorrectionPerFrame = 3;  // Radians a second.
  float _minDestinationReached = 0.25f;
  std::int32_t _retries = 5;              // Each with another lateral distance.
  float _fallbackDistancePercentage = 2;  // It gives up after so many times what the direct path would take.
  float _maxTravelDistance = 5;           // The path to the point beside it must be shorter.
  bool _stopMovementOnEnd = false;
};

// Turns around in a curve to a point beside the character, preferably on the target's side. The character
// keeps the speed of this task.
class Pivot : public CharacterAction, PivotFields {
  void onStart() override {
    _wasUsingAutoBreaking = std::exchange(GetAgent().autoBraking, false);
    _heading = transform().forward();
    _destination = FindPivotPoint();
    _fallbackTime =
        Loop::gameTime() + NavMeshUtils::GetPathDistance(_path) * _fallbackDistancePercentage / _speed;
  }

  TreeStatus onUpdate() override {
    if (!_destination || Loop::gameTime() > _fallbackTime) return TreeStatus::Failure;
    if (GetDistanceTo(*_destination) <= _minDestinationReached) return TreeStatus::Success;
    _heading = turnTowards(_heading, GetGroundWayTo(*_destination).normalized(),
                           toDegrees(_angleRadiansCorrectionPerFrame * Loop::delta()));
    transform().lookAlong(_heading);
    GetMovement().SetBaseSpeed(_speed);
    GetMovement().SetMovementInputs(MathUtils::XZ(_heading));
    return TreeStatus::Running;
  }

  void onEnd() override {
    GetAgent().autoBraking = _wasUsingAutoBreaking;
    if (_stopMovementOnEnd) GetMovement().StopMovement();
  }

  Vec3 ChooseFirstSide() const {
    const Vec3 right = MathUtils::X0Z(transform().right());
    const SceneObject* target = GetAimedObject();
    const bool isRight = target ? dot(GetGroundWayTo(target->transform().position()), right) > 0
                                : Random::global().floatIn(0, 1) > 0.5f;
    return isRight ? right : -right;
  }

  std::optional<Vec3> FindPivotPoint() {
    const Vec3 position = MathUtils::X0Z(GetPosition()), side = ChooseFirstSide();
    float distance = _lateralDistance;
    for (int attempt = 0; attempt <= _retries; ++attempt) {
      for (const Vec3 point : {position + side * distance, position - side * distance})
        if (TryValidatePivotPath(point)) return point;
      distance = Random::global().floatIn(distance * 0.5f, distance * 1.5f);
    }
    return std::nullopt;
  }

  bool TryValidatePivotPath(Vec3 endPosition) {
    return GetAgent().findPath(endPosition, _path) && _path.complete() &&
           NavMeshUtils::GetPathDistance(_path) < _maxTravelDistance;
  }

  NavPath _path;
  std::optional<Vec3> _destination;
  Vec3 _heading;  // Kept here, because the agent turns the object back to the way of the frame before.
  float _fallbackTime = 0;  // The game time after which it gives up.
  bool _wasUsingAutoBreaking = false;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::FollowCurved, engine::ActionTask, Tessarin::FollowCurvedFields>;
template struct reflect::Class<Tessarin::FlyInCurveBase, Tessarin::Move, Tessarin::FlyInCurveBaseFields>;
template struct reflect::Class<Tessarin::FlyAway, Tessarin::FlyInCurveBase, Tessarin::FlyAwayFields>;
template struct reflect::Class<Tessarin::FlyToTarget, Tessarin::FlyInCurveBase, Tessarin::FlyToTargetFields>;
template struct reflect::Class<Tessarin::Pivot, engine::ActionTask, Tessarin::PivotFields>;
