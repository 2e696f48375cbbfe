#pragma once
#include "engine/canvas/Button.h"

namespace engine {
class Animator;
}

namespace Tessarin {

class MovementStateData;

struct DashButtonFields {
  Ref<Animator> _animator;  // It is given the integers "DashState", "MovementState" and "EnduranceState".
};

// A tap dashes when the finger is lifted; holding the button sprints, from the content's threshold on, or when a dash
// that is under way has ended.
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
  bool StopHoldCheck();  // True when one was pending.
  Steps CheckHold();

  std::shared_ptr<Routine> _holdCheck;
  Ref<const MovementStateData> _movementStateData;
  bool _isHeld = false;
};

}  // namespace Tessarin
