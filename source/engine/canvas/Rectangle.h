#pragma once
#include "engine/canvas/Alignment.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {

enum class Stretch : std::uint8_t { None, Width, Height, Both };

struct RectangleFields {
  Vec2 size_;  // Added to the size between the anchors.
  // The anchors are fractions of the parent's rectangle, the pivot a fraction of its own.
  Vec2 anchorMin_{0.5f, 0.5f};
  Vec2 anchorMax_{0.5f, 0.5f};
  Vec2 pivot_{0.5f, 0.5f};
  // Short forms for files. `align` sets the anchors and the pivot; the other one then spreads the anchors.
  std::optional<Alignment> align_;
  Stretch stretch_ = Stretch::None;
  // The point of the parent's space from which the anchored position counts. Nobody authors it, so the
  // "position" in a file is the anchored one; it is a field because copies need it.
  Vec2 origin_;
};

// The area that an object takes up: a rectangle in the object's own space, with the pivot at the object's
// position. It is attached to two anchors in its parent's rectangle and follows them, inside the call that
// moves them. On a screen's canvas, world space is the screen, in pixels.
//
// The anchored position and the Transform's local one describe the same place, and either may be set. When an
// object gets a new parent with Keep::Local, its anchored position stays.
class Rectangle : public Component, RectangleFields {
 public:
  // An object without a rectangle gets one that fills its parent.
  static Rectangle& of(SceneObject& object);

  Rect rect() const;
  Vec2 size() const;
  void setSize(Vec2 size);  // Keeps the anchors. A different size marks the transform as changed.
  Vec2 sizeDelta() const { return size_; }
  void setSizeDelta(Vec2 delta);

  Vec2 anchorMin() const { return anchorMin_; }
  Vec2 anchorMax() const { return anchorMax_; }
  Vec2 pivot() const { return pivot_; }
  void setAnchors(Vec2 min, Vec2 max);  // The anchored position and the size delta stay.

  Vec2 anchoredPosition() const;
  void setAnchoredPosition(Vec2 position);

  // In the parent's space, with the object's scale but not its rotation.
  Rect rectInParent() const;
  void moveBy(Vec2 distance);

  std::array<Vec3, 4> worldCorners() const;  // Clockwise from the bottom left.
  Rect screenRect() const;                   // The upright rectangle around the corners, on the screen.
  Vec2 toLocal(Vec2 screenPoint) const;
  Vec2 toScreen(Vec2 localPoint) const;
  bool contains(Vec2 screenPoint) const;

 protected:
  void validate() override;
  void onCreated() override;
  void onParentChanged(Keep keep) override;

 private:
  Rect parentRect() const;  // Just a point when the parent has no rectangle.
  Vec2 anchorSpan() const;
  Vec2 presentOrigin() const;
  void followAnchors();  // Repositions this rectangle and all below it.
};

}  // namespace engine
