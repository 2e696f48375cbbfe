/*
 * Shows a cooldown whose time the owner counts. The owner calls StartCooldown() after a use,
 * DoUpdate() with the time left, and at the end FinishCooldown() or Activate(), which make the
 * button usable again. A click is only passed on through OnClick and starts no cooldown by itself.
 */
#include "View/Mission/ButtonWithCooldown.h"

#include "Core/Sound/AudioController.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "engine/rendering/ParticleEffect.h"

template struct reflect::Class<Tessarin::ButtonWithCooldown, engine::Component,
                               Tessarin::ButtonWithCooldownFields>;

namespace Tessarin {

void ButtonWithCooldown::validate() { LinkRequired(*this, _button, "_button"); }

void ButtonWithCooldown::onCreated() {
  _button->onClicked.add(this, [this] { OnClick(); });
}

void ButtonWithCooldown::StartCooldown(float cooldownDuration) {
  _cooldownDuration = cooldownDuration;
  _button->setInteractable(false);
  _timer->setFillAmount(1);
  _timer->object().setActive(true);
}

// Turns the time left into the part that has passed: 4 of 10 seconds left give 0.6. A duration of
// 0 counts as full, which avoids a division by zero.
void ButtonWithCooldown::DoUpdate(float cooldownRemaining) {
  _timer->setFillAmount(_cooldownDuration > 0 ? 1 - cooldownRemaining / _cooldownDuration : 1);
}

void ButtonWithCooldown::FinishCooldown() {
  Activate();
  AudioController::PostEvent(_cooldownSfx, &object());
  for (const Ref<ParticleEffect>& effect : _cooldownVfx)
    if (effect) effect->play();
}

void ButtonWithCooldown::Activate() {
  _timer->object().setActive(false);
  _button->setInteractable(true);
}

void ButtonWithCooldown::HideCooldownAndDisable() {
  _timer->object().setActive(false);
  _button->setInteractable(false);
}

void ButtonWithCooldown::SetInteractable(bool isInteractable) { _button->setInteractable(isInteractable); }

}  // namespace Tessarin
