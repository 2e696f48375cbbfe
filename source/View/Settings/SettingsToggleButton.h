#pragma once
#include "engine/assets/Sprite.h"
#include "engine/maths/Vec2.h"

namespace engine {
class Button;
class Picture;
}  // namespace engine

namespace Tessarin {

struct SettingsToggleButtonFields {
  Ref<Picture> _toggleHandle;
  Ref<Sprite> _onSprite, _offSprite;  // Sprites of the handle.
  float _transitionTime = 0.2f;       // Seconds of real time.
  Vec2 _onPos, _offPos;               // Positions of the handle, as anchored positions.
  Ref<Button> StateButton;            // The button that the player presses.
};

// A switch whose handle slides from one side to the other. Its owner listens to the button and changes the
// state: 1 is on and 0 is off.
class SettingsToggleButton final : public Component, SettingsToggleButtonFields {
 public:
  const Ref<Button>& GetStateButton() const { return StateButton; }

  void Setup(int startStateIndex);
  void ShowState(int newStateIndex);  // Other numbers are clamped.
  int ShowNextState();                // Returns the new state.

 protected:
  void onDisabled() override;

 private:
  Vec2 GetHandlePosition() const;
  void ShowHandle();
  Steps Slide(Vec2 from);

  int _currentStateIndex = 0;
  std::shared_ptr<Routine> _slide;
};

}  // namespace Tessarin
