/*
 * Checks the lookup from animator state ids to names, and that a state behaviour passes on enter,
 * update and exit to its listeners.
 */
#include "Utilities/Animation/CharacterAnimationUtils.h"

#include <gtest/gtest.h>

#include "Utilities/Animation/BaseAnimatorState.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin::CharacterAnimationUtils {
namespace {

TEST(CharacterAnimationUtilsTest, StatesHaveNamesAndParametersHaveNone) {
  const std::map<std::string, Id> states{
      {"Ability", State::Ability},   {"IdleBreak", State::IdleBreak},
      {"Interact", State::Interact}, {"KnockedOut", State::KnockedOut},
      {"KneeDown", State::KneeDown}, {"Move", State::Move},
      {"Revive", State::Revive},     {"Interrupted", State::Interrupted},
      {"Spawn", State::Spawn},       {"OptionalAction", State::OptionalAction},
      {"Damaged", State::Damaged}};
  for (const auto& [name, state] : states) EXPECT_EQ(State::TryGetName(state), name);
  // There is a state called Damaged as well as this trigger, so the two ids must differ for the
  // trigger to have no name.
  for (const Id other : {BoolParameter::IsAlive, TriggerParameter::Damaged, 0})
    EXPECT_FALSE(State::TryGetName(other)) << other;
}

TEST(BaseAnimatorStateTest, TellsWhatItsStateDoes) {
  BaseAnimatorState state;
  std::string heard;
  state.OnAnimatorStateEnter.add(&state, [&](const StateInfo&) { heard += "enter "; });
  state.OnAnimatorStateUpdate.add(&state,
                                  [&](const StateInfo& info) { heard += std::to_string(info.nameHash); });
  state.OnAnimatorStateExit.add(&state, [&](const StateInfo&) { heard += " exit"; });
  SceneObject animated("animated");
  // The calls go through the base class, so they reach the state by virtual dispatch.
  StateBehaviour& behaviour = state;
  behaviour.onEnter(animated, {}, 0);
  // The 5 comes out again in the middle of the text, which shows that the listener gets the info
  // of this call. The joined text also fixes the order of the three events.
  behaviour.onUpdate(animated, {.nameHash = 5}, 0);
  behaviour.onExit(animated, {}, 0);
  EXPECT_EQ(heard, "enter 5 exit");
}

}  // namespace
}  // namespace Tessarin::CharacterAnimationUtils
