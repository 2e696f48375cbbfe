#include "engine/input/Input.h"

#include "support/LoopTest.h"

namespace engine {
namespace {

using InputTest = LoopTest;

TEST_F(InputTest, AKeyGoesDownInOneFrameHoweverLongItIsHeld) {
  Input::keyDown(Key::W);
  Input::keyDown(Key::Escape);
  Input::keyUp(Key::Escape);
  EXPECT_FALSE(Input::isHeld(Key::W));
  frames();
  EXPECT_TRUE(Input::wentDown(Key::Escape));
  EXPECT_FALSE(Input::isHeld(Key::Escape));
  Input::keyDown(Key::W);  // keyboards repeat
  frames();
  EXPECT_FALSE(Input::wentDown(Key::Escape));
  EXPECT_FALSE(Input::wentDown(Key::W));
  EXPECT_TRUE(Input::isHeld(Key::W));
}

TEST_F(InputTest, ASecondFingerNeedsMultiTouch) {
  Input::touchDown(4, {1, 1});
  Input::touchDown(7, {2, 2});
  Input::touchMove(7, {3, 3});
  Input::touchUp(7);
  frames();
  EXPECT_EQ(Input::touchChanges().size(), 1);

  Input::multiTouch = true;
  Input::touchDown(7, {2, 2});
  Input::touchMove(7, {3, 3});
  Input::touchUp(4);
  frames();
  ASSERT_EQ(Input::touches().size(), 1);
  EXPECT_EQ(Input::touches()[0].position, (Vec2{3, 3}));
  EXPECT_EQ(Input::touchChanges().back().touch.position, (Vec2{1, 1}));
}

TEST_F(InputTest, NothingOutlastsTheShutDown) {
  Input::multiTouch = true;
  Input::touchDown(0, {});
  frames();
  Input::keyDown(Key::Escape);
  Loop::shutDown();
  frames();
  EXPECT_TRUE(Input::touches().empty());
  EXPECT_FALSE(Input::isHeld(Key::Escape));
  EXPECT_FALSE(Input::multiTouch);
}

}  // namespace
}  // namespace engine
