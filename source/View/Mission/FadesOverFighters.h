#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Rectangle;
}  // namespace engine

namespace Tessarin {

struct FadesOverFightersFields {
  // If null, those on the same object are used.
  Ref<Rectangle> _area;
  Ref<CanvasGroup> _canvasGroup;
  float _alpha = 0.35f;     // While somebody stands behind it.
  float _seconds = 0.2f;    // For the way there and back.
  float _leastSeconds = 1;  // It stays transparent so long, or it would flicker when fighters pass.
};

// A display of the fight that turns transparent while somebody fights behind it.
class FadesOverFighters final : public Component, FadesOverFightersFields {
 protected:
  void validate() override;
  void onLateUpdate() override;

 private:
  bool IsSomebodyBehind() const;

  bool _isTransparent = false;
  float _nextLook = 0;  // All fighters are searched then, which would cost too much in each frame.
};

}  // namespace Tessarin
