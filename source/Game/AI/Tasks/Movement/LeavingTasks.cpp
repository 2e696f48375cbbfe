// Tasks by which a character leaves the fight: a companion for good, a boss to the next area.
#include "Game/AI/Tasks/Movement/MovementTask.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/CompanionsController.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"

namespace Tessarin {

struct LeaveScreenFields {
  float _maxTimeToLeave = 3;  // After so many seconds it fails.
  float _fallbackDistanceReached = 0.25f;
  float _searchAngleIncrement = 30;  // Degrees between the places at the border that are tried.
};

// Sends a companion along the longest path to a place outside the screen, or back to its spawn position if
// there is none.
class LeaveScreen : public MovementTask, LeaveScreenFields {
 protected:
  void onStart() override {
    Move::onStart();
    _candidates.clear();
    if (GetCharacter().GetMainCamera()) GetCandidates();
    _destination = _candidates.empty() ? GetCharacter().LastSpawnPosition : ChooseDestination();
    SetDestination(_destination, /*isForced=*/true);
    _startTime = Loop::gameTime();
    GetTargeting().ClearTarget();
  }

  // The first fills the candidates, and the second chooses among them when there are any.
  virtual void GetCandidates() {
    if (_searchAngleIncrement <= 0) throw ArgumentError("_searchAngleIncrement must be above 0");
    const float onwards = MathUtils::CartesianAngle(MathUtils::XZ(GetCharacter().LastSpawnPosition),
                                                    MathUtils::XZ(GetPosition()));
    const float ratio = GetCompanionRatios().GetOffscreenBufferRatioClosestToAngle(onwards);
    const int steps = static_cast<int>(std::ceil(360 / _searchAngleIncrement));
    for (int step = 0; step < steps; ++step) {
      const Vec3 point = GetBorderPoint(onwards + static_cast<float>(step) * _searchAngleIncrement, ratio);
      if (GetAgent().findPath(point, _path) && _path.complete())
        _candidates.push_back({point, NavMeshUtils::GetPathSqrDistance(_path)});
    }
  }
  virtual Vec3 ChooseDestination() const {
    return std::ranges::max_element(_candidates, {}, &NavMeshCandidate::Weight)->Candidate;
  }

  Vec3 GetBorderPoint(float degrees, float ratio) const {
    return CameraUtils::GetWorldPositionOnScreenBorder(*GetCharacter().GetMainCamera(), toRadians(degrees),
                                                       -ratio);
  }
  const OffscreenBufferRatios& GetCompanionRatios() const {
    const auto* companion = dynamic_cast<const Companion*>(&GetCharacter());
    if (!companion) throw StateError("only a companion can leave the screen");
    return companion->GetCompanionData().OffscreenBufferRatios;
  }

  std::vector<NavMeshCandidate> _candidates;
  NavPath _path;

 private:
  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (IsWithin(_fallbackDistanceReached, _destination)) return TreeStatus::Success;
    return Loop::gameTime() > _startTime + _maxTimeToLeave ? TreeStatus::Failure : TreeStatus::Running;
  }

  Vec3 _destination;
  float _startTime = 0;
};

struct LeaveScreenInFieldOfViewFields {
  float _angleIncrement = 5;  // Degrees between the places in the half circle.
  int _fallbackSections = 16;
  float _maxProjectionDistance = 24;  // Straight ahead, it runs at most this far.
  float _pathWeightIncrement = 5;     // Each step to the side counts as this much more way.
  OffscreenBufferRatios _offscreenBufferRatios;
};

// Leaves at full speed: straight ahead if possible, otherwise along the shortest path in front of the
// character, otherwise along any path.
class LeaveScreenInFieldOfView : public LeaveScreen, LeaveScreenInFieldOfViewFields {
  void onStart() override {
    _wasAutoBraking = std::exchange(GetAgent().autoBraking, false);
    LeaveScreen::onStart();
  }
  void onEnd() override {
    Move::onEnd();
    GetAgent().autoBraking = _wasAutoBraking;
  }

  void GetCandidates() override {
    const AICharacter& companion = GetCharacter();
    const float facing = toDegrees(std::atan2(transform().forward().z, transform().forward().x));
    const Vec3 ahead = GetBorderPoint(facing, GetCompanionRatios().GetMinimum());
    if (Navigation::findPath(GetPosition(), ahead, companion.GetNavMeshQueryFilter(), _path) &&
        _path.complete())
      _candidates.push_back({NavMeshUtils::GetPositionAlongPath(_path, _maxProjectionDistance)});

    CompanionsController::CalculateScreenBorderSpawnCandidatesInHalfCircle(
        companion,
        {.StartAngle = facing,
         .TargetPosition = GetPosition(),
         .AngleIncrement = _angleIncrement,
         .OffscreenBufferRatios = _offscreenBufferRatios,
         .WeightIncrement = _pathWeightIncrement},
        _candidates);
    if (_candidates.empty())
      NavMeshUtils::GetReachableCandidatesAroundScreenBorder(
          _candidates, *companion.GetMainCamera(), GetPosition(), GetAgent().filter(), _fallbackSections,
          _offscreenBufferRatios.GetDefault());
  }
  Vec3 ChooseDestination() const override {
    return std::ranges::min_element(_candidates, {}, &NavMeshCandidate::Weight)->Candidate;
  }

  bool _wasAutoBraking = false;
};

struct MoveToNextFightAreaFields {
  SharedBool IsEndOfLoop;  // Receives whether the way leads to the area in which the boss rests.
  float _waypointStopDistance = 0.25f;
};

// Moves a boss along one of the exit paths of the active area, immune to all effects, and turns it towards
// the hero at the end. Fails if there is no such path.
class MoveToNextFightArea : public MovementTask, MoveToNextFightAreaFields {
  void onStart() override {
    Move::onStart();
    _wasAutoBraking = std::exchange(GetAgent().autoBraking, false);
    GetData().SetIsImmuneToEffectsCounter(GetData().GetIsImmuneToEffectsCounter() + 1);
    IsEndOfLoop.set(false);

    const Ref<BossFightController>& fight =
        GetCharacter().GetCharactersController()->GetBossFightController();
    BossFightArea* area = fight ? fight->ActiveArea.get() : nullptr;
    _path = area ? area->GetRandomExitPath() : nullptr;
    if (!_path) return;
    _path->Prepare();
    HeadForNextWaypoint();
    IsEndOfLoop.set(_destination && area->ExitsToRestArea());
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!_path) return TreeStatus::Failure;
    if (!_destination) {
      _path->Complete();
      return TreeStatus::Success;
    }
    if (IsWithin(_waypointStopDistance, *_destination)) HeadForNextWaypoint();
    return TreeStatus::Running;
  }

  void onEnd() override {
    Move::onEnd();
    if (const Ref<Hero>& hero = GetCharacter().GetCharactersController()->GetHero())
      transform().lookAlong(GetGroundWayTo(hero->transform().position()));
    GetAgent().autoBraking = _wasAutoBraking;
    GetData().SetIsImmuneToEffectsCounter(GetData().GetIsImmuneToEffectsCounter() - 1);
  }

  // A waypoint counts at the height of the ground: the boss would never reach one that floats.
  void HeadForNextWaypoint() {
    _destination.reset();
    const BossFightWaypoint* waypoint = _path->TryGetNextWaypoint();
    if (!waypoint) return;
    _destination = MathUtils::X0Z(waypoint->transform().position());
    MoveTo(*_destination);
  }

  Ref<BossFightPath> _path;
  std::optional<Vec3> _destination;
  bool _wasAutoBraking = false;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::LeaveScreen, Tessarin::Move, Tessarin::LeaveScreenFields>;
template struct reflect::Class<Tessarin::LeaveScreenInFieldOfView, Tessarin::LeaveScreen,
                               Tessarin::LeaveScreenInFieldOfViewFields>;
template struct reflect::Class<Tessarin::MoveToNextFightArea, Tessarin::Move,
                               Tessarin::MoveToNextFightAreaFields>;
