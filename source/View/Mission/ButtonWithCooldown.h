#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class ParticleEffect;
class Picture;
}  // namespace engine

namespace Tessarin {

struct ButtonWithCooldownFields {
  Ref<Button> _button;  // Defaults to the one on the same object.
  Ref<Picture> _timer;  // It fills up, and shows only during a cooldown.
  Text _cooldownSfx;
  List<Ref<ParticleEffect>> _cooldownVfx;  // Any may be null.
};

// A button that rests for a while after its use. Whoever uses it counts the time.
class ButtonWithCooldown final : public Component, ButtonWithCooldownFields {
 public:
  Event<> OnClick;

  void StartCooldown(float cooldownDuration);  // Seconds, as below.
  void DoUpdate(float cooldownRemaining);
  void FinishCooldown();  // Plays the sound and the effects.
  void Activate();        // Ends the cooldown without sound and effects.
  void HideCooldownAndDisable();
  void SetInteractable(bool isInteractable);

 protected:
  void validate() override;
  void onCreated() override;

 private:
  void ShowCooldown(bool isCoolingDown);

  float _cooldownDuration = 0;
};

}  // namespace Tessarin
