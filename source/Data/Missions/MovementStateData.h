#pragma once

namespace Tessarin {

enum class MovementState { Idle, Walking, Running, Sprinting, Pushed, Dashing };
enum class DashState { Ready, InUse, OnCooldown };
enum class EnduranceState {
  WaitForNaturalReplenishment,
  NaturalReplenishment,
  WaitForForcedReplenishment,
  ForcedReplenishment
};

// The hero's way of moving, for the display.
class MovementStateData : public Tracked {
 public:
  // Not raised when a state is set to its present value.
  Event<const MovementStateData&> OnChanged;

  MovementState GetMovementState() const { return _movementState; }
  MovementState GetPreviousMovementState() const { return _previousMovementState; }
  DashState GetDashState() const { return _dashState; }
  EnduranceState GetEnduranceState() const { return _enduranceState; }
  void SetMovementState(MovementState state);
  void SetDashState(DashState state);
  void SetEnduranceState(EnduranceState state);

 private:
  MovementState _movementState{};
  MovementState _previousMovementState{};
  DashState _dashState{};
  EnduranceState _enduranceState{};
};

}  // namespace Tessarin
