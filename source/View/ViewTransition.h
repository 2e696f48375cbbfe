#pragma once
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "framework/UI/View.h"

namespace Tessarin {

struct ViewTransitionFields {
  // Both may be null. The group fades, and the part slides in from the offset.
  Ref<CanvasGroup> _group;
  Ref<Rectangle> _slidingPart;
  Vec2 _closedOffset;
  float _seconds = 0.15f;  // Real time. Must not be longer than the view's own animations.
};

// Fades the view on its object in while it opens, and out while it closes. In all other states the view is
// fully visible, so that a skipped or interrupted animation leaves nothing behind.
class ViewTransition final : public Component, ViewTransitionFields {
 protected:
  void onCreated() override;
  void onLateUpdate() override;

 private:
  void HandleStateChanged(Aldoran::UI::View& view, Aldoran::UI::ViewStateChangedInfo change);
  void Show(float presence);

  Ref<Aldoran::UI::View> _view;
  Vec2 _openPosition;
  float _presence = 1;  // From 0, invisible, to 1, fully visible.
};

}  // namespace Tessarin
