#pragma once

namespace Tessarin {

class ActionModeInputProcessor;
class MovementBehaviour;
struct InputInfo;

struct MovementControllerFields {
  Ref<MovementBehaviour> _movementBehaviour;  // If null, the one on the same object.
  bool _isMonitoringLeftSideInputs = true;
};

// Moves the hero according to one of the two sticks. A stick near its centre counts as released, and small
// changes of its direction are ignored. While the component is disabled, the hero gets no input.
class MovementController : public Component, MovementControllerFields {
 public:
  void InitializeInputProcessor(Ref<ActionModeInputProcessor> inputProcessor);
  const Ref<ActionModeInputProcessor>& GetInputProcessor() const { return _inputProcessor; }
  // Takes effect with the next UpdateInputs().
  void SetInputProcessor(Ref<ActionModeInputProcessor> inputProcessor);

  bool IsMonitoringLeftSideInputs() const { return _isMonitoringLeftSideInputs; }
  void SetIsMonitoringLeftSideInputs(bool isLeftSide);
  // Subscribes to the stick on the side that it uses. If the player holds it already, the hero moves at once.
  void UpdateInputs();

  // The last position of this touch that has changed the direction, in pixels.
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
