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
  Ref<NavAgent> _agent;  // This and the character are looked for on the same object when they are left out.
  Ref<CharacterBase> _character;
  float _rollIntensityMultiplier = 1;  // How far the character leans into a turn.
  // Slows a pushed character down: the share of the push's speed over the time of its last clip, from 0 to 1.
  Curve _velocityRatioInPushOutAnimation{{{0.2f, 1}, {0.3f, 0}}};
  Ref<FXEventData> _onDashFX, _onSprintFX, _onPushedFX, _onMoveStartedFX;
  bool _isImmuneToIce = false;
  bool _isImmuneToMud = false;
};

// Moves a character over the navigation mesh, either to a destination or along a steering direction, the movement
// inputs; giving one drops the other. It works out the speed from the movement state and the ground, and keeps the
// endurance that sprints and dashes cost. Directions are (x, z) on the ground.
//
// A dash, a push, a stun and a fear take movement away from whoever controls the character. At most one of the four
// runs, and starting one ends the one before.
class MovementBehaviour : public LockableBehaviour, MovementBehaviourFields {
 public:
  // Each is raised with true when it begins, and with false when it ends.
  Event<bool> OnDash, OnSprint, OnPushed, OnStunned, OnFeared;

  void Initialize();  // The character calls it once it has its data.
  // For a character that is despawned: back to its data's speed, standing and not paused. It ignores the lock.
  void ForgetOrders();

  // ---- Orders. While the behaviour is locked they do nothing and return false.
  void SetBaseSpeed(float baseSpeed) { SetUnlessLocked(_baseSpeed, std::max(baseSpeed, 0.f)); }
  void SetContextualSpeedModifier(float speed) { SetUnlessLocked(_contextualSpeedModifier, speed); }
  void SetMovementInputs(Vec2 movementInputs);  // Only the direction counts.
  // A forced move is also accepted while the behaviour is locked or the character is incapacitated.
  bool MoveToDestination(Vec3 destination, bool isForced = false);
  bool Warp(Vec3 destination, std::optional<Vec3> forward = {});
  void StopMovement();
  void PauseMovement();  // Keeps the path.
  void ResumeMovement();
  void SetIsActive(bool isActive);  // Whether the agent moves and turns the object.
  void SetAutoRotationActive(bool isActive);

  void StartSprinting();  // A sprinting character has no target, and runs on straight ahead without inputs.
  void StopSprinting();
  void StartDash();  // Along the movement inputs, or else forward.
  void StartDash(Vec2 direction, float speed, float duration);
  void StopDash();  // The dash still plays its last clip, standing.
  void StartPush(Vec2 direction, float speed, float duration);
  void StopPush();

  // ---- These four follow the character's data, and don't mind the lock.
  void StartStun() { StartSuffering(Takeover::Stun); }
  void StopStun() { _isStunInterrupted = true; }
  void StartFear();  // A character without a clip for fear ignores it.
  void StopFear() { _isFearInterrupted = true; }

  // ---- State
  const Ref<NavAgent>& GetAgent() const { return _agent; }
  const NavFilter& GetNavMeshQueryFilter() const { return _navMeshQueryFilter; }
  MovementStateData& GetStateData() { return _stateData; }
  const MovementStateData& GetStateData() const { return _stateData; }
  float GetBaseSpeed() const { return _baseSpeed; }
  float GetContextualSpeedModifier() const { return _contextualSpeedModifier; }  // Added, in units a second.
  float GetAcceleration() const;
  Vec3 GetSteeringTarget() const;  // The next corner of its path.
  Vec2 GetMovementInputs() const { return _movementInputs; }
  Vec2 GetSpeed() const { return _speed; }  // As measured in this frame.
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

  // The rest stands in MovementTakeovers.cpp.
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

  // Below this share of its speed, a dash or push has run into something and a sprint costs nothing.
  static constexpr float _kThresholdForMovementInterruption = 0.95f;

  MovementStateData _stateData;
  NavFilter _navMeshQueryFilter;
  Vec2 _speed, _movementInputs;
  float _baseSpeed = 0;
  float _speedModifier = 1;
  float _contextualSpeedModifier = 0;
  float _angularSpeed = 0;  // The agent's authored one.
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
