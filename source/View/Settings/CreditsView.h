#pragma once
#include "View/Settings/GameCreditsView.h"

namespace engine {
class LinearLayout;
class Rectangle;
class ScrollView;
}  // namespace engine

namespace Tessarin {

struct CreditsViewFields {
  Ref<ScrollView> _scroll;
  Ref<LinearLayout> _verticalLayoutGroup;  // The layout of the list.
  Ref<Rectangle> _creditsViewRect;         // The visible area of the list.
  float _scrollSpeed = 100;                // Canvas units per second.
  float _accelerationSpeed = 0.25f;        // The share of the full speed that is gained in each second.
};

// The credits of the game. The text scrolls by itself, from below the screen until it has left it at the top.
// While the player drags it, it doesn't.
class CreditsView final : public GameCreditsView, CreditsViewFields {
 protected:
  const char* GetTextKey() const override { return "Credits_desc"; }
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  Steps ScrollByItself();

  std::shared_ptr<Routine> _scrollCR;
};

}  // namespace Tessarin
