/*
 * Drives the previewer frame by frame, first by angle and then by a held key, and reads its speed
 * after each stretch. State, angle and key persist between the steps, so their order matters.
 */
#include "TechnicalArt/MovementPreviewer.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "support/LoopTest.h"

namespace Tessarin {

class MovementPreviewerTest : public LoopTest {
 protected:
  MovementPreviewerTest() {
    auto model = std::make_unique<SceneObject>("Model");
    Animator& animator = model->add<Animator>();
    previewer = &model->add<MovementPreviewer>();
    previewer->_animator = &animator;
    Scenes::active().add(std::move(model));
  }
  Ref<MovementPreviewer> previewer;
};

TEST_F(MovementPreviewerTest, RunsUpToItsLimitAndStopsWithoutTurningBack) {
  using State = MovementPreviewer::State;
  previewer->_state = State::Run;
  previewer->_degAngle = 90;
  frames(1, 0.1);
  EXPECT_NEAR(previewer->GetMoveSpeed().y, 1.5f, 1e-4f);
  // The first frame brought 1.5, so twenty more would go far past 3.5 without the limit.
  frames(20, 0.1);
  EXPECT_NEAR(previewer->GetMoveSpeed().y, 3.5f, 1e-4f);
  EXPECT_NEAR(previewer->GetNormalizedSpeed().y, 1, 1e-4f);
  EXPECT_GT(previewer->transform().position().z, 3);

  previewer->_isMovementGivenByKeyboard = true;
  // S pulls against the run, which must end at zero and not go below it.
  Input::keyDown(Key::S);
  for (int i = 0; i < 20; ++i) {
    frames(1, 0.1);
    EXPECT_GE(previewer->GetMoveSpeed().y, 0);
  }
  EXPECT_EQ(previewer->GetMoveSpeed(), Vec2{});

  // S is still held. Unlike running, walking does go backwards, at half the normalized speed.
  previewer->_state = State::Walk;
  frames(20, 0.1);
  EXPECT_NEAR(previewer->GetNormalizedSpeed().y, -0.5f, 1e-4f);
  previewer->_state = State::Idle;
  frames(1, 0.1);
  EXPECT_EQ(previewer->GetNormalizedSpeed(), Vec2{});
}

}  // namespace Tessarin
