#pragma once
#include "engine/canvas/Pointers.h"
#include "engine/canvas/Rectangle.h"

namespace engine {

struct ScrollViewFields {
  Ref<Rectangle> content_;  // its parent becomes a Viewport
  bool horizontal_ = false;
  bool vertical_ = true;
};

// Lets the player drag a content that is larger than its viewport, by any Graphic on its object or below it. The
// content stops with the finger, and at its edges; one that is too small stays at the top left.
class ScrollView : public Component, public DragListener, ScrollViewFields {
 public:
  const Ref<Rectangle>& content() const { return content_; }

  // From 0 to 1. The left end of the content shows at x = 0, but its top at y = 1.
  Vec2 normalizedPosition() const;
  void setNormalizedPosition(Vec2 position);

 protected:
  void validate() override;
  void onCreated() override;
  void onLateUpdate() override;

 private:
  void onDrag(const PointerEvent& event) override;

  // Both count from the top left, in the viewport's units.
  Vec2 scrolled() const;
  Vec2 range() const;
  void scrollTo(Vec2 distance);
  Rectangle& viewport() const;
};

}  // namespace engine
