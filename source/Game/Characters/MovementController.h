#pragma once

namespace Tessarin {

class ActionModeInputProcessor;
class MovementBehaviour;
struct InputInfo;

struct MovementControllerFields {
  Ref<MovementBehaviour> _movementBehaviour;  // When left out, that of the same object.
  bool _isMonitoringLeftSideInputs = true;
};

// Steers the hero by one of the two sticks. A stick near its centre counts as released, and a small turn of a
// thumb keeps the direction. While the component is disabled no input reaches the hero.
class MovementController : public Component, MovementControllerFields {
 public:
  void InitializeInputProcessor(Ref<ActionModeInputProcessor> inputProcessor);
  const Ref<ActionModeInputProcessor>& GetInputProcessor() const { return _inputProcessor; }
  // It is heard from the next UpdateInputs.
  void SetInputProcessor(Ref<ActionModeInputProcessor> inputProcessor);

  bool IsMonitoringLeftSideInputs() const { return _isMonitoringLeftSideInputs; }
  void SetIsMonitoringLeftSideInputs(bool isLeftSide);
  void UpdateInputs();  // Subscribes anew to the side that it monitors.

  // The last position of this touch that changed the direction, in pixels.
  const std::optional<Vec2>& GetLastValidMove() const { return _lastValidMove; }

 protected:
  void validate() override;
  void onEnabled() override { UpdateInputs(); }
  void onDisabled() override { Unbind(); }

 private:
  void Unbind();
  void HandleMoveStarted(const InputInfo&) { _lastValidMove.reset(); }
  void HandleMoveUpdated(const InputInfo& inputInfo);
  void HandleMoveEnded(const InputInfo&);

  Ref<ActionModeInputProcessor> _inputProcessor;
  std::optional<Vec2> _lastValidMove;
};

}  // namespace Tessarin
