/*
 * Hands made-up SDL events to passToInput, turns the loop and reads what Input then tells the
 * game. Events only count once a frame has taken them in, so the tests call frames() between
 * passing and checking. Together they cover the mouse, keys as places and as typed text, editing
 * shortcuts, keys that stand for a touch, and gamepad axes.
 */
#include "engine/display/WindowInput.h"

#include <SDL2/SDL_events.h>
#include <SDL2/SDL_gamecontroller.h>

#include "engine/input/EditKey.h"
#include "engine/input/Input.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

// Builds the two kinds of event that the tests need most; the others are written out where they
// are used.
class WindowInputTest : public LoopTest {
 protected:
  // A key has a place on the keyboard and a meaning in the present layout, and the two may differ.
  static void pressKey(SDL_Scancode place, SDL_Keycode meaning) {
    passToInput({.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {place, meaning}}});
  }
  static void moveAxis(std::uint8_t axis, std::int16_t value) {
    passToInput({.caxis = {.type = SDL_CONTROLLERAXISMOTION, .axis = axis, .value = value}});
  }
};

TEST_F(WindowInputTest, TheLeftButtonIsAFingerCountedFromTheBottom) {
  // Each press has its button's number as its x, so the position tells which press became the
  // touch: x 1 is the left button, and the right one must leave no trace.
  for (const std::uint8_t button : {SDL_BUTTON_RIGHT, SDL_BUTTON_LEFT})
    passToInput(
        {.button = {
             .type = SDL_MOUSEBUTTONDOWN, .button = button, .state = SDL_PRESSED, .x = button, .y = 0}});
  // SDL counts y from the top and Input from the bottom. On a screen 1080 high, y 0 becomes 1079
  // and y 79 becomes 1000.
  passToInput({.motion = {.type = SDL_MOUSEMOTION, .x = 40, .y = 79}});
  passToInput({.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = -2}});
  frames();
  ASSERT_EQ(Input::touchChanges().size(), 2);
  EXPECT_EQ(Input::touchChanges()[0].touch.position, (Vec2{SDL_BUTTON_LEFT, 1079}));
  EXPECT_EQ(Input::touches()[0].finger, Input::mouseFinger);
  EXPECT_EQ(Input::wheel(), (Vec2{0, -2}));
  // The wheel is a movement within one frame and falls back to zero, while the mouse position
  // stays.
  frames();
  EXPECT_EQ(Input::mousePosition(), (Vec2{40, 1000}));
  EXPECT_EQ(Input::wheel(), Vec2{});
}

TEST_F(WindowInputTest, KeysCountByTheirPlaceAndTypeByTheirMeaning) {
  // On a French keyboard the key at the place of W means z. It is held as Key::W, but the letter
  // itself comes only from the text event. Backspace has no text event, so its key press has to
  // add the \b.
  pressKey(SDL_SCANCODE_W, SDLK_z);
  passToInput({.text = {.type = SDL_TEXTINPUT, .text = "z🦖"}});
  pressKey(SDL_SCANCODE_BACKSPACE, SDLK_BACKSPACE);
  pressKey(SDL_SCANCODE_W, SDLK_z);  // A held key repeats.
  frames();
  EXPECT_TRUE(Input::isHeld(Key::W));
  EXPECT_EQ(Input::keyChanges().size(), 1);
  EXPECT_TRUE(Input::typed() == U"z🦖\b");
}

TEST_F(WindowInputTest, EitherShiftKeyIsShift) {
  for (const SDL_Scancode shift : {SDL_SCANCODE_LSHIFT, SDL_SCANCODE_RSHIFT}) {
    pressKey(shift, SDLK_LSHIFT);
    frames();
    EXPECT_TRUE(Input::isHeld(Key::LeftShift)) << shift;
    // Without this release the left key would still be held in the second round, and the right one
    // would pass untested. The event has no meaning set, so the place alone must do.
    passToInput({.key = {.type = SDL_KEYUP, .keysym = {shift}}});
    frames();
  }
}

TEST_F(WindowInputTest, TheUsualKeysMoveTheCaretSelectCutCopyAndPaste) {
  const std::tuple<SDL_Keycode, int, char32_t> cases[] = {
      {SDLK_LEFT, 0, typedAs(EditKey::Left)},
      {SDLK_RIGHT, KMOD_LSHIFT, typedAs(EditKey::Right, true)},
      {SDLK_LEFT, KMOD_RCTRL | KMOD_RSHIFT, typedAs(EditKey::WordLeft, true)},
      {SDLK_END, 0, typedAs(EditKey::End)},
      {SDLK_DELETE, 0, typedAs(EditKey::Delete)},
      {SDLK_a, KMOD_LCTRL, typedAs(EditKey::SelectAll)},
      {SDLK_x, KMOD_LCTRL, typedAs(EditKey::Cut)},
      {SDLK_c, KMOD_LCTRL, typedAs(EditKey::Copy)},
      {SDLK_v, KMOD_LCTRL, typedAs(EditKey::Paste)}};
  // All shortcuts go into the same frame, so what was typed must also keep their order.
  std::u32string expected;
  for (const auto& [key, modifiers, edit] : cases) {
    passToInput({.key = {.type = SDL_KEYDOWN,
                         .state = SDL_PRESSED,
                         .keysym = {.sym = key, .mod = static_cast<std::uint16_t>(modifiers)}}});
    expected += edit;
  }
  // Either Ctrl key makes V a paste; without one it is a plain letter.
  EXPECT_TRUE(pastes({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_v, .mod = KMOD_RCTRL}}}));
  EXPECT_FALSE(pastes({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_v}}}));
  pressKey(SDL_SCANCODE_V, SDLK_v);  // The letter comes as a text.
  frames();
  EXPECT_TRUE(Input::typed() == expected);
}

TEST_F(WindowInputTest, AHeldKeyMayAlsoTouchTheScreen) {
  Input::multiTouch = true;
  *touchPointOfKey = [](Key key) { return key == Key::Space ? std::optional(Vec2{7, 8}) : std::nullopt; };
  // W has no touch point and Space has one, so both are held but only Space makes a touch. Its
  // finger must differ from the mouse's, or the two would be taken for one.
  pressKey(SDL_SCANCODE_W, SDLK_w);
  pressKey(SDL_SCANCODE_SPACE, SDLK_SPACE);
  frames();
  ASSERT_EQ(Input::touches().size(), 1);
  EXPECT_EQ(Input::touches()[0].position, (Vec2{7, 8}));
  EXPECT_NE(Input::touches()[0].finger, Input::mouseFinger);
  passToInput({.key = {.type = SDL_KEYUP, .keysym = {SDL_SCANCODE_SPACE, SDLK_SPACE}}});
  frames();
  EXPECT_TRUE(Input::touches().empty());
  EXPECT_TRUE(Input::isHeld(Key::W));
}

TEST_F(WindowInputTest, AKeyThatRepeatsItselfTouchesNothingThatOpensMeanwhile) {
  std::optional<Vec2> button;
  *touchPointOfKey = [&](Key) { return button; };
  // At the first press there is nothing to touch yet. The point appears before the repeat, which
  // must not press it: a player who holds Space would otherwise set off a button that has just
  // opened.
  pressKey(SDL_SCANCODE_SPACE, SDLK_SPACE);
  button = Vec2{7, 8};
  passToInput({.key = {.type = SDL_KEYDOWN,
                       .state = SDL_PRESSED,
                       .repeat = 1,
                       .keysym = {SDL_SCANCODE_SPACE, SDLK_SPACE}}});
  frames();
  EXPECT_TRUE(Input::touches().empty());
  EXPECT_TRUE(Input::isHeld(Key::Space));
}

TEST_F(WindowInputTest, AStickHasADeadZoneAndATriggerIsAKey) {
  // 3000 of 32767 is about 0.09 and counts as no movement. The right stick is pushed fully right
  // and up, which SDL reports as a negative y; its length is cut to 1, about 0.71 each way.
  moveAxis(SDL_CONTROLLER_AXIS_LEFTX, 3000);
  moveAxis(SDL_CONTROLLER_AXIS_RIGHTX, 32767);
  moveAxis(SDL_CONTROLLER_AXIS_RIGHTY, -32767);
  moveAxis(SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 30000);
  frames(2);
  EXPECT_EQ(Input::stick(Stick::Left), Vec2{});
  EXPECT_EQ(Input::stick(Stick::Right), (Vec2{1, 1}.normalized()));
  EXPECT_TRUE(Input::isHeld(Key::PadRightTrigger));
}

}  // namespace
}  // namespace engine
