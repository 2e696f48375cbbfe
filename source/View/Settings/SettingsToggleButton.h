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
  Ref<Sprite> _onSprite, _offSprite;  // Of the handle.
  float _transitionTime = 0.2f;       // Seconds of real time.
  Vec2 _onPos, _offPos;               // Where the handle stands, as anchored positions.
  Ref<Button> StateButton;            // The button that the player presses.
};

// A switch whose handle slides from one side to the other. Whoever uses it listens to its button and changes the state,
// which is 1 for on and 0 for off.
class SettingsToggleButton final : public Component, SettingsToggleButtonFields {
 public:
  const Ref<Button>& GetStateButton() const { return StateButton; }

  void Setup(int startStateIndex);
  void ShowState(int newStateIndex);  // Any other number counts as the nearer of the two.
  int ShowNextState();                // Answers the new state.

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
