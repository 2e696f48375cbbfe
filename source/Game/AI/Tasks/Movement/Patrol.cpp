#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/maths/Random.h"

namespace Tessarin {

struct PatrolFields {
  float _minWaypointDistance = 2, _maxWaypointDistance = 4;
  float _minWaitTime = 2, _maxWaitTime = 3;  // Seconds at each waypoint.
  float _minDistanceToReachWaypoint = 0.25f;
  float _safeDistanceRatio = 0.9f;  // A leg is cut to this share of the length that was found free.
  int _startPointAttempts = 4;      // Directions that are tried for the first leg; the longest wins.
  // What the base speed is multiplied by, over the seconds since the last waypoint was reached.
  Curve _accelerationCurve{{{1, 1}}};
};

// Walks around two to four waypoints. They are chosen at the first start, around the character's position,
// and kept for its life. Fails if the character may not patrol, if there is no room, or when an ally bumps
// into it.
class Patrol : public CharacterAction, PatrolFields {
  struct PatrolWaypoint {
    Vec3 Position;
    Vec3 Direction;  // Of the leg that leads to it.
  };

  void onAwake() override {
    _waypoints.clear();
    _waypointIndex = 0;
    _curveTime = 0;
  }

  void onStart() override {
    if (!GetCharacter().CanPatrol) return;
    _didCollideAlly = false;
    GetCharacter().OnAllyCollided.add(this, [this](CharacterBase&) { _didCollideAlly = true; });
    if (_waypoints.empty())
      LayOutRound();
    else if (HasRound())
      MoveToWaypoint();
  }

  TreeStatus onUpdate() override {
    if (!GetCharacter().CanPatrol || !HasRound() || (_didCollideAlly && !_departureTime))
      return TreeStatus::Failure;
    if (GetGroundWayTo(_waypoints[_waypointIndex].Position).length() < _minDistanceToReachWaypoint) {
      _waypointIndex = (_waypointIndex + 1) % _waypoints.size();
      _curveTime = 0;
      _departureTime = Loop::gameTime() + Random::global().floatIn(_minWaitTime, _maxWaitTime);
    } else if (_departureTime && Loop::gameTime() > *_departureTime) {
      _departureTime.reset();
      MoveToWaypoint();
    }
    _curveTime += Loop::delta();
    GetMovement().SetBaseSpeed(_accelerationCurve.at(_curveTime) * GetData().BaseSpeed);
    return TreeStatus::Running;
  }

  void onEnd() override {
    GetCharacter().OnAllyCollided.remove(this);
    _departureTime.reset();
    GetMovement().StopMovement();
  }

  bool HasRound() const { return _waypoints.size() > 1; }
  void MoveToWaypoint() { GetMovement().MoveToDestination(_waypoints[_waypointIndex].Position); }

  // After the first leg come two at right angles, both turning the same way, as far as there is room.
  void LayOutRound() {
    constexpr int kQuadrilateralWaypointCount = 2;
    _waypoints.push_back({GetPosition(), transform().forward()});
    if (!TryCreateStartWaypoint()) return;
    const Vec3 axis = Random::global().floatIn(0, 1) >= 0.5f ? Vec3::up : -Vec3::up;
    for (int leg = 0; leg < kQuadrilateralWaypointCount; ++leg) {
      const Vec3 turned = cross(_waypoints.back().Direction, axis).normalized();
      const std::optional<Vec3> position = TryGetSafeWaypointPosition(_waypoints.back().Position, turned);
      if (!position) return;
      AddWaypoint(*position);
    }
  }

  bool TryCreateStartWaypoint() {
    const PatrolWaypoint start = _waypoints.front();
    const auto getLength = [&](Vec3 end) { return MathUtils::XZ(end - start.Position).length(); };
    std::optional<Vec3> farthest;
    for (int attempt = 0; attempt < _startPointAttempts; ++attempt) {
      const Vec3 direction = Quaternion::about(Vec3::up, Random::global().floatIn(0, 360)) * start.Direction;
      const std::optional<Vec3> end = TryGetSafeWaypointPosition(start.Position, direction.normalized());
      if (end && (!farthest || getLength(*end) > getLength(*farthest))) farthest = end;
    }
    if (farthest) AddWaypoint(*farthest);
    return farthest.has_value();
  }

  void AddWaypoint(Vec3 position) {
    _waypoints.push_back({position, (position - _waypoints.back().Position).normalized()});
  }

  std::optional<Vec3> TryGetSafeWaypointPosition(Vec3 from, Vec3 direction) const {
    const NavFilter filter{GetAgent().agentKind, NavMeshAreas::kReachable};
    const Vec3 leg = direction * Random::global().floatIn(_minWaypointDistance, _maxWaypointDistance);
    if (Navigation::cast(from, from + leg, filter).stopped) return std::nullopt;
    const Vec3 end = from + direction * (MathUtils::XZ(leg).length() * _safeDistanceRatio);
    if (!NavMeshUtils::CanReach(from, end, filter)) return std::nullopt;
    return end;
  }

  std::vector<PatrolWaypoint> _waypoints;  // Only the start, when there was no room for a round.
  std::size_t _waypointIndex = 0;
  std::optional<float> _departureTime;  // A game time; none while it walks.
  bool _didCollideAlly = false;
  float _curveTime = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::Patrol, engine::ActionTask, Tessarin::PatrolFields>;
