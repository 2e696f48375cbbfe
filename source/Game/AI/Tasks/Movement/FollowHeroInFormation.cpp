#include "Game/AI/Behaviours/CompanionFormationBehaviour.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {

struct FollowHeroInFormationFields {
  CompanionFormationType _formationType = CompanionFormationType::Offense;
  float _minDistanceFromHero = 0, _maxDistanceFromHero = 5;  // Between these it is content.
  float _heroMovementMinBeforeRecalculatePath = 1;
  float _minPathAssignmentTime = 0.25f,
        _maxPathAssignmentTime = 0.75f;      // It hesitates so long before it sets off.
  float _pathAssignmentRecoveryTime = 0.5f;  // Seconds after setting off in which it keeps its choice.
  float _angularSpeedSlowdownRatio = 0.75f;  // It turns more gently while it catches up.
};

// Keeps a companion in one of the areas around the hero. Never succeeds, and fails if there is no free area.
// The area stays occupied after the task, so that the companion can return there after a fight. It is
// released when the companion leaves.
class FollowHeroInFormation : public CharacterTask<Move>, FollowHeroInFormationFields {
  static constexpr float kNotScheduled = std::numeric_limits<float>::max();

  void onStart() override {
    Move::onStart();
    _baseAngularSpeed = GetAgent().angularSpeed;
    ChooseArea();
    if (_selectedArea) GetMovement().MoveToDestination(_destination);
  }

  TreeStatus onUpdate() override {
    if (!_selectedArea) return TreeStatus::Failure;
    const float distance = GetDistanceTo(GetHero().transform().position());
    if (Loop::gameTime() >= _pathAssignmentDelay)
      SetOff();
    else if (distance < _minDistanceFromHero || distance > _maxDistanceFromHero)
      CatchUp();
    return TreeStatus::Running;
  }

  void onEnd() override {
    Move::onEnd();
    GetAgent().angularSpeed = _baseAngularSpeed;
  }

  void onBehaviorComplete() override {
    ReleaseArea();
    _pathAssignmentDelay = kNotScheduled;
    _pathAssignementRecoveryDelay = 0;
  }

  void ReleaseArea() {
    if (const auto held = std::exchange(_selectedArea, nullptr)) held->IsOccupied = false;
  }

  Hero& GetHero() const { return *GetCharacter().GetCharactersController()->GetHero(); }

  void ChooseArea() {
    constexpr int kTries = 4;
    ReleaseArea();
    CompanionFormationArea* area =
        GetHero().GetCompanionFormationBehaviour()->GetClosestUnoccupiedFormationArea(GetAgent(),
                                                                                      _formationType);
    const std::optional<Vec3> point =
        area ? area->TryGetReachablePositionInArea(GetAgent(), kTries) : std::nullopt;
    if (!point) return;
    _selectedArea = area;
    area->IsOccupied = true;
    _destination = *point;
    _lastHeroPosition = GetHero().transform().position();
    _pathAssignmentDelay =
        Loop::gameTime() + Random::global().floatIn(_minPathAssignmentTime, _maxPathAssignmentTime);
  }

  void SetOff() {
    GetMovement().MoveToDestination(_destination);
    _pathAssignmentDelay = kNotScheduled;
    _pathAssignementRecoveryDelay = Loop::gameTime() + _pathAssignmentRecoveryTime;
  }

  void CatchUp() {
    const bool hasHeroMoved = distanceBetween(GetHero().transform().position(), _lastHeroPosition) >=
                              _heroMovementMinBeforeRecalculatePath;
    GetAgent().angularSpeed = _baseAngularSpeed * (hasHeroMoved ? _angularSpeedSlowdownRatio : 1);
    if (!hasHeroMoved || Loop::gameTime() < _pathAssignementRecoveryDelay) return;
    ChooseArea();
    _pathAssignementRecoveryDelay = kNotScheduled;
  }

  Ref<CompanionFormationArea> _selectedArea;
  Vec3 _destination;
  Vec3 _lastHeroPosition;                      // When it chose its area.
  float _pathAssignmentDelay = kNotScheduled;  // The game time at which it sets off.
  float _pathAssignementRecoveryDelay = 0;     // The game time from which it may choose again.
  float _baseAngularSpeed = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::FollowHeroInFormation, Tessarin::Move,
                               Tessarin::FollowHeroInFormationFields>;
