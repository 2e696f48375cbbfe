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
  Ref<LinearLayout> _verticalLayoutGroup;  // Of the list.
  Ref<Rectangle> _creditsViewRect;         // What is visible of it.
  float _scrollSpeed = 100;                // Canvas units per second.
  float _accelerationSpeed = 0.25f;        // Of the full speed, gained in each second.
};

// Who has made the game. The text rolls up by itself, from below the screen until it has left it, except while the player
// moves it.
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
