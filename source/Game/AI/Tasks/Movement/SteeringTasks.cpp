// Tasks that move a character by a simple rule: around its target, towards it, away from it, or back to its
// start.
#include "Game/AI/Tasks/Movement/MovementTask.h"
#include "engine/maths/Random.h"

namespace Tessarin {

struct MoveAroundFields {
  float _moveTime = 2.5f;      // Seconds.
  bool _isInfinite = false;    // Neither time nor an obstacle ends it.
  Curve _radius;               // Over the seconds of all its runs together.
  float _maxStepDistance = 1;  // How far from the next point of the circle the mesh may lie.
  bool _useCurrentDistanceAsRadius = false;
};

// Circles around the target in either direction. Fails when the circle is blocked.
class MoveAround : public MovementTask, MoveAroundFields {
  void onAwake() override {
    Move::onAwake();
    _oscillationTime = 0;
  }
  void onStart() override {
    Move::onStart();
    _movementTimer = _moveTime;
    _orientation = Random::global().floatIn(0, 1) < 0.5f ? -1 : 1;
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!Target.get()) return TreeStatus::Failure;
    const float radius =
        _useCurrentDistanceAsRadius ? GetDistanceTo(GetTargetPosition()) : _radius.at(_oscillationTime);
    const Vec3 step = GetPointAroundTarget(radius, _orientation);
    if (const auto onMesh =
            Navigation::nearestPoint(step, _maxStepDistance, GetCharacter().GetNavMeshQueryFilter())) {
      if (!_isInfinite && GetAgent().cast(step).stopped) return TreeStatus::Failure;
      MoveTo(*onMesh);
    }
    _movementTimer -= Loop::delta();
    if (_movementTimer < 0 && !_isInfinite) return TreeStatus::Success;
    _oscillationTime += Loop::delta();
    return TreeStatus::Running;
  }

  float _movementTimer = 0, _oscillationTime = 0;
  float _orientation = 1;
};

struct OscillateTowardsFields {
  Curve _oscillationCurve;  // How far it steers to the side, over the seconds. Let it loop or run back.
  // It fails when the side to which it weaves is blocked within this distance.
  bool _stopOnObstacleHit = false;
  float _obstacleProjectionDistance = 1;
};

// Approaches the target in a zigzag, and never succeeds.
class OscillateTowards : public MovementTask, OscillateTowardsFields {
  void onStart() override {
    Move::onStart();
    _animationTime = 0;
  }

  TreeStatus onUpdate() override {
    if (!Target.get()) return TreeStatus::Failure;
    Move::onUpdate();
    _animationTime += Loop::delta();
    const float sideways = _oscillationCurve.at(_animationTime);
    const Vec3 side = sideways > 0 ? transform().right() : -transform().right();
    if (_stopOnObstacleHit && GetAgent().cast(GetPosition() + side * _obstacleProjectionDistance).stopped)
      return TreeStatus::Failure;

    const Vec3 oneSecondAhead =
        (GetTargetPosition() - GetPosition()).normalized() * GetMovement().GetSpeedMagnitude();
    MoveTo(GetPosition() + oneSecondAhead + GetTargetPerpendicular() * sideways);
    return TreeStatus::Running;
  }

  float _animationTime = 0;
};

struct MoveTowardFields {
  bool _isUsingPosition = false;  // It walks to the position instead of the target.
  SharedVec3 TargetPosition;
  bool _shouldStopOnArrival = false;  // Otherwise it never succeeds.
  float _maxDistanceToReachArrival = 0;
};

// Fails if its destination is a target that is not valid.
class MoveToward : public MovementTask, MoveTowardFields {
  TreeStatus onUpdate() override {
    if (!_isUsingPosition && !IsTargetedCharacterValid()) return TreeStatus::Failure;
    Move::onUpdate();
    const Vec3 goal = _isUsingPosition ? MathUtils::X0Z(TargetPosition.get()) : GetTargetPosition();
    if (_shouldStopOnArrival && GetGroundWayTo(goal).length() < _maxDistanceToReachArrival)
      return TreeStatus::Success;
    MoveTo(goal);
    return TreeStatus::Running;
  }
};

struct FleeFields {
  float _lookaheadRadius = 0;  // The length of each run.
  // It fails once it has stood for so many seconds, all its halts together. That is a character who is cornered.
  bool _canTimeoutIfImmobile = false;
  float _maxImmobileTime = 1;
  bool _forceRunAwayFromTargetOnStart = false;  // The first run leads straight away from the target.
  float _maxRunAwayFromTargetDistance = 3;      // That run is so many times the present distance.
};

// Keeps running to the place farthest from the target, and never succeeds. Fails if the target is not valid.
class Flee : public MovementTask, FleeFields {
  void onStart() override {
    Move::onStart();
    _immobileTimer = 0;
    if (Target.get()) _forceRunAwayFromTargetOnStart ? RunStraightAway() : RunToFarthestPlace();
  }

  TreeStatus onUpdate() override {
    if (!IsTargetedCharacterValid()) return TreeStatus::Failure;
    Move::onUpdate();
    if (IsAgentAtRest() && GetMovement().GetBaseSpeed() > 0) {
      RunToFarthestPlace();
      _immobileTimer += Loop::delta();
    }
    return _canTimeoutIfImmobile && _immobileTimer >= _maxImmobileTime ? TreeStatus::Failure
                                                                       : TreeStatus::Running;
  }

  void RunToFarthestPlace() { GetCharacter().MoveAwayFromTarget(GetTargetPosition(), _lookaheadRadius); }
  void RunStraightAway() {
    const Vec3 goal = GetPosition() + (GetPosition() - GetTargetPosition()) * _maxRunAwayFromTargetDistance;
    const NavRay ray = GetAgent().cast(goal);
    MoveTo(ray.stopped ? ray.position : goal);
  }

  float _immobileTimer = 0;
};

struct MoveToSpawnPositionFields {
  float _minDestinationReached = 0.25f;
};

// Walks back to the character's spawn position, and turns to its original direction. Ignores the acceleration
// curve.
class MoveToSpawnPosition : public MovementTask, MoveToSpawnPositionFields {
  void onStart() override {
    Move::onStart();
    MoveTo(GetCharacter().LastSpawnPosition);
  }
  TreeStatus onUpdate() override {
    if (!IsWithin(_minDestinationReached, GetCharacter().LastSpawnPosition)) return TreeStatus::Running;
    transform().lookAlong(GetCharacter().LastSpawnDirection);
    return TreeStatus::Success;
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::MoveAround, Tessarin::Move, Tessarin::MoveAroundFields>;
template struct reflect::Class<Tessarin::OscillateTowards, Tessarin::Move, Tessarin::OscillateTowardsFields>;
template struct reflect::Class<Tessarin::MoveToward, Tessarin::Move, Tessarin::MoveTowardFields>;
template struct reflect::Class<Tessarin::Flee, Tessarin::Move, Tessarin::FleeFields>;
template struct reflect::Class<Tessarin::MoveToSpawnPosition, Tessarin::Move,
                               Tessarin::MoveToSpawnPositionFields>;
