/*
 * Moves one value, the presence, towards 0 while the view closes and towards 1 otherwise, and
 * derives the alpha and the sliding position from it. State changes set its ends, and the late
 * update makes the steps between.
 */
#include "View/ViewTransition.h"

#include "engine/maths/Scalar.h"

template struct reflect::Class<Tessarin::ViewTransition, engine::Component, Tessarin::ViewTransitionFields>;

namespace Tessarin {

void ViewTransition::onCreated() {
  _view = object().find<Aldoran::UI::View>();
  if (!_view) throw NotFoundError("there is no view beside the transition");
  _view->OnStateChanged.add(this, &ViewTransition::HandleStateChanged);
  // Read before the first Show() moves the part, as all later positions are measured from here.
  if (_slidingPart) _openPosition = _slidingPart->anchoredPosition();
}

void ViewTransition::HandleStateChanged(Aldoran::UI::View&, Aldoran::UI::ViewStateChangedInfo change) {
  using Aldoran::UI::ViewState;
  // A view that is half gone comes back from there.
  if (change.NewState == ViewState::Opening && _presence == 1) Show(0);
  // Being back at 1 after closing also lets the next opening start from 0.
  if (change.NewState == ViewState::Opened || change.NewState == ViewState::Closed) Show(1);
}

void ViewTransition::onLateUpdate() {
  if (!_view) return;
  // With 0.15 seconds and a frame of 0.03, the step is 0.2, which takes five frames. A duration of
  // 0 goes all the way in one.
  const float step = _seconds > 0 ? Loop::unscaledDelta() / _seconds : 1;
  const float goal = _view->GetState() == Aldoran::UI::ViewState::Closing ? 0 : 1;
  if (_presence != goal) Show(moveTowards(_presence, goal, step));
}

void ViewTransition::Show(float presence) {
  constexpr float kFaintest = 0.01f;  // At an alpha of exactly 0 a view would not count as visible.
  _presence = presence;
  if (_group) _group->alpha = std::max(presence, kFaintest);
  // The square slows the part down near its goal: at a presence of 0.5, a quarter of the offset is
  // left.
  if (_slidingPart)
    _slidingPart->setAnchoredPosition(_openPosition + _closedOffset * (1 - presence) * (1 - presence));
}

}  // namespace Tessarin
