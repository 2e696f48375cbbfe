/*
 * Turns the events of one stick into movement inputs for the hero. UpdateInputs() binds three
 * handlers to the chosen side: a start forgets the last direction, an update filters and scales
 * the deflection, and an end sets the input to zero. Binding begins with Unbind(), so that no
 * handler is registered twice.
 */
#include "Game/Characters/MovementController.h"

#include "Data/Configurations/CombatConfigurations.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Input/ActionModeInputProcessor.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"

template struct reflect::Class<Tessarin::MovementController, engine::Component,
                               Tessarin::MovementControllerFields>;

namespace Tessarin {

void MovementController::validate() { LinkRequired(*this, _movementBehaviour, "_movementBehaviour"); }

void MovementController::InitializeInputProcessor(Ref<ActionModeInputProcessor> inputProcessor) {
  SetInputProcessor(std::move(inputProcessor));
  UpdateInputs();
}

void MovementController::SetInputProcessor(Ref<ActionModeInputProcessor> inputProcessor) {
  // Has to run while the old processor is still stored; afterwards the handlers could no longer be
  // removed from it.
  Unbind();
  _inputProcessor = std::move(inputProcessor);
}

void MovementController::SetIsMonitoringLeftSideInputs(bool isLeftSide) {
  // The handlers are bound anew just when the side really changes.
  if (std::exchange(_isMonitoringLeftSideInputs, isLeftSide) != isLeftSide) UpdateInputs();
}

void MovementController::UpdateInputs() {
  Unbind();
  // A disabled controller stays unbound here; onEnabled() calls this again.
  if (!_inputProcessor || !activeAndEnabled()) return;
  ActionModeInputProcessor& input = *_inputProcessor;
  const bool isLeft = _isMonitoringLeftSideInputs;
  (isLeft ? input.OnLeftSideMoveStarted : input.OnRightSideMoveStarted)
      .add(this, &MovementController::HandleMoveStarted);
  (isLeft ? input.OnLeftSideMoveUpdated : input.OnRightSideMoveUpdated)
      .add(this, &MovementController::HandleMoveUpdated);
  (isLeft ? input.OnLeftSideMoveEnded : input.OnRightSideMoveEnded)
      .add(this, &MovementController::HandleMoveEnded);

  // Whoever has held the stick since before, for example while the mission was loading, moves the hero at once.
  const InputInfo& held = isLeft ? input.LeftSideInputInfo : input.RightSideInputInfo;
  if (held.InputType == InputType::None) return;
  // The start comes first because it clears the direction of an earlier touch, against which the
  // update would otherwise be compared.
  HandleMoveStarted(held);
  HandleMoveUpdated(held);
}

void MovementController::Unbind() {
  if (!_inputProcessor) return;
  ActionModeInputProcessor& input = *_inputProcessor;
  // Both sides are cleared, because the flag for the side may already have its new value when this
  // runs.
  for (auto* event :
       {&input.OnLeftSideMoveStarted, &input.OnLeftSideMoveUpdated, &input.OnLeftSideMoveEnded,
        &input.OnRightSideMoveStarted, &input.OnRightSideMoveUpdated, &input.OnRightSideMoveEnded})
    event->remove(this);
}

void MovementController::HandleMoveUpdated(const InputInfo& inputInfo) {
  const JoystickConfiguration& joystick = _inputProcessor->GetJoystickConfiguration();
  // A normalized input is itself the deflection, with a radius of 1. Other inputs are positions in
  // pixels and are measured from where the touch started.
  const float radius = inputInfo.IsNormalized ? 1 : joystick.MaxRadiusInPixels;
  const Vec2 stick =
      inputInfo.IsNormalized ? inputInfo.MovePosition : inputInfo.MovePosition - inputInfo.StartPosition;
  // With a first zone of 10 percent and a radius of 200 pixels, a thumb 15 pixels from its start
  // stops the hero, as the limit is 20.
  if (stick.length() < joystick.FirstZonePercentageOfMaxRadius * MathUtils::kPercentageToRatio * radius)
    return _movementBehaviour->SetMovementInputs({});

  if (!inputInfo.IsNormalized) {
    // A thumb that comes back out of the centre must move the hero again, even in the direction that it had.
    const bool keepsDirection =
        _lastValidMove && _movementBehaviour->IsUsingMovementInputs() &&
        angleBetween(stick, *_lastValidMove - inputInfo.StartPosition) < joystick.InputsDeadzoneInDegrees;
    // The comparison is with the last accepted position, so slow turns add up: with a dead zone of
    // 5 degrees, a turn of 3 is ignored, but 6 is accepted. A change of the deflection's length
    // alone is ignored too.
    if (keepsDirection) return;
    _lastValidMove = inputInfo.MovePosition;
  }
  // A deflection of 100 pixels with a radius of 200 gives an input of length 0.5.
  _movementBehaviour->SetMovementInputs(stick / radius);
}

void MovementController::HandleMoveEnded(const InputInfo&) {
  _lastValidMove.reset();
  _movementBehaviour->SetMovementInputs({});
}

}  // namespace Tessarin
