/*
 * Keeps three independent states that share one event, which passes the whole object to its
 * listeners.
 */
#include "Data/Missions/MovementStateData.h"

namespace Tessarin {

void MovementStateData::SetMovementState(MovementState state) {
  if (state == _movementState) return;
  // Going from Walking to Running leaves Walking as the previous state.
  _previousMovementState = std::exchange(_movementState, state);
  OnChanged(*this);
}

void MovementStateData::SetDashState(DashState state) {
  // The state is stored before the comparison, so listeners already read the new one.
  if (std::exchange(_dashState, state) != state) OnChanged(*this);
}

void MovementStateData::SetEnduranceState(EnduranceState state) {
  if (std::exchange(_enduranceState, state) != state) OnChanged(*this);
}

}  // namespace Tessarin
