#pragma once
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "framework/UI/View.h"

namespace Tessarin {

struct ViewTransitionFields {
  // Both are optional. The group fades, and the part slides in from the offset.
  Ref<CanvasGroup> _group;
  Ref<Rectangle> _slidingPart;
  Vec2 _closedOffset;
  float _seconds = 0.15f;  // Of real time. It should not be longer than the view's own animations.
};

// Lets the view on its object appear while that is opening, and vanish while it is closing. In every other state the
// view is whole, so an animation that is skipped or interrupted leaves nothing behind.
class ViewTransition final : public Component, ViewTransitionFields {
 protected:
  void onCreated() override;
  void onLateUpdate() override;

 private:
  void HandleStateChanged(Aldoran::UI::View& view, Aldoran::UI::ViewStateChangedInfo change);
  void Show(float presence);

  Ref<Aldoran::UI::View> _view;
  Vec2 _openPosition;
  float _presence = 1;  // 0 is gone, 1 is whole.
};

}  // namespace Tessarin
