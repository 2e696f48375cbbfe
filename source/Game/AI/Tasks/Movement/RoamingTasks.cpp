// Tasks that keep a character moving between its attacks. Angles are in degrees and times in seconds.
#include "Game/AI/Tasks/Movement/MovementTask.h"
#include "Utilities/Collections/CollectionExtensions.h"
#include "Utilities/Scene/NavMeshUtils.h"

namespace Tessarin {

struct FollowTargetWithPreferredAreasFields {
  // The character keeps out of the sectors before and behind the target, which reach this far to either side.
  float _targetFrontAngle = 45, _targetBackAngle = 45;
  int _navMeshRetriesInArea = 3;  // Directions that are tried in each sector.
  float _minDistanceFromTarget = 0, _maxDistanceFromTarget = 5;
  float _targetMovementMinBeforeRecalculatePath = 1;
  float _angularSpeedSlowdownRatio = 0.75f;  // It turns more slowly while it catches up.
  float _minPathAssignmentTime = 0.25f, _maxPathAssignmentTime = 0.75f;  // It hesitates before it sets off.
  float _pathAssignmentRecoveryTime = 0.5f;  // For so long it then keeps its goal.
};

// Stays at the target's left or right side and moves along with it. Ends only with its branch, or when the
// target no longer exists.
class FollowTargetWithPreferredAreas : public MovementTask, FollowTargetWithPreferredAreasFields {
  static constexpr float kNever = std::numeric_limits<float>::max();

  void onStart() override {
    Move::onStart();
    _baseAngularSpeed = GetAgent().angularSpeed;
    _lastTargetPosition = {};
    _nextPlanningTime = 0;
    if (Target.get()) PrepareNewDestination(/*assignmentTime=*/0);
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!Target.get()) return TreeStatus::Failure;
    if (Loop::gameTime() >= _assignmentTime) {
      MoveTo(_destination);
      _assignmentTime = kNever;
      _nextPlanningTime = Loop::gameTime() + _pathAssignmentRecoveryTime;
    } else if (IsPositionInPreferredArea(GetPosition())) {
      _lastTargetPosition = GetTargetPosition();
    } else {
      CatchUp();
    }
    return TreeStatus::Running;
  }

  void onEnd() override {
    Move::onEnd();
    GetAgent().angularSpeed = _baseAngularSpeed;
  }

  void CatchUp() {
    const bool hasTargetMoved =
        distanceBetween(GetTargetPosition(), _lastTargetPosition) >= _targetMovementMinBeforeRecalculatePath;
    GetAgent().angularSpeed = _baseAngularSpeed * (hasTargetMoved ? _angularSpeedSlowdownRatio : 1);
    if (!hasTargetMoved || Loop::gameTime() < _nextPlanningTime) return;
    PrepareNewDestination(Loop::gameTime() +
                          Random::global().floatIn(_minPathAssignmentTime, _maxPathAssignmentTime));
    _nextPlanningTime = kNever;
  }

  void PrepareNewDestination(float assignmentTime) {
    const std::optional<Vec3> destination = GetPathCandidate();
    _assignmentTime = destination ? assignmentTime : kNever;
    if (destination)
      _destination = *destination;
    else
      MoveTo(GetTargetPosition());
  }

  // The nearer side, or else behind the target, or else before it.
  std::optional<Vec3> GetPathCandidate() {
    const float front = _targetFrontAngle, back = 180 - _targetBackAngle;
    const std::optional<NavMeshCandidate> right = GetBestCandidate(front, back),
                                          left = GetBestCandidate(-front, -back);
    const bool isRightGood = right && IsPositionInPreferredArea(right->Candidate);
    const bool isLeftGood = left && IsPositionInPreferredArea(left->Candidate);
    if (isLeftGood && (!isRightGood || *left < *right)) return left->Candidate;
    if (isRightGood) return right->Candidate;

    for (const auto& [from, to] : {std::pair(back, back + 2 * _targetBackAngle), std::pair(-front, front)})
      if (const auto other = GetBestCandidate(from, to); other && IsPositionInRange(other->Candidate))
        return other->Candidate;
    return std::nullopt;
  }

  std::optional<NavMeshCandidate> GetBestCandidate(float angleMin, float angleMax) {
    constexpr float kFallbackDistanceMax = 0.1f;  // Keeps the farthest candidates safely inside the range.
    _candidates.clear();
    NavMeshUtils::GetCandidatesInFieldOfView(
        _candidates, GetTargetPosition(), Target.get()->transform().forward(), angleMin, angleMax,
        _minDistanceFromTarget, _maxDistanceFromTarget - kFallbackDistanceMax, GetAgent(),
        GetCharacter().GetNavMeshQueryFilter(), _navMeshRetriesInArea);
    if (_candidates.empty()) return std::nullopt;
    return GetRandomElement(_candidates);
  }

  bool IsPositionInPreferredArea(Vec3 position) const {
    const float angle = angleBetween(Target.get()->transform().forward(), position - GetTargetPosition());
    return MathUtils::IsWithin(angle, _targetFrontAngle, 180 - _targetBackAngle) &&
           IsPositionInRange(position);
  }

  bool IsPositionInRange(Vec3 position) const {
    const float distance = distanceBetween(position, GetTargetPosition());
    return _minDistanceFromTarget <= distance && distance <= _maxDistanceFromTarget;
  }

  Vec3 _destination;
  Vec3 _lastTargetPosition;  // Where the target was when the character last stood well.
  float _assignmentTime = kNever, _nextPlanningTime = 0;  // Game times.
  float _baseAngularSpeed = 0;
  std::vector<NavMeshCandidate> _candidates;  // Kept only to reuse its memory.
};

struct MoveToRandomPositionFields {
  bool _isMovingAroundSelfOnly = true;  // Otherwise it picks a place around the target, if it has one.
  bool _isFollowingTarget = true;       // A place around the target moves along with that.
  float _moveMinDistance = 0, _moveMaxDistance = 5;
  float _minWaitTimeOnStop = 1, _maxWaitTimeOnStop = 2;
  bool _shouldWaitAndRepeat = false;          // Then it never succeeds.
  bool _failureIfNoDestinationFound = false;  // Otherwise it searches again in the next tick.
  // The angles count from the character's facing, or around a target from the side on which the character stands.
  bool _useDirectionAngles = true;
  float _minDirectionAngle = 0, _maxDirectionAngle = 180;
  float _stoppingDistance = 0.25f;
  int _findDestinationRetries = 3;
};

// Walks to a random place. Fails when that takes longer than a straight line at the character's base speed.
class MoveToRandomPosition : public MovementTask, MoveToRandomPositionFields {
  void onStart() override {
    Move::onStart();
    _destination.reset();
    _waitTimeToRepeat = 0;
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!_destination) {
      _waitTimeToRepeat -= Loop::delta();
      if (_waitTimeToRepeat > 0) return TreeStatus::Running;
      if (!SetNewDestination())
        return _failureIfNoDestinationFound ? TreeStatus::Failure : TreeStatus::Running;
    } else if (IsWithin(_stoppingDistance, *_destination)) {
      return MovementCompleted();
    }
    if (IsAroundTarget() && _isFollowingTarget && _destinationOffset != Vec3{})
      MoveTo(GetTargetPosition() + _destinationOffset);
    _fallbackTimer -= Loop::delta();
    return _fallbackTimer < 0 ? TreeStatus::Failure : TreeStatus::Running;
  }

  bool IsAroundTarget() const { return !_isMovingAroundSelfOnly && Target.get(); }

  bool SetNewDestination() {
    const Vec3 origin = IsAroundTarget() ? GetTargetPosition() : GetPosition();
    _destination =
        TryFindNewDestination(origin, IsAroundTarget() ? GetPosition() - origin : transform().forward());
    if (!_destination) return false;
    _destinationOffset = *_destination - origin;
    _fallbackTimer = Loop::maximumFrame + GetDistanceTo(*_destination) / GetData().BaseSpeed;
    MoveTo(*_destination);
    return true;
  }

  std::optional<Vec3> TryFindNewDestination(Vec3 origin, Vec3 reference) {
    constexpr int kCircularSections = 16, kRetriesSectionsIncrement = 4;
    _candidates.clear();
    for (int retry = 0; retry < _findDestinationRetries; ++retry) {
      NavMeshUtils::FindRandomWalkablePositionAroundOrigin(
          _candidates, origin, GetCharacter().GetNavMeshQueryFilter(),
          kCircularSections + retry * kRetriesSectionsIncrement,
          Random::global().floatIn(_moveMinDistance, _moveMaxDistance));
      if (_useDirectionAngles)
        std::erase_if(_candidates, [&](Vec3 point) {
          const float angle = angleBetween(reference, point - origin);
          return angle < _minDirectionAngle || angle > _maxDirectionAngle;
        });
      if (!_candidates.empty()) return GetRandomElement(_candidates);
    }
    return std::nullopt;
  }

  TreeStatus MovementCompleted() {
    if (!_shouldWaitAndRepeat) return TreeStatus::Success;
    GetMovement().StopMovement();
    _destination.reset();
    _waitTimeToRepeat = Random::global().floatIn(_minWaitTimeOnStop, _maxWaitTimeOnStop);
    return TreeStatus::Running;
  }

  std::optional<Vec3> _destination;  // None while it waits or searches.
  Vec3 _destinationOffset;
  float _waitTimeToRepeat = 0, _fallbackTimer = 0;  // The seconds that are left.
  std::vector<Vec3> _candidates;                    // Kept only to reuse its memory.
};

struct MoveInFrontalConeFields {
  float _minRayDistance = 1, _maxRayDistance = 6;
  float _coneAngle = 90;         // The whole width.
  int _maxRetriesPerCycle = 16;  // Directions that are tried.
  float _minDestinationReached = 0.25f;
  bool _isInfinite = false;   // On arrival it goes on to another place instead of succeeding.
  bool _isBackwards = false;  // The cone lies behind the character.
};

// Walks in a random direction ahead, as far as the range and the navigation mesh allow. Fails if there is
// none.
class MoveInFrontalCone : public MovementTask, MoveInFrontalConeFields {
  void onStart() override {
    Move::onStart();
    EvaluateDestination();
  }

  TreeStatus onUpdate() override {
    if (_destination && IsWithin(_minDestinationReached, *_destination)) {
      if (!_isInfinite) return TreeStatus::Success;
      EvaluateDestination();
    }
    if (!_destination && _isInfinite) EvaluateDestination();
    return _destination ? Move::onUpdate() : TreeStatus::Failure;
  }

  void EvaluateDestination() {
    _destination.reset();
    _candidates.clear();
    NavMeshUtils::GetCandidatesInFieldOfView(
        _candidates, GetPosition(), _isBackwards ? -transform().forward() : transform().forward(),
        -_coneAngle / 2, _coneAngle / 2, _minRayDistance, _maxRayDistance, GetAgent(),
        GetCharacter().GetNavMeshQueryFilter(), _maxRetriesPerCycle);
    if (_candidates.empty()) return;
    _destination = GetRandomElement(_candidates).Candidate;
    MoveTo(*_destination);
  }

  std::optional<Vec3> _destination;
  std::vector<NavMeshCandidate> _candidates;  // Kept only to reuse its memory.
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::FollowTargetWithPreferredAreas, Tessarin::Move,
                               Tessarin::FollowTargetWithPreferredAreasFields>;
template struct reflect::Class<Tessarin::MoveToRandomPosition, Tessarin::Move,
                               Tessarin::MoveToRandomPositionFields>;
template struct reflect::Class<Tessarin::MoveInFrontalCone, Tessarin::Move,
                               Tessarin::MoveInFrontalConeFields>;
