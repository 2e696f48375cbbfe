/*
 * Switches a handle between two positions, one for each state. The state index changes at once and
 * the handle follows over several frames in a routine, so callers can use the new state while the
 * picture still moves. A slide that reaches its end goes through ShowHandle(), which brings sprite
 * and position in line with the index.
 */
#include "View/Settings/SettingsToggleButton.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"

template struct reflect::Class<Tessarin::SettingsToggleButton, engine::Component,
                               Tessarin::SettingsToggleButtonFields>;

namespace Tessarin {

void SettingsToggleButton::Setup(int startStateIndex) {
  // A slide still running would go on moving the handle after it has been placed here.
  stopRoutine(_slide);
  _currentStateIndex = startStateIndex;
  ShowHandle();
}

void SettingsToggleButton::ShowState(int newStateIndex) {
  newStateIndex = std::clamp(newStateIndex, 0, 1);
  if (newStateIndex == _currentStateIndex) return;
  // Read before the index changes, because the position is derived from the index and would
  // already be the target afterwards.
  const Vec2 from = GetHandlePosition();
  _currentStateIndex = newStateIndex;
  stopRoutine(_slide);
  _slide = startRoutine(Slide(from));
  if (!_slide) ShowHandle();  // It can't move while it is switched off.
}

int SettingsToggleButton::ShowNextState() {
  ShowState((_currentStateIndex + 1) % 2);
  return _currentStateIndex;
}

// Ends the handle's animation when the page is closed.
void SettingsToggleButton::onDisabled() {
  if (_toggleHandle) ShowHandle();
}

Vec2 SettingsToggleButton::GetHandlePosition() const { return _currentStateIndex ? _onPos : _offPos; }

void SettingsToggleButton::ShowHandle() {
  _toggleHandle->setSprite(_currentStateIndex ? _onSprite : _offSprite);
  _toggleHandle->rectangle().setAnchoredPosition(GetHandlePosition());
}

Steps SettingsToggleButton::Slide(Vec2 from) {
  float elapsed = 0;
  // With 0.2 seconds, the handle is a quarter of the way after 0.05. A time of 0 skips the loop
  // and places the handle at once. The sprite changes only after the loop, so the old one travels
  // along.
  while (elapsed < _transitionTime) {
    _toggleHandle->rectangle().setAnchoredPosition(
        lerp(from, GetHandlePosition(), elapsed / _transitionTime));
    co_yield frame;
    elapsed += Loop::unscaledDelta();
  }
  ShowHandle();
}

}  // namespace Tessarin
