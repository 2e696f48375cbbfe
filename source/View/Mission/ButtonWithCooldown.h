#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class ParticleEffect;
class Picture;
}  // namespace engine

namespace Tessarin {

struct ButtonWithCooldownFields {
  Ref<Button> _button;  // If null, the button on the same object is used.
  Ref<Picture> _timer;  // Fills up during a cooldown, and is hidden otherwise.
  Text _cooldownSfx;
  List<Ref<ParticleEffect>> _cooldownVfx;  // Any may be null.
};

// A button that can't be used again for a while after each use. Its owner measures the time.
class ButtonWithCooldown final : public Component, ButtonWithCooldownFields {
 public:
  Event<> OnClick;

  void StartCooldown(float cooldownDuration);  // Takes the duration in seconds.
  void DoUpdate(float cooldownRemaining);
  void FinishCooldown();  // Plays the sound and the effects.
  void Activate();        // Ends the cooldown without sound and effects.
  void HideCooldownAndDisable();
  void SetInteractable(bool isInteractable);

 protected:
  void validate() override;
  void onCreated() override;

 private:
  float _cooldownDuration = 0;
};

}  // namespace Tessarin
