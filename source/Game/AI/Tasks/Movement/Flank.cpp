#include "Game/AI/Tasks/Movement/MovementTask.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/maths/Random.h"

namespace Tessarin {

// Times are in seconds. A retry is a detour when the way to the side is blocked.
struct FlankFields {
  // A detour's goal is drawn within a radius that grows with each draw in vain.
  float _retryBaseRadius = 2, _retryRadiusIncrement = 0.5f;
  float _retryNavMeshAgentRadiusIncrement = 0.5f;  // Others give it this much more room on a detour.
  int _maxRetries = 5;
  float _maxEdgeProtectionValue = 1;           // The length of a step to the side.
  float _minRetryTime = 1, _maxRetryTime = 4;  // How long a detour may take at the present speed.
  float _minRetryDistanceToTarget = 2;         // Half of the way to the target must end this far from it.
  float _minRetryDistanceReached = 0.5f;
  // Without a detour it backs away instead of going half of the way. That ends the task, so it only shows when
  // _stopMovementOnEnd is off.
  bool _isLookingBackwardsInRetry = false;
  float _maxBackwardsDistance = 4;

  bool _isInfinite = false;
  float _maxExecutionTime = 3;
  float _minDistanceToTarget = 1.5f;

  bool _isReevaluatingOrientation = false;  // It chooses its way round again from time to time.
  float _minOrientationSelectionTime = 1, _maxOrientationSelectionTime = 2;
  int _maxOrientationSelections = 3;
  bool _useOrientationOverride = false;
  bool _orientClockwise = false;
};

// Circles around the target at the current distance. Succeeds when its time is over, when the target has come
// close, or when there is no way on.
class Flank : public MovementTask, FlankFields {
  void onStart() override {
    Move::onStart();
    _executionTime = Loop::gameTime() + _maxExecutionTime;
    _retry.reset();
    _orientationSelectionCount = 0;
    _baseAvoidanceRadius = GetAgent().radius;
    SelectOrientation();
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!IsTargetedCharacterValid()) return TreeStatus::Failure;
    const float now = Loop::gameTime();
    if (!_isInfinite && now >= _executionTime) return TreeStatus::Success;
    if (GetDistanceTo(GetTargetPosition()) < _minDistanceToTarget) return TreeStatus::Success;
    if (_isReevaluatingOrientation && now >= _nextOrientationSelectionTime &&
        _orientationSelectionCount < _maxOrientationSelections)
      SelectOrientation();

    if (!_retry) return RunningUntil(!MoveAroundTarget());
    if (now > _retry->EndTime || IsWithin(_minRetryDistanceReached, _retry->Position)) EndRetry();
    return TreeStatus::Running;
  }

  void onEnd() override {
    Move::onEnd();
    GetAgent().radius = _baseAvoidanceRadius;
  }

  // ---- The way round

  void SelectOrientation() {
    if (_useOrientationOverride) {
      _orientation = _orientClockwise ? 1 : -1;
      return;
    }
    if (Target.get()) _orientation = GetOrientationOfWayToTarget();
    _nextOrientationSelectionTime = Loop::gameTime() + Random::global().floatIn(_minOrientationSelectionTime,
                                                                                _maxOrientationSelectionTime);
    ++_orientationSelectionCount;
  }

  float GetOrientationOfWayToTarget() {
    if (!FindPathToTarget())
      return MathUtils::IsLeft(MathUtils::XZ(GetPosition()), MathUtils::XZ(GetTargetPosition())) ? 1 : -1;
    const Vec3 firstLeg = _path.corners[1] - GetPosition();
    if (std::abs(firstLeg.x) > std::abs(firstLeg.z)) return firstLeg.x < 0 ? 1 : -1;
    return firstLeg.z < 0 ? -1 : 1;
  }

  bool FindPathToTarget() { return FindCompletePath(GetTargetPosition()) && _path.corners.size() > 1; }
  bool FindCompletePath(Vec3 goal) { return GetAgent().findPath(goal, _path) && _path.complete(); }

  // False when there is no way on.
  bool MoveAroundTarget() {
    const Vec3 step =
        GetPointAroundTarget(GetDistanceTo(GetTargetPosition()), _orientation * _maxEdgeProtectionValue);
    if (!GetAgent().cast(step).stopped) {
      MoveTo(step);
      return true;
    }
    GetAgent().radius += _retryNavMeshAgentRadiusIncrement;
    if (TrySelectRetryDestination(GetTargetPosition()) || TrySelectRetryDestination(GetPosition()))
      return true;
    if (!_isLookingBackwardsInRetry) return TrySelectHalfPathToTarget();
    GetCharacter().MoveAwayFromTarget(GetTargetPosition(), _maxBackwardsDistance);
    return false;
  }

  // ---- Detours

  bool TrySelectRetryDestination(Vec3 origin) {
    const float samplingRadius = 2 * GetAgent().height;
    float radius = _retryBaseRadius;
    for (int retry = 0; retry < _maxRetries; ++retry, radius += _retryRadiusIncrement) {
      const Vec3 drawn = origin + MathUtils::X0Z(Random::global().inUnitBall()) * radius;
      const std::optional<Vec3> point = Navigation::nearestPoint(drawn, samplingRadius, GetAgent().filter());
      if (point && TryValidateRetryDestination(*point)) return true;
    }
    return false;
  }

  bool TryValidateRetryDestination(Vec3 point) {
    const float speed = GetCharacter().GetSpeed();
    if (speed <= 0 || !FindCompletePath(point)) return false;
    const float duration = NavMeshUtils::GetPathDistance(_path) / speed;
    if (duration < _minRetryTime || duration > _maxRetryTime) return false;
    BeginRetry({point, Loop::gameTime() + duration});
    return true;
  }

  bool TrySelectHalfPathToTarget() {
    if (!FindPathToTarget()) return false;
    const Vec3 middle = _path.corners[_path.corners.size() / 2];
    if (distanceBetween(middle, GetTargetPosition()) < _minRetryDistanceToTarget) return false;
    BeginRetry({middle, std::numeric_limits<float>::infinity()});
    return true;
  }

  struct Retry {
    Vec3 Position;
    float EndTime = 0;  // The game time at which it is given up.
  };

  void BeginRetry(Retry retry) {
    _retry = retry;
    MoveTo(retry.Position);
  }

  void EndRetry() {
    _retry.reset();
    GetAgent().radius = _baseAvoidanceRadius;
    SelectOrientation();
  }

  std::optional<Retry> _retry;
  float _executionTime = 0;  // The game time at which it succeeds.
  float _orientation = 1;    // The sign of its steps along GetTargetPerpendicular.
  float _nextOrientationSelectionTime = 0;
  int _orientationSelectionCount = 0;
  float _baseAvoidanceRadius = 0;
  NavPath _path;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::Flank, Tessarin::Move, Tessarin::FlankFields>;
