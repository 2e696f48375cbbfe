#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "Data/Missions/MovementStateData.h"
#include "Game/AI/Behaviours/LockableBehaviour.h"
#include "Game/Presentation/OwnedFX.h"
#include "engine/maths/Curve.h"
#include "engine/navigation/Navigation.h"

namespace engine {
class NavAgent;
}

namespace Tessarin {

class ActionModeCharacterData;
class CharacterBase;
struct AnimationClipInfo;
struct FXEventData;

struct MovementBehaviourFields {
  Ref<NavAgent> _agent;  // If the agent or the character is null, the one on the same object is used.
  Ref<CharacterBase> _character;
  float _rollIntensityMultiplier = 1;  // How far the character leans into turns.
  // Slows a pushed character down: the share of the push's speed over the time of its last clip, both from 0
  // to 1.
  Curve _velocityRatioInPushOutAnimation{{{0.2f, 1}, {0.3f, 0}}};
  Ref<FXEventData> _onDashFX, _onSprintFX, _onPushedFX, _onMoveStartedFX;
  bool _isImmuneToIce = false;
  bool _isImmuneToMud = false;
};

// Moves a character over the navigation mesh, either to a destination or in a direction (the "movement
// inputs"). Setting one of them cancels the other. The behaviour calculates the speed from the movement state
// and the ground, and manages the endurance that sprints and dashes consume. Directions are (x, z) on the
// ground.
//
// During a dash, a push, a stun or a fear, the character can't be controlled. Only one of the four runs at a
// time, and a new one ends the previous one.
class MovementBehaviour : public LockableBehaviour, MovementBehaviourFields {
 public:
  // Each of these passes true when the state begins and false when it ends.
  Event<bool> OnDash, OnSprint, OnPushed, OnStunned, OnFeared;

  void Initialize();  // The character calls it when its data is loaded.
  // For a character that is despawned. Restores the speed from the character's data, stops the movement and
  // ends a pause. Ignores the lock.
  void ForgetOrders();

  // ---- Commands. While the behaviour is locked they do nothing and return false.
  void SetBaseSpeed(float baseSpeed) { SetUnlessLocked(_baseSpeed, std::max(baseSpeed, 0.f)); }
  void SetContextualSpeedModifier(float speed) { SetUnlessLocked(_contextualSpeedModifier, speed); }
  void SetMovementInputs(Vec2 movementInputs);  // Only the direction is used.
  // A forced move is also accepted while the behaviour is locked or the character is incapacitated.
  bool MoveToDestination(Vec3 destination, bool isForced = false);
  bool Warp(Vec3 destination, std::optional<Vec3> forward = {});
  void StopMovement();
  void PauseMovement();  // Keeps the path.
  void ResumeMovement();
  void SetIsActive(bool isActive);  // Whether the agent moves and rotates the object.
  void SetAutoRotationActive(bool isActive);

  // A sprinting character has no target, and runs straight ahead if there are no inputs.
  void StartSprinting();
  void StopSprinting();
  void StartDash();  // Dashes in the direction of the movement inputs, or forward if there are none.
  void StartDash(Vec2 direction, float speed, float duration);
  void StopDash();  // The dash's last clip is still played while the character stands.
  void StartPush(Vec2 direction, float speed, float duration);
  void StopPush();

  // ---- These four follow the character's data and ignore the lock.
  void StartStun() { StartSuffering(Takeover::Stun); }
  void StopStun() { _isStunInterrupted = true; }
  void StartFear();  // Has no effect on a character without a clip for fear.
  void StopFear() { _isFearInterrupted = true; }

  // ---- State
  const Ref<NavAgent>& GetAgent() const { return _agent; }
  const NavFilter& GetNavMeshQueryFilter() const { return _navMeshQueryFilter; }
  MovementStateData& GetStateData() { return _stateData; }
  const MovementStateData& GetStateData() const { return _stateData; }
  float GetBaseSpeed() const { return _baseSpeed; }
  // Added to the speed, in units per second.
  float GetContextualSpeedModifier() const { return _contextualSpeedModifier; }
  float GetAcceleration() const;
  Vec3 GetSteeringTarget() const;  // The next corner of the path.
  Vec2 GetMovementInputs() const { return _movementInputs; }
  Vec2 GetSpeed() const { return _speed; }  // Measured in this frame.
  float GetSpeedMagnitude() const { return _speed.length(); }
  float GetSpeedSqrMagnitude() const { return _speed.squaredLength(); }

  bool IsIdle() const { return Is(MovementState::Idle); }
  bool IsWalking() const { return Is(MovementState::Walking); }
  bool IsRunning() const { return Is(MovementState::Running); }
  bool IsSprinting() const { return Is(MovementState::Sprinting); }
  bool IsPushed() const { return Is(MovementState::Pushed); }
  bool IsDashing() const { return Is(MovementState::Dashing); }
  bool IsMoving() const { return GetSpeedSqrMagnitude() > epsilon; }
  bool IsUsingNavMeshPath() const;
  bool IsUsingMovementInputs() const { return _movementInputs.squaredLength() > epsilon; }
  bool IsOnNavMeshArea(std::uint32_t shiftedNavMeshArea) const;
  bool CanControlMovement() const;

 protected:
  void validate() override;
  void onEnabled() override;
  void onUpdate() override;
  void onDisabled() override;

 private:
  enum class Takeover { None, Dash, Push, Stun, Fear };

  bool Is(MovementState state) const { return _stateData.GetMovementState() == state; }
  ActionModeCharacterData& GetData() const;
  void PlayFX(const Ref<FXEventData>& fx);

  void UpdateMovementState();
  void LeanIntoTurn();
  float GetStateSpeedFactor() const;
  void UpdateAgentSpeed();
  void Steer();
  void HandleMovementStateChanged(const MovementStateData& stateData);

  bool CanSpendEndurance() const;
  void UpdateEnduranceState();
  void HandleActivityUpdated(bool isActive);
  void HandleEnduranceChanged(float oldEndurance, float newEndurance);

  // Defined in MovementTakeovers.cpp:
  void RunTakeover(Takeover takeover, Steps steps);
  void StartSuffering(Takeover takeover);
  void ClearTakeover();
  Steps Slide(Vec3 velocity, float duration, AnimationClipSelector selector);
  Steps HoldVelocity(Vec3 velocity, float duration, bool endsWhenInterrupted);
  Steps Suffer();
  Steps SufferClip(AnimationClipPhase phase);
  bool CanSuffer() const;
  const AnimationClipInfo* AnimateTakeover(Takeover takeover, AnimationClipPhase phase);
  void CheckForMovementInterruptionsFromEnvironment(float squaredSpeed);
  void HoldOrientation(Vec2 direction, bool switchesOn);
  void RestoreOrientation();
  void HandleIsStunnedChanged(bool isStunned) { isStunned ? StartStun() : StopStun(); }
  void HandleIsFearedChanged(bool isFeared) { isFeared ? StartFear() : StopFear(); }

  // Below this share of its squared speed a dash or push has run into something. Below this share of its speed a
  // sprint costs no endurance.
  static constexpr float _kThresholdForMovementInterruption = 0.95f;

  MovementStateData _stateData;
  NavFilter _navMeshQueryFilter;
  Vec2 _speed, _movementInputs;
  float _baseSpeed = 0;
  float _speedModifier = 1;
  float _contextualSpeedModifier = 0;
  float _angularSpeed = 0;  // The agent's value in the template.
  float _enduranceReplenishementStartTimestamp = 0;
  float _dashEndOfCooldownTimestamp = 0;
  OwnedFX _effectObjects;

  Takeover _takeover = Takeover::None;
  std::shared_ptr<Routine> _takeoverRoutine;
  bool _isPushedBackward = false;
  bool _isMovementInterrupted = false, _isStunInterrupted = false, _isFearInterrupted = false;
  bool _orientationBehaviourActivityToRestore = false;
  float _maxRotationSpeedMultiplierToRestore = 1;
};

}  // namespace Tessarin
