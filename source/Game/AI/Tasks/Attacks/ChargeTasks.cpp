// Tasks that run at a target until a collision. The character's ChargeColliderOverride reports the
// collisions.
#include "Game/AI/Behaviours/ColliderOverrides.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/CriticalArea.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/physics/Physics.h"

namespace Tessarin {

// Base of all charges. While one is running, it receives collisions, and the character doesn't avoid others.
class CollidingRun : public CharacterTask<ActionWithTarget> {
 protected:
  virtual void HandleTriggerEnter(Collider& collider) = 0;

  void BeginRun() {
    _didCollide = false;
    _wasGivingWay = std::exchange(GetAgent().givesWay, false);
    if (const Ref<ChargeColliderOverride>& collider = GetCharacter().GetChargeColliderOverride()) {
      collider->object().setActive(true);
      collider->OnColliderEntered.add(this, &CollidingRun::HandleTriggerEnter);
    }
  }
  void EndRun() {
    GetAgent().givesWay = _wasGivingWay;
    if (const Ref<ChargeColliderOverride>& collider = GetCharacter().GetChargeColliderOverride()) {
      collider->OnColliderEntered.remove(this);
      collider->object().setActive(false);
    }
  }

  static bool IsOnLayers(const Collider& collider, std::uint32_t layers) {
    return (ShiftedLayerIds::Of(collider.object().layer()) & layers) != 0;
  }
  bool IsEnemy(const Collider& collider) const { return IsOnLayers(collider, GetEnemyLayers()); }
  Vec3 GetPointAhead(float distance) const { return GetPosition() + transform().forward() * distance; }
  void Accelerate(const Curve& curve) {
    _accelerationTime += Loop::delta();
    GetMovement().SetBaseSpeed(curve.at(_accelerationTime) * GetData().BaseSpeed);
  }

  bool _didCollide = false;  // It has hit something that ends the run.
  float _accelerationTime = 0;

 private:
  bool _wasGivingWay = true;
};

struct ChargeFields {
  SharedFloat ChargeSpeed, ChargeMaxDistance;
  // These two receive why it has stopped: on a prop, or because the target was within reach from the start.
  SharedBool DidCollideWithProps, DidCollideOnStart;
  Ref<FXEventData> _chargeStartSFX, _chargeStopWithPropsSFX;  // The second plays at every end.
  std::uint32_t _destructibleLayerMask = ShiftedLayerIds::LightDestructible;
  float _minDistanceToValidCollision = 1.25f;  // A prop only stops it when the way is blocked this far ahead.
  float _minDistanceToSucceedOnStart = 1;
  bool _canChargeThroughProps = true;  // Through those on the destructible layers.
  bool _isAccelerating =
      false;  // The curve, times the character's base speed, takes the place of ChargeSpeed.
  Curve _accelerationCurve{{{1, 1}}};
  bool _isDetectingPropsFromProjectileOrigin = false;
  bool _isImmuneToCrowdControlsWhileCharging = true;
};

// Runs straight ahead until the character hits an enemy or a prop, or has reached the maximum distance. Fails
// when the character is blocked.
class Charge : public CollidingRun, protected ChargeFields {
 protected:
  void onAwake() override {
    _propsDetectionOrigin = _isDetectingPropsFromProjectileOrigin
                                ? GetAbilityBehaviour().GetProjectileOrigin().position()
                                : GetPosition();
  }

  void onStart() override {
    _accelerationTime = 0;
    _wasUsingAutoBraking = std::exchange(GetAgent().autoBraking, false);
    SetBreakableColliderActive(true);
    BeginRun();
    CountImmunity(+1);
    _baseAreaMask = GetAgent().areaMask;
    GetAgent().areaMask |= NavMeshAreas::Of(NavMeshArea::LightDestructible, NavMeshArea::HeavyDestructible);
    EvaluateGoal();

    _didCollide = IsTargetWithinReach();
    DidCollideOnStart.set(_didCollide);
    DidCollideWithProps.set(false);
    if (!_didCollide) PlayFX(_chargeStartSFX);
  }

  TreeStatus onUpdate() override {
    if (_didCollide || GetDistanceTo(_chargeOrigin) >= _distanceToTravel) return TreeStatus::Success;
    if (_isAccelerating) Accelerate(_accelerationCurve);
    GetMovement().SetMovementInputs(MathUtils::XZ(_chargeDirection));
    transform().lookAlong(_chargeDirection);
    if (!GetCharacter().IsAlive() || GetCharacter().IsLeavingScreen()) return TreeStatus::Failure;
    return FailIfOverdue();
  }

  void onEnd() override {
    if (!_isAccelerating) GetMovement().SetBaseSpeed(GetData().BaseSpeed);
    GetAgent().autoBraking = _wasUsingAutoBraking;
    GetAgent().areaMask = _baseAreaMask;
    GetMovement().StopMovement();
    SetBreakableColliderActive(false);
    EndRun();
    PlayFX(_chargeStopWithPropsSFX);
    CountImmunity(-1);
  }

  void HandleTriggerEnter(Collider& collider) override {
    if (IsEnemy(collider))
      _didCollide = true;
    else if (IsCollidingWithStoppingProps(collider))
      StopOnProp();
  }

  void StopOnProp() {
    DidCollideWithProps.set(true);
    _didCollide = true;
  }
  TreeStatus FailIfOverdue() const {
    return Loop::gameTime() >= _fallbackCancelTime ? TreeStatus::Failure : TreeStatus::Running;
  }

  Vec3 _chargeDirection;

 private:
  void EvaluateGoal() {
    // The navigation mesh's edge is known only to rounding, and a run that ends there must still count as finished.
    constexpr float kEdgeTolerance = 1e-3f;
    _chargeOrigin = GetPosition();
    _chargeDirection = transform().forward();
    const float distance = GetDistanceTo(
        NavMeshUtils::GetFurthestPositionOnNavmesh(GetAgent(), _chargeDirection, ChargeMaxDistance.get()));
    _distanceToTravel = distance - kEdgeTolerance;
    _fallbackCancelTime = Loop::gameTime() + Loop::maximumFrame + distance / ChargeSpeed.get();
    if (!_isAccelerating) GetMovement().SetBaseSpeed(ChargeSpeed.get());
    GetMovement().StopMovement();
  }

  bool IsTargetWithinReach() const {
    const Ref<SceneObject>& target = Target.get();
    return target && GetDistanceTo(target->transform().position()) <= _minDistanceToSucceedOnStart &&
           GetTargeting().IsTargetInLineOfSight(GetPosition(), target->transform());
  }

  // The numbers of the props' layers serve as navigation areas here; the characters' charges are tuned to that.
  bool IsCollidingWithStoppingProps(const Collider& collider) const {
    if (!IsOnLayers(collider, ShiftedLayerIds::Props)) return false;
    if (_canChargeThroughProps && IsOnLayers(collider, _destructibleLayerMask)) return false;
    return Navigation::cast(_propsDetectionOrigin, GetPointAhead(_minDistanceToValidCollision),
                            {.areaMask = ShiftedLayerIds::Props})
        .stopped;
  }

  void SetBreakableColliderActive(bool isActive) {
    if (const auto& collider = GetCharacter().GetBreakableColliderOverride())
      collider->object().setActive(isActive);
  }
  void CountImmunity(int change) {
    if (_isImmuneToCrowdControlsWhileCharging)
      GetData().SetIsImmuneToCrowdControlsCounter(GetData().GetIsImmuneToCrowdControlsCounter() + change);
  }
  void PlayFX(const Ref<FXEventData>& fx) {
    if (fx && !object().beingDestroyed()) FxHelper::TriggerFX(fx->Data, GetCharacter());
  }

  Vec3 _chargeOrigin;
  Vec3 _propsDetectionOrigin;  // Where the character stood when its tree started.
  float _distanceToTravel = 0;
  float _fallbackCancelTime = 0;  // The game time at which it gives up.
  std::uint32_t _baseAreaMask = 0;
  bool _wasUsingAutoBraking = false;
};

struct HomingChargeFields {
  float _minDistanceReached = 0;
};

// Follows the target around corners. Doesn't end by itself, so another part of the tree has to end it.
class HomingCharge : public Charge, HomingChargeFields {
  void onStart() override {
    Charge::onStart();
    _destination.reset();
  }
  TreeStatus onUpdate() override {
    if (Target.get()) _destination = GetPointToHomeOn();
    if (!_destination || _didCollide || GetDistanceTo(*_destination) < _minDistanceReached)
      return TreeStatus::Success;
    if (_isAccelerating) Accelerate(_accelerationCurve);
    GetMovement().MoveToDestination(*_destination);
    return TreeStatus::Running;
  }

  // Once a weak spot is covered again, it goes for the spot's owner.
  Vec3 GetPointToHomeOn() const {
    const CriticalArea* coveredArea = IsTargetedCharacterValid() ? nullptr : TryGetCriticalAreaInTarget();
    return (coveredArea ? coveredArea->GetDamageable()->transform() : Target.get()->transform()).position();
  }

  std::optional<Vec3> _destination;
};

struct LungeFields {
  float _minAngleToTriggerReadjust = 15;  // Degrees.
  float _endLungeDistance = 0.25f;
  bool _focusActiveTarget = true;  // It runs through other enemies; otherwise they stop it like props.
};

// A short, straight run. Its direction is corrected when the target is too far beside the path.
class Lunge : public Charge, LungeFields {
  void onStart() override {
    _destination.reset();
    Charge::onStart();
    GetMovement().SetBaseSpeed(ChargeSpeed.get());
  }
  TreeStatus onUpdate() override {
    if (Target.get() && (!_destination || IsTargetedCharacterValid()))
      _destination = Target.get()->transform().position();
    if (!_destination) return TreeStatus::Failure;
    if (_didCollide || GetDistanceTo(*_destination) <= _endLungeDistance) return TreeStatus::Success;

    GetMovement().SetMovementInputs(MathUtils::XZ(_chargeDirection));
    const Vec3 way = GetGroundWayTo(*_destination);
    if (angleBetween(way, transform().forward()) > _minAngleToTriggerReadjust) _chargeDirection = way;
    transform().lookAlong(_chargeDirection);
    return FailIfOverdue();
  }

  void HandleTriggerEnter(Collider& collider) override {
    if (!IsEnemy(collider)) return Charge::HandleTriggerEnter(collider);
    const auto* hit = collider.object().findAbove<Tessarin::Target>();
    if (!hit || !hit->IsValid()) return;
    if (!_focusActiveTarget)
      StopOnProp();
    else if (Target.get() == &hit->object())
      _didCollide = true;
  }

  std::optional<Vec3> _destination;
};

struct StampedeFields {
  SharedBool DidCollideWithAnchorTarget;  // Receives whether it has hit its anchor.
  float _anchorSelectionTickTime = 0.5f;  // Seconds between two looks at where the anchor is.
  float _maxExitDistance = 16;
  float _angleRadiansCorrectionPerFrame = 3;  // Radians a second, while it swings round at the start.
  float _minDestinationReached = 0.25f;
  float _startTransitionTime = 0.5f;      // For so many seconds it swings round instead of following a path.
  float _minExitDistanceRequirement = 5;  // When a wall is this near, it looks for a way around that.
  float _exitFallbackDistance = 10;
  float _transitionSafetyDistance = 2;               // The swing ends when a wall is this near.
  OffscreenBufferRatios _defaultScreenBufferRatios;  // A companion has its own.
};

// Runs through an enemy, the "anchor", and out on the other side. The anchor is the character's target, or
// otherwise the enemy that is closest to the hero. Succeeds if the way out had its full length. The character
// keeps running afterwards.
class Stampede : public Charge, StampedeFields {
  void onAwake() override {
    Charge::onAwake();
    _timeToNextAnchorSelection = 0;
  }

  void onStart() override {
    BeginRun();
    _isExiting = _isExitDestinationFullLength = false;
    _wasUsingAutoBreaking = std::exchange(GetAgent().autoBraking, false);
    DidCollideWithAnchorTarget.set(false);
    _chargeDirection = transform().forward();
    _isTaskValid = TryAnchorOnTarget() || TryChooseAnchor();
    _startTransitionTimestamp = Loop::gameTime() + _startTransitionTime;
    GetMovement().StopMovement();
    GetMovement().SetBaseSpeed(ChargeSpeed.get());
  }

  TreeStatus onUpdate() override {
    if (!_isTaskValid) return TreeStatus::Failure;
    if (!_isExiting) {
      FollowAnchor();
      if (_didCollide || HasArrived()) EvaluateExit();
    } else if (HasArrived() || !GetMovement().IsMoving()) {
      return successIf(_isExitDestinationFullLength);
    }
    GetMovement().SetBaseSpeed(ChargeSpeed.get());
    if (!TrySwingRound()) GetMovement().MoveToDestination(MathUtils::X0Z(_destination));
    return TreeStatus::Running;
  }

  void onEnd() override {
    EndRun();
    GetAgent().autoBraking = _wasUsingAutoBreaking;
  }

  void HandleTriggerEnter(Collider& collider) override {
    if (!IsOnLayers(collider, ShiftedLayerIds::Characters) || !_anchorTarget ||
        &collider.object() != &_anchorTarget->object())
      return;
    DidCollideWithAnchorTarget.set(true);
    _didCollide = true;
  }

  bool HasArrived() const { return GetDistanceTo(_destination) <= _minDestinationReached; }
  std::optional<Vec3> FindMeshPointNear(Vec3 position) const {
    return Navigation::nearestPoint(position, 2 * GetAgent().height, GetAgent().filter());
  }

  bool TryAnchorOnTarget() {
    const SceneObject* target = GetAimedObject();
    if (!target) return false;
    _anchorTarget = target->find<CharacterBase>();
    _destination = target->transform().position();
    return true;
  }

  bool TryChooseAnchor() {
    _anchorTarget = FindEnemyClosestToHero();
    _timeToNextAnchorSelection = _anchorTarget ? Loop::gameTime() + _anchorSelectionTickTime : 0;
    if (!_anchorTarget) return false;
    GetTargeting().SetTarget(&_anchorTarget->transform(), TargetAcquisitionType::Natural);
    _destination = _anchorTarget->transform().position();
    return true;
  }

  CharacterBase* FindEnemyClosestToHero() const {
    const auto* companion = dynamic_cast<const Companion*>(&GetCharacter());
    const SearchArea::CameraView screen{
        GetCharacter().GetMainCamera().get(),
        companion ? companion->GetCompanionData().OffscreenBufferRatios : _defaultScreenBufferRatios,
        GetPosition()};
    const Vec3 hero = GetCharacter().GetCharactersController()->GetHero()->transform().position();
    CharacterBase* closest = nullptr;
    float closestDistance = std::numeric_limits<float>::infinity();
    NavPath path;
    for (const Ref<Body>& body :
         GetTargeting().FindRigidbodies(screen, GetEnemyLayers()) | std::views::reverse) {
      auto* enemy = body->object().find<CharacterBase>();
      const float distance = distanceBetween(hero, body->transform().position());
      if (!enemy || distance >= closestDistance || !GetAgent().findPath(body->transform().position(), path))
        continue;
      closest = enemy;
      closestDistance = distance;
    }
    return closest;
  }

  // An anchor that has left the navigation mesh is not followed any further.
  void FollowAnchor() {
    if (!_anchorTarget || !_anchorTarget->IsAlive() || Loop::gameTime() < _timeToNextAnchorSelection) return;
    const std::optional<Vec3> onMesh = FindMeshPointNear(_anchorTarget->transform().position());
    _destination = onMesh.value_or(_anchorTarget->transform().position());
    _timeToNextAnchorSelection =
        onMesh ? Loop::gameTime() + _anchorSelectionTickTime : std::numeric_limits<float>::infinity();
  }

  void EvaluateExit() {
    _anchorTarget = nullptr;
    _isExiting = true;
    if (const std::optional<Vec3> exit = FindMeshPointNear(GetPointAhead(_maxExitDistance))) {
      const NavRay way = GetAgent().cast(*exit);
      _isExitDestinationFullLength = !way.stopped;
      _destination = way.stopped ? way.position : *exit;
      if (way.stopped && GetDistanceTo(_destination) <= _minExitDistanceRequirement) {
        const std::optional<Vec3> fallback = FindMeshPointNear(GetPointAhead(_exitFallbackDistance));
        _isTaskValid = fallback.has_value();
        _destination = fallback.value_or(_destination);
      }
    }
    transform().lookAlong(GetGroundWayTo(_destination));
    _chargeDirection = transform().forward();
  }

  bool TrySwingRound() {
    if (Loop::gameTime() >= _startTransitionTimestamp) return false;
    _chargeDirection = turnTowards(_chargeDirection, GetGroundWayTo(_destination).normalized(),
                                   toDegrees(_angleRadiansCorrectionPerFrame * Loop::delta()));
    if (GetAgent().cast(GetPosition() + _chargeDirection * _transitionSafetyDistance).stopped) {
      _startTransitionTimestamp = 0;
      return false;
    }
    transform().lookAlong(_chargeDirection);
    GetMovement().SetMovementInputs(MathUtils::XZ(_chargeDirection));
    return true;
  }

  Ref<CharacterBase> _anchorTarget;
  Vec3 _destination;
  float _timeToNextAnchorSelection = 0, _startTransitionTimestamp = 0;  // Game times.
  bool _isTaskValid = false, _isExiting = false, _isExitDestinationFullLength = false;
  bool _wasUsingAutoBreaking = false;
};

struct HeavyChargeFields {
  SharedFloat MinHomingDistanceToTarget = 4.f;
  SharedBool DidCollideWithProps = false;  // Receives whether the environment has stopped it.
  Curve _accelerationCurve{{{1, 1}}};  // What the character's base speed is multiplied by, over the seconds.
  float _distanceToEnd = 0.25f;
  float _minDistanceToStoppingCollision = 1.25f;
  float _maxForwardProjection = 12;  // The length of its straight run.
  bool _stopOnEnemyCollision = false;
  std::uint32_t _environmentStoppingLayer = 0;  // These layers end the straight run.
  bool _useEnvironmentSafetyDetection =
      true;  // Only what lies right ahead stops it, not what it brushes past.
  bool _stopMovementOnEnd = true;
  float _environmentStoppingHeight = 0.25f;
  List<Text> _characterTagsToIgnore;  // Enemies with one of these don't stop it.
};

// Runs towards the target, and can't change its direction any more when it is near: a target that steps aside
// is missed. Fails if the target is not valid.
class HeavyCharge : public CollidingRun, HeavyChargeFields {
  void onAwake() override { _target = nullptr; }
  void onStart() override {
    _accelerationTime = 0;
    _isProjectionLocked = false;
    DidCollideWithProps.set(false);
    BeginRun();
    _startingBaseSpeed = GetMovement().GetBaseSpeed();
    if (IsTargetedCharacterValid()) _target = Target.get()->find<Tessarin::Target>();
    MoveToEndDestination();
  }
  TreeStatus onUpdate() override {
    if (!IsTargetedCharacterValid()) return TreeStatus::Failure;
    if (_didCollide || GetGroundWayTo(_endDestination).length() <= _distanceToEnd) return TreeStatus::Success;
    Accelerate(_accelerationCurve);
    MoveToEndDestination();
    return TreeStatus::Running;
  }
  void onEnd() override {
    if (_stopMovementOnEnd) {
      GetMovement().StopMovement();
      GetMovement().SetBaseSpeed(_startingBaseSpeed);
    }
    EndRun();
  }

  void MoveToEndDestination() {
    if (!_isProjectionLocked) {
      const bool isHoming =
          _target && _target->IsValid() &&
          GetGroundWayTo(_target->transform().position()).length() > MinHomingDistanceToTarget.get();
      _isProjectionLocked = !isHoming;
      _endDestination = isHoming ? _target->transform().position()
                                 : NavMeshUtils::GetFurthestPositionOnNavmesh(
                                       GetAgent(), transform().forward(), _maxForwardProjection);
    }
    GetMovement().MoveToDestination(_endDestination);
  }

  void HandleTriggerEnter(Collider& collider) override {
    if (_stopOnEnemyCollision && IsEnemy(collider)) {
      if (!HasIgnoredTag(collider)) _didCollide = true;
    } else if (_isProjectionLocked && IsOnLayers(collider, _environmentStoppingLayer) &&
               (!_useEnvironmentSafetyDetection || IsEnvironmentAhead())) {
      DidCollideWithProps.set(true);
      _didCollide = true;
    }
  }
  bool HasIgnoredTag(const Collider& collider) const {
    const auto* enemy = collider.body() ? collider.body()->object().find<CharacterBase>() : nullptr;
    return enemy &&
           std::ranges::any_of(_characterTagsToIgnore, [&](const Text& tag) { return enemy->HasTag(tag); });
  }
  bool IsEnvironmentAhead() const {
    const Ray ahead{MathUtils::WithY(GetPosition(), _environmentStoppingHeight), transform().forward()};
    return Physics::castNearest(ahead, _minDistanceToStoppingCollision, _environmentStoppingLayer)
        .has_value();
  }

  Ref<Tessarin::Target> _target;  // The one that it had at its start.
  Vec3 _endDestination;
  bool _isProjectionLocked = false;
  float _startingBaseSpeed = 0;
};

struct MoveInChargeRangeFields {
  SharedFloat MaximumChargeRange;
};

// Walks towards the target until a straight charge can reach it. Fails when the target no longer exists.
class MoveInChargeRange : public CharacterTask<Move>, MoveInChargeRangeFields {
  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!Target.get()) return TreeStatus::Failure;
    const Vec3 target = Target.get()->transform().position();
    SetDestination(target, false);
    return RunningUntil(GetDistanceTo(target) <= MaximumChargeRange.get() && IsWayStraightTo(target));
  }

  bool IsWayStraightTo(Vec3 target) {
    return GetAgent().hasPath() && GetAgent().findPath(target, _path) && _path.corners.size() == 2;
  }

  NavPath _path;  // Kept only to reuse its memory.
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::Charge, Tessarin::ActionWithTarget, Tessarin::ChargeFields>;
template struct reflect::Class<Tessarin::HomingCharge, Tessarin::Charge, Tessarin::HomingChargeFields>;
template struct reflect::Class<Tessarin::Lunge, Tessarin::Charge, Tessarin::LungeFields>;
template struct reflect::Class<Tessarin::Stampede, Tessarin::Charge, Tessarin::StampedeFields>;
template struct reflect::Class<Tessarin::HeavyCharge, Tessarin::ActionWithTarget,
                               Tessarin::HeavyChargeFields>;
template struct reflect::Class<Tessarin::MoveInChargeRange, Tessarin::Move,
                               Tessarin::MoveInChargeRangeFields>;
