/*
 * Checks two services that a machine offers its states. The first test lets nested states change
 * values of their owner and sees each change undone when the state that made it exits. The second
 * calls a chain of states by a method name, in both directions, until one of them answers false.
 */
#include "framework/HSM/State.h"

#include <gtest/gtest.h>

#include "framework/HSM/StateWithOwner.h"

namespace Aldoran::HSM {
namespace {

struct Mixer : Tracked {
  StateValue<int> music{1};
  // Held by pointer so that the test can destroy the value while a state still has a change on it.
  std::unique_ptr<StateValue<int>> voices = std::make_unique<StateValue<int>>(1);
};
class Duel : public StateWithOwner<Mixer> {
  void OnEnter() override { SetStateValue(GetOwner()->music, 4); }
  Transition GetTransition() override {  // as long as the mission has its voices
    return GetOwner()->voices ? Transition::None() : Transition::Sibling<State>();
  }
};
class Mission : public StateWithOwner<Mixer> {
  void OnEnter() override {
    SetStateValue(GetOwner()->music, 2);
    // Two changes by the same state count as one when it exits: music goes back to 1, not to 2.
    SetStateValue(GetOwner()->music, 3);
    SetStateValue(*GetOwner()->voices, 2);
  }
  Transition GetTransition() override { return Transition::InnerEntry<Duel>(); }
};

TEST(State, ChangesValuesOfItsOwnerUntilItExits) {
  Mixer mixer;
  const auto machine = std::make_shared<StateMachine>();
  machine->Init<Mission>(&mixer);
  machine->Update(0);
  EXPECT_EQ(mixer.music, 4);
  EXPECT_EQ(*mixer.voices, 2);
  // Makes Duel leave, which takes music from 4 back to the 3 of Mission. When Mission exits later,
  // its change to the lost value has nothing left to restore.
  mixer.voices = nullptr;
  machine->Update(0);
  EXPECT_EQ(mixer.music, 3);
  machine->Stop();
  EXPECT_EQ(mixer.music, 1);
}

std::string invoked;
template <char Name, class Inner>
class Link : public State {
  Transition GetTransition() override { return Transition::InnerEntry<Inner>(); }
  std::optional<bool> Invoke(std::string_view methodName, const Args& args) override {
    if (methodName != "GoOn") return State::Invoke(methodName, args);
    invoked += Name;
    // False ends the walk, so the state named by the argument is the last one to be called.
    return args.Get<char>(0) != Name;
  }
};

TEST(State, IsInvokedByNameUntilOneAnswersFalse) {
  const auto machine = std::make_shared<StateMachine>();
  machine->Init(StateType::Of<Link<'a', Link<'b', Link<'c', State>>>>());
  machine->Update(0);
  machine->InvokeOuterToInner("Other");
  // From outside, a and b are called; from inside, c and b. Together that makes "abcb", and the
  // unknown name before adds nothing.
  machine->InvokeOuterToInner("GoOn", Args('b'));
  machine->InvokeInnerToOuter("GoOn", Args('b'));
  EXPECT_EQ(std::exchange(invoked, {}), "abcb");
}

}  // namespace
}  // namespace Aldoran::HSM
