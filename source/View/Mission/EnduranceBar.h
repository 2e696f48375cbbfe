#pragma once
#include "Data/Missions/MovementStateData.h"
#include "Utilities/Widgets/ProgressBarWidget.h"

namespace engine {
class Animator;
}

namespace Tessarin {

struct EnduranceBarFields {
  // That of the same object, when it is left out. It is given the integer "EnduranceState", the float
  // "EnduranceRatio", and the boolean "SkipToEndOfFill" for a bar that is full when it appears.
  Ref<Animator> _animator;
};

// How long the hero can still sprint and dash. The mission moves it to the hero's feet.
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
