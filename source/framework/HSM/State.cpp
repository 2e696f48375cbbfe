/*
 * Finds and undoes the changes that a state has made to state values.
 */
#include "framework/HSM/State.h"

namespace Aldoran::HSM {

bool State::IsStateValueInResetterList(const Tracked& stateValue) const {
  return std::ranges::any_of(mStateValueResetters,
                             [&](const auto& resetter) { return resetter.stateValue == &stateValue; });
}

void State::ResetAllStateValues() {
  // The list is emptied first, so a repeated call resets nothing twice. Values that no longer
  // exist are skipped.
  for (const auto& [stateValue, reset] : std::exchange(mStateValueResetters, {}))
    if (stateValue) reset();
}

}  // namespace Aldoran::HSM
