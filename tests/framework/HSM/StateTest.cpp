#include "framework/HSM/State.h"

#include <gtest/gtest.h>

#include "framework/HSM/StateWithOwner.h"

namespace Aldoran::HSM {
namespace {

struct Mixer : Tracked {
  StateValue<int> music{1};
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
  mixer.voices = nullptr;
  machine->Update(0);
  EXPECT_EQ(mixer.music, 3);
  machine->Stop();
  EXPECT_EQ(mixer.music, 1);
}

}  // namespace
}  // namespace Aldoran::HSM
