/*
 * Checks at intervals whether a living fighter overlaps the area of the display on the screen, and
 * moves the opacity of the canvas group towards the matching value in each late update. The search
 * only sets a flag, so the fade runs on smoothly between two searches.
 */
#include "View/Mission/FadesOverFighters.h"

#include "Game/Characters/CharacterBase.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "engine/maths/Scalar.h"
#include "engine/scene/Scenes.h"

template struct reflect::Class<Tessarin::FadesOverFighters, engine::Component,
                               Tessarin::FadesOverFightersFields>;

namespace Tessarin {
namespace {

// The figure and its health bar reach from the feet to the anchor over the head, and a quarter as far to each side.
bool IsBehind(const CharacterBase& fighter, const Rect& display, const Camera& camera) {
  const Vec3 feet = camera.worldToScreen(fighter.transform().position());
  const Vec3 top = camera.worldToScreen(fighter.GetOverheadAnchor()->position());
  // Feet at y = 100 and the anchor at y = 300 give a reach of 50, so a fighter at x = 400 covers
  // 350 to 450. The test of feet.z rules out fighters whose feet aren't in front of the camera.
  const float reach = (top.y - feet.y) / 4;
  return feet.z > 0 && feet.x + reach > display.x && feet.x - reach < display.max().x && top.y > display.y &&
         feet.y < display.max().y;
}

}  // namespace

void FadesOverFighters::validate() {
  LinkIfPresent(*this, _area);
  LinkRequired(*this, _canvasGroup, "_canvasGroup");
}

void FadesOverFighters::onLateUpdate() {
  if (Loop::gameTime() >= _nextLook) {
    _isTransparent = IsSomebodyBehind();
    // An opaque display looks again after 0.1 seconds and so reacts soon, while a transparent one
    // waits for _leastSeconds.
    _nextLook = Loop::gameTime() + (_isTransparent ? _leastSeconds : 0.1f);
  }
  // The speed is scaled to the distance: 0.65 in 0.2 seconds is 3.25 per second, so a full fade
  // takes _seconds whatever _alpha is.
  _canvasGroup->alpha =
      moveTowards(_canvasGroup->alpha, _isTransparent ? _alpha : 1, Loop::delta() * (1 - _alpha) / _seconds);
}

bool FadesOverFighters::IsSomebodyBehind() const {
  const Camera* camera = Camera::main();
  if (!camera || !_area) return false;
  const Rect display = _area->screenRect();
  return std::ranges::any_of(Scenes::findAll<CharacterBase>(), [&](const CharacterBase* each) {
    // The anchor has to be checked before IsBehind(), which dereferences it.
    return each->IsAlive() && each->GetOverheadAnchor() && IsBehind(*each, display, *camera);
  });
}

}  // namespace Tessarin
