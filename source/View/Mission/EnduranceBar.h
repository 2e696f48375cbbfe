#pragma once
#include "Data/Missions/MovementStateData.h"
#include "Utilities/Widgets/ProgressBarWidget.h"

namespace engine {
class Animator;
}

namespace Tessarin {

struct EnduranceBarFields {
  // If null, the animator on the same object is used. It receives the integer "EnduranceState", the float
  // "EnduranceRatio", and the boolean "SkipToEndOfFill" for a bar that is full when it appears.
  Ref<Animator> _animator;
};

// Shows how much endurance the hero has left for sprinting and dashing. The mission keeps the bar at the
// hero's feet.
class EnduranceBar final : public ProgressBarWidget, EnduranceBarFields {
 public:
  void UpdateEndurance(float newEndurance, float maxEndurance);
  void UpdateEnduranceState(EnduranceState enduranceState);

 protected:
  void validate() override;
  void onEnabled() override;

 private:
  void TellAnimator(bool skipsToEndOfFill);

  float _enduranceRatio = 0;
  EnduranceState _enduranceState{};
};

}  // namespace Tessarin
