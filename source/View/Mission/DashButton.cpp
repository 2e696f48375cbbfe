/*
 * Tells a tap from a hold and reports the result as an event. A press starts the routine
 * CheckHold(), which sends StartSprint when it gets to its end. The release stops that routine,
 * and whether it was still pending decides which event is sent.
 */
#include "View/Mission/DashButton.h"

#include "Core/ActionModeGameConstants.h"
#include "Data/Missions/MovementStateData.h"
#include "Utilities/Constants/Time.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/animation/Animator.h"

template struct reflect::Class<Tessarin::DashButton, engine::Button, Tessarin::DashButtonFields>;

namespace Tessarin {
namespace {

constexpr int kDashStateParameter = nameHash("DashState");
constexpr int kMovementStateParameter = nameHash("MovementState");
constexpr int kEnduranceStateParameter = nameHash("EnduranceState");

}  // namespace

void DashButton::validate() {
  Button::validate();
  LinkRequired(*this, _animator, "_animator");
}

void DashButton::onPointerDown(const PointerEvent& event) {
  Button::onPointerDown(event);
  StopHoldCheck();
  _isHeld = true;
  _holdCheck = startRoutine(CheckHold());
}

void DashButton::onPointerUp(const PointerEvent& event) {
  Button::onPointerUp(event);
  _isHeld = false;
  // With a threshold of 200 ms, a release after 150 ms sends StartDash and one after 300 ms
  // StopSprint. If a running dash still holds the sprint back at 300 ms, the release sends
  // StartDash.
  OnDashButtonEventSent(StopHoldCheck() ? DashButtonEvent::StartDash : DashButtonEvent::StopSprint);
}

bool DashButton::StopHoldCheck() {
  // Has to be read before the routine is stopped and the member cleared.
  const bool wasPending = _holdCheck && !_holdCheck->ended();
  stopRoutine(std::exchange(_holdCheck, nullptr));
  return wasPending;
}

Steps DashButton::CheckHold() {
  co_yield seconds(ActionModeGameConstants::GetMillisecondsThresholdForSprint() *
                   Constants::Time::kSecondsInMilliseconds);
  while (_movementStateData && _movementStateData->GetDashState() == DashState::InUse) co_yield frame;
  OnDashButtonEventSent(DashButtonEvent::StartSprint);
}

void DashButton::UpdateMovementStateData(const MovementStateData& movementStateData) {
  // Points to the owner's data, because CheckHold() reads the current dash state from it in each
  // frame of its wait.
  _movementStateData = &movementStateData;
  _animator->setInt(kDashStateParameter, static_cast<int>(movementStateData.GetDashState()));
  _animator->setInt(kMovementStateParameter, static_cast<int>(movementStateData.GetMovementState()));
  _animator->setInt(kEnduranceStateParameter, static_cast<int>(movementStateData.GetEnduranceState()));
}

}  // namespace Tessarin
