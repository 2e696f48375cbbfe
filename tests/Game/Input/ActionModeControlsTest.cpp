/*
 * Checks that a press and release of one gamepad button reaches the callbacks of the controls. Two
 * receivers are registered in turn on the same controls, which are then enabled; one frame
 * processes the simulated input, and the counters show who was called.
 */
#include "Game/Input/ActionModeControls.h"

#include "support/LoopTest.h"

namespace Tessarin {
namespace {

// Ignores the phase in the event, so each phase of an action adds one. Everything but interacting
// goes into `others`, which reveals a button that is bound to a second action.
struct InteractCounter : Tracked, IActionModeMapActions {
  int interactions = 0, others = 0;

  void OnInteractPress(const ActionEvent&) override { ++interactions; }
  void OnFirstTouchMove(const ActionEvent&) override { ++others; }
  void OnFirstTouchPress(const ActionEvent&) override { ++others; }
  void OnSecondTouchMove(const ActionEvent&) override { ++others; }
  void OnSecondTouchPress(const ActionEvent&) override { ++others; }
  void OnHeroMove(const ActionEvent&) override { ++others; }
  void OnShootMove(const ActionEvent&) override { ++others; }
  void OnShootPress(const ActionEvent&) override { ++others; }
  void OnShootTrigger(const ActionEvent&) override { ++others; }
  void OnMouseMove(const ActionEvent&) override { ++others; }
  void OnMousePress(const ActionEvent&) override { ++others; }
  void OnAbility1Press(const ActionEvent&) override { ++others; }
  void OnAbility2Press(const ActionEvent&) override { ++others; }
  void OnAbility3Press(const ActionEvent&) override { ++others; }
};

using ActionModeControlsTest = LoopTest;

TEST_F(ActionModeControlsTest, OnlyTheLatestReceiverHearsAllThreePhasesOfAnAction) {
  ActionModeControls controls;
  InteractCounter first, second;
  controls.SetCallbacks(&first);
  // Replaces the first receiver instead of joining it.
  controls.SetCallbacks(&second);
  controls.Enable();
  // Down and up are both queued before the single frame, which still has to report all the phases.
  Input::keyDown(Key::PadSouth);
  Input::keyUp(Key::PadSouth);
  frames();
  EXPECT_EQ(first.interactions, 0);
  EXPECT_EQ(second.interactions, 3);
  EXPECT_EQ(second.others, 0);
}

}  // namespace
}  // namespace Tessarin
