#pragma once
#include "engine/canvas/Pointers.h"
#include "engine/canvas/Rectangle.h"

namespace engine {

struct ScrollViewFields {
  Ref<Rectangle> content_;  // Its parent becomes a Viewport.
  bool horizontal_ = false;
  bool vertical_ = true;
  bool centersShortContent_ = false;
};

// Lets the player move a content that is larger than its viewport, by dragging any Graphic on its object or
// below it, or with the wheel. When it is released in motion, the content glides on until it has slowed down or
// a touch stops it. Pulled beyond an edge, it follows less and less, and springs back. Content that is smaller
// than the viewport stays at the top left, or in the middle.
class ScrollView : public Component, public DragListener, public WheelListener, ScrollViewFields {
 public:
  const Ref<Rectangle>& content() const { return content_; }
  Rectangle& viewport() const;
  bool horizontal() const { return horizontal_; }
  bool vertical() const { return vertical_; }
  void setHorizontal(bool scrolls) { horizontal_ = scrolls; }
  void setVertical(bool scrolls) { vertical_ = scrolls; }

  // From 0 to 1. x = 0 shows the left end of the content, but y = 1 shows its top. Setting it ends a glide.
  Vec2 normalizedPosition() const;
  void setNormalizedPosition(Vec2 position);

  // The same as distances from the top left, in the viewport's units. Both positions stay within the range
  // even while the content is pulled beyond an edge.
  Vec2 scrolled() const;
  Vec2 range() const;
  void scrollTo(Vec2 distance);

  // The speed of the content in the viewport's units per second of real time; y is positive while it moves
  // up.
  Vec2 velocity() const { return velocity_; }
  void setVelocity(Vec2 velocity) { velocity_ = velocity; }

  // Passes the normalised position. Raised before a frame is drawn when the content was moved or either size
  // has changed.
  Event<Vec2> onValueChanged;
  // Called for all scroll views once in each frame. Returns true when there was a change.
  static bool notifyOfChanges();

 protected:
  void validate() override;
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onLateUpdate() override;

 private:
  struct Standing {
    Vec2 scrolled, range;
    bool operator==(const Standing&) const = default;
  };

  void onBeginDrag(const PointerEvent&) override { dragged_ = Vec2{}; }
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent&) override { dragged_.reset(); }
  void onWheel(Vec2 notches) override;
  Vec2 restOfShortContent() const;
  void glide(float seconds);
  Vec2 place() const;  // Like scrolled(), but including the distance beyond an edge.
  void moveTo(Vec2 place);

  Vec2 velocity_;
  Vec2 beyond_;                  // How far the content stands beyond an edge, in the direction of scrolled().
  std::optional<Vec2> dragged_;  // While a finger drags: how far it has moved the content in this frame.
  std::optional<Standing> notified_;
};

}  // namespace engine
