#pragma once
#include "engine/canvas/Button.h"

namespace engine {
class Animator;
}

namespace Tessarin {

class MovementStateData;

struct DashButtonFields {
  Ref<Animator> _animator;  // Receives the integers "DashState", "MovementState" and "EnduranceState".
};

// A tap makes the hero dash when the finger is lifted. Holding the button makes him sprint, after the time
// that the content sets, or after a dash that is still running.
class DashButton final : public Button, DashButtonFields {
 public:
  enum class DashButtonEvent { StartDash, StartSprint, StopSprint };
  Event<DashButtonEvent> OnDashButtonEventSent;

  void UpdateMovementStateData(const MovementStateData& movementStateData);
  bool pressed() const override { return _isHeld; }

 protected:
  void validate() override;

 private:
  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  bool StopHoldCheck();  // Returns whether a check was pending.
  Steps CheckHold();

  std::shared_ptr<Routine> _holdCheck;
  Ref<const MovementStateData> _movementStateData;
  bool _isHeld = false;
};

}  // namespace Tessarin
