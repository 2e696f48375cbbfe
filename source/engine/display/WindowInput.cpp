/*
 * Translates SDL events into calls to Input. Keys, pad buttons and triggers all end in setKey,
 * which reports the key and may also put a finger on the screen at the point that
 * `touchPointOfKey` gives for it. A key press can therefore have up to three effects: the key
 * itself, a touch, and an edit of the text being typed. The only state kept here is the last
 * position of the sticks.
 */
#include "engine/display/WindowInput.h"

#include <SDL2/SDL.h>
#include <unicode/unistr.h>

#include "engine/device/Device.h"
#include "engine/frame/Static.h"
#include "engine/input/EditKey.h"
#include "engine/input/Input.h"
#include "engine/maths/Scalar.h"

namespace engine {
namespace {

// Keys by their place on the keyboard, so that W, A, S and D lie together in every layout.
constexpr std::pair<int, Key> keysByScancode[] = {
    {SDL_SCANCODE_ESCAPE, Key::Escape},
    {SDL_SCANCODE_W, Key::W},
    {SDL_SCANCODE_A, Key::A},
    {SDL_SCANCODE_S, Key::S},
    {SDL_SCANCODE_D, Key::D},
    {SDL_SCANCODE_Q, Key::Q},
    {SDL_SCANCODE_E, Key::E},
    {SDL_SCANCODE_R, Key::R},
    {SDL_SCANCODE_F, Key::F},
    {SDL_SCANCODE_1, Key::Digit1},
    {SDL_SCANCODE_2, Key::Digit2},
    {SDL_SCANCODE_3, Key::Digit3},
    {SDL_SCANCODE_SPACE, Key::Space},
    {SDL_SCANCODE_RETURN, Key::Enter},
    {SDL_SCANCODE_TAB, Key::Tab},
    {SDL_SCANCODE_LSHIFT, Key::LeftShift},
    {SDL_SCANCODE_RSHIFT, Key::LeftShift},
    {SDL_SCANCODE_UP, Key::Up},
    {SDL_SCANCODE_DOWN, Key::Down},
    {SDL_SCANCODE_LEFT, Key::Left},
    {SDL_SCANCODE_RIGHT, Key::Right},
};

// The back button shares its key with Escape, so the game can't tell them apart.
constexpr std::pair<int, Key> keysByPadButton[] = {
    {SDL_CONTROLLER_BUTTON_BACK, Key::Escape},
    {SDL_CONTROLLER_BUTTON_START, Key::PadStart},
    {SDL_CONTROLLER_BUTTON_A, Key::PadSouth},
    {SDL_CONTROLLER_BUTTON_B, Key::PadEast},
    {SDL_CONTROLLER_BUTTON_X, Key::PadWest},
    {SDL_CONTROLLER_BUTTON_Y, Key::PadNorth},
    {SDL_CONTROLLER_BUTTON_DPAD_UP, Key::PadUp},
    {SDL_CONTROLLER_BUTTON_DPAD_DOWN, Key::PadDown},
    {SDL_CONTROLLER_BUTTON_DPAD_LEFT, Key::PadLeft},
    {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, Key::PadRight},
    {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, Key::PadLeftShoulder},
    {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, Key::PadRightShoulder}};

// The other axis has to be remembered, because direction and length need both.
Static<std::array<Vec2, 2>> rawSticks;  // A pad reports the two axes of a stick one by one.

void setTouch(Key key, bool down) {
  // Each key has a finger of its own, numbered downwards from just below the mouse's, so several
  // keys and the mouse can touch at once.
  const int finger = Input::mouseFinger - 1 - static_cast<int>(key);
  // Lifted without asking for the point, which may be gone by now. Otherwise the finger would stay
  // down.
  if (!down) return Input::touchUp(finger);
  const auto point = *touchPointOfKey ? (*touchPointOfKey)(key) : std::nullopt;
  if (point) Input::touchDown(finger, *point);
}

void setKey(Key key, bool down) {
  down ? Input::keyDown(key) : Input::keyUp(key);
  setTouch(key, down);
}

void setKey(std::span<const std::pair<int, Key>> table, int code, bool down) {
  // A code that isn't in the table does nothing.
  for (const auto [each, key] : table)
    if (each == code) setKey(key, down);
}

Vec2 screenPointOf(int x, int y) {
  // SDL counts rows from the top, Input from the bottom: with a height of 720, row 0 becomes 719.
  return {static_cast<float>(x), static_cast<float>(Device::facts().screenHeight - 1 - y)};
}

void takeMouseButton(const SDL_MouseButtonEvent& event) {
  if (event.button != SDL_BUTTON_LEFT) return;
  const Vec2 point = screenPointOf(event.x, event.y);
  // The mouse is moved first, so that it is already at the point when the touch begins.
  Input::moveMouse(point);
  event.state == SDL_PRESSED ? Input::touchDown(Input::mouseFinger, point)
                             : Input::touchUp(Input::mouseFinger);
}

void takeMouseMotion(const SDL_MouseMotionEvent& event) {
  Input::moveMouse(screenPointOf(event.x, event.y));
  Input::touchMove(Input::mouseFinger, screenPointOf(event.x, event.y));
}

// Returns the EditKey that a key stands for, or 0. SDL reports typed characters by itself.
char32_t editMadeBy(const SDL_Keysym& key) {
  const bool control = (key.mod & KMOD_CTRL) != 0, shift = (key.mod & KMOD_SHIFT) != 0;
  // This goes by the key's meaning in the current layout and not by its place, so Ctrl-C is where
  // the keyboard shows a C.
  switch (key.sym) {
    case SDLK_BACKSPACE: return Input::backspace;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Input::enter;
    case SDLK_LEFT: return typedAs(control ? EditKey::WordLeft : EditKey::Left, shift);
    case SDLK_RIGHT: return typedAs(control ? EditKey::WordRight : EditKey::Right, shift);
    case SDLK_HOME: return typedAs(EditKey::Home, shift);
    case SDLK_END: return typedAs(EditKey::End, shift);
    case SDLK_DELETE: return typedAs(EditKey::Delete);
    default: break;
  }
  // Without Ctrl a letter is no edit. It arrives as a text event instead.
  if (!control) return 0;
  switch (key.sym) {
    case SDLK_a: return typedAs(EditKey::SelectAll);
    case SDLK_c: return typedAs(EditKey::Copy);
    case SDLK_x: return typedAs(EditKey::Cut);
    case SDLK_v: return typedAs(EditKey::Paste);
    default: return 0;
  }
}

void takeKey(const SDL_KeyboardEvent& event) {
  const bool down = event.state == SDL_PRESSED;
  // A held key repeats itself only to edit a text. Otherwise it would touch whatever opens meanwhile.
  if (event.repeat == 0) setKey(keysByScancode, event.keysym.scancode, down);
  // Repeats count here, so holding backspace goes on deleting. Releasing a key types nothing.
  if (const char32_t edit = down ? editMadeBy(event.keysym) : 0) Input::type({&edit, 1});
}

void takeText(const char* bytes) {
  const icu::UnicodeString text = icu::UnicodeString::fromUTF8(bytes);
  // ICU stores UTF-16, in which an emoji often takes two units. Stepping by whole code points
  // passes it on as one character.
  for (int i = 0; i < text.length(); i = text.moveIndex32(i, 1))
    Input::type(std::u32string(1, static_cast<char32_t>(text.char32At(i))));
}

// A stick at rest is never exactly in the middle, and one at its edge never exactly at 1.
void moveStickAxis(Stick stick, float Vec2::* axis, float value) {
  // The limits apply to the length of the whole stick and not to each axis, so the direction is
  // kept. A length of 0.125 becomes 0, 0.525 becomes 0.5 and 0.925 becomes 1.
  constexpr float rest = 0.125f, rim = 0.925f;
  Vec2& raw = rawSticks->at(static_cast<std::size_t>(stick));
  raw.*axis = value;
  Input::moveStick(stick, raw.normalized() * inverseLerp(rest, rim, raw.length()));
}

void takePadAxis(const SDL_ControllerAxisEvent& event) {
  const float value = static_cast<float>(event.value) / SDL_JOYSTICK_AXIS_MAX;
  switch (event.axis) {
    case SDL_CONTROLLER_AXIS_LEFTX: return moveStickAxis(Stick::Left, &Vec2::x, value);
    // SDL's vertical axes grow downwards, hence the minus here and for the right stick.
    case SDL_CONTROLLER_AXIS_LEFTY: return moveStickAxis(Stick::Left, &Vec2::y, -value);
    case SDL_CONTROLLER_AXIS_RIGHTX: return moveStickAxis(Stick::Right, &Vec2::x, value);
    case SDL_CONTROLLER_AXIS_RIGHTY: return moveStickAxis(Stick::Right, &Vec2::y, -value);
    // SDL reports a trigger as an axis, so it counts as a key that is down beyond half its way.
    // Each motion reports the state again, even if it hasn't changed.
    case SDL_CONTROLLER_AXIS_TRIGGERLEFT: return setKey(Key::PadLeftTrigger, value > 0.5f);
    case SDL_CONTROLLER_AXIS_TRIGGERRIGHT: return setKey(Key::PadRightTrigger, value > 0.5f);
    default: return;
  }
}

}  // namespace

// Lifts the key's finger and asks for its touch point anew, while the key itself stays down. If
// there is no point any more, the finger stays up.
void touchAgain(Key key) {
  setTouch(key, false);
  setTouch(key, true);
}

// To be asked before passToInput, which already types the paste: the device's clipboard must hold
// the text by then.
bool pastes(const SDL_Event& event) {
  return event.type == SDL_KEYDOWN && editMadeBy(event.key.keysym) == typedAs(EditKey::Paste);
}

void passToInput(const SDL_Event& event) {
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: return takeMouseButton(event.button);
    case SDL_MOUSEMOTION: return takeMouseMotion(event.motion);
    case SDL_MOUSEWHEEL: return Input::turnWheel({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_KEYDOWN:
    case SDL_KEYUP: return takeKey(event.key);
    case SDL_TEXTINPUT: return takeText(event.text.text);
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      return setKey(keysByPadButton, event.cbutton.button, event.cbutton.state == SDL_PRESSED);
    case SDL_CONTROLLERAXISMOTION: return takePadAxis(event.caxis);
    // SDL sends buttons and axes only for pads that have been opened. It also announces those that
    // were plugged in before the start.
    case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); return;
    default: return;
  }
}

}  // namespace engine
