/*
 * Extends the progress bar with an animator that receives the fill ratio and the endurance state.
 * Both are kept in members, so that onEnabled() can send them again when the bar appears, with a
 * flag that tells whether it is already full.
 */
#include "View/Mission/EnduranceBar.h"

#include "Utilities/Scene/ComponentLinks.h"
#include "engine/animation/Animator.h"

template struct reflect::Class<Tessarin::EnduranceBar, Tessarin::ProgressBarWidget,
                               Tessarin::EnduranceBarFields>;

namespace Tessarin {
namespace {

// Leaves room for rounding: a ratio of 0.9995 counts as full, 0.99 doesn't.
constexpr float kSkipToEndOfFillThreshold = 0.999f;

}  // namespace

void EnduranceBar::validate() { LinkRequired(*this, _animator, "_animator"); }

void EnduranceBar::onEnabled() { TellAnimator(_enduranceRatio > kSkipToEndOfFillThreshold); }

void EnduranceBar::UpdateEndurance(float newEndurance, float maxEndurance) {
  UpdateProgressBarFill(newEndurance, maxEndurance, 0);
  // GetFillRatio() isn't given the maximum, so the update that passes it on has to come first.
  _enduranceRatio = GetFillRatio(newEndurance);
  TellAnimator(false);
}

void EnduranceBar::UpdateEnduranceState(EnduranceState enduranceState) {
  _enduranceState = enduranceState;
  TellAnimator(false);
}

void EnduranceBar::TellAnimator(bool skipsToEndOfFill) {
  _animator->setBool(nameHash("SkipToEndOfFill"), skipsToEndOfFill);
  _animator->setFloat(nameHash("EnduranceRatio"), _enduranceRatio);
  _animator->setInt(nameHash("EnduranceState"), static_cast<int>(_enduranceState));
}

}  // namespace Tessarin
