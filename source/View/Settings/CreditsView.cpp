/*
 * Scrolls the credits by itself, from below the visible area until they have left it at the top.
 * Opening pads the list by the height of that area and lets the base fill it before the routine
 * starts; closing stops the routine. The ramp scales the speed from 0 to 1.
 */
#include "View/Settings/CreditsView.h"

#include "engine/canvas/LinearLayout.h"
#include "engine/canvas/ScrollView.h"
#include "engine/input/Input.h"

template struct reflect::Class<Tessarin::CreditsView, Tessarin::GameCreditsView, Tessarin::CreditsViewFields>;

namespace Tessarin {

void CreditsView::OnStartOpening() {
  Padding padding = _verticalLayoutGroup->padding();
  padding.top = padding.bottom = toInt(std::ceil(_creditsViewRect->size().y));
  _verticalLayoutGroup->setPadding(padding);
  GameCreditsView::OnStartOpening();
  _scrollCR = startRoutine(ScrollByItself());
}

void CreditsView::OnStartClosing() {
  GameCreditsView::OnStartClosing();
  stopRoutine(_scrollCR);
}

Steps CreditsView::ScrollByItself() {
  // The wait for the next frame is the loop's step, so each continue waits, too.
  for (float ramp = 0;; co_yield frame) {
    if (!Input::touches().empty()) {
      ramp = 0;
      continue;
    }
    // After a push towards the end it goes on at full speed.
    const float velocity = _scroll->velocity().y;
    if (velocity > _scrollSpeed) ramp = 1;
    if (!(std::abs(velocity) <= _scrollSpeed)) continue;
    const float delta = Loop::delta();
    Vec2 position = _scroll->normalizedPosition();
    if (position.y > 0) {
      position.y -= _scrollSpeed * clamp01(ramp) * delta / _scroll->content()->size().y;
      _scroll->setNormalizedPosition(position);
    }
    // At the default 0.25 per second, full speed takes 4 seconds.
    if (ramp < 1) ramp += _accelerationSpeed * delta;
  }
}

}  // namespace Tessarin
