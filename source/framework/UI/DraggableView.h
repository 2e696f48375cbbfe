#pragma once
#include <limits>

#include "engine/canvas/Pointers.h"

namespace engine {
class Canvas;
}

namespace Aldoran::UI {

struct DraggableViewFields {
  bool Resizeable = false;  // Whether the player can resize it by its bottom right corner.
  Vec2 MinSize{1, 1};
  // It never becomes larger than the screen.
  Vec2 MaxSize{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()};
};

// Lets one finger at a time drag a panel, and keeps the panel inside the screen's safe area.
class DraggableView : public Component, public DragListener, public DraggableViewFields {
 public:
  Event<> OnResize;  // Raised after each step of resizing.

  void ClampView();  // Does nothing without a canvas.

  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent& event) override;

 protected:
  void onStart() override;
  void onUpdate() override;
  void onDisabled() override { _dragPointerId.reset(); }

 private:
  static constexpr float kResizeableCornerRadius = 20;  // Canvas units.

  float GetScaleFactor() const;
  void Resize(Vec2 movement);

  Ref<Canvas> _canvas;
  Vec2 _screenSize;                   // The size for which the view was last kept on the screen.
  std::optional<int> _dragPointerId;  // Absent while nobody drags.
  bool _isResizing = false;
};

}  // namespace Aldoran::UI
