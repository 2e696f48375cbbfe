/*
 * Plays attention animations on interface objects, at once or after a delay, and keeps an entry
 * for each request under a rising number. Removing an entry also cancels its delay, since
 * PlayAfter() looks for its number in each frame. The animation components create and destroy the
 * objects that become visible.
 */
#include "View/Tutorial/UICallToActionController.h"

#include "View/Tutorial/CallToActionAnimation.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Rectangle.h"
#include "engine/frame/Loop.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::CallToActionAnimation, engine::Component,
                               Tessarin::CallToActionAnimationFields>;
template struct reflect::Class<Tessarin::PointingHand, engine::Component>;

namespace Tessarin {

void UICallToActionController::Highlight(SceneObject& uiElement, bool isEnabled, const Text& animationId,
                                         float delayBeforeAnimating, const std::string& owner) {
  if (isEnabled)
    SetCallToAction(uiElement, animationId, delayBeforeAnimating, owner);
  else
    RemoveCallToAction(uiElement);
}

void UICallToActionController::SetCallToAction(SceneObject& uiElement, const Text& animationId,
                                               float delayBeforeAnimating, const std::string& owner) {
  // Drops the object's earlier entries, so that their delays end without playing. If no animation
  // has the requested id, the object is left with no entry at all.
  RemoveCallToAction(uiElement);
  for (CallToActionAnimation* animation : uiElement.findAll<CallToActionAnimation>()) {
    if (animation->GetId() != animationId) continue;
    _uiElements[++_lastRequest] = {&uiElement, owner};
    if (delayBeforeAnimating > 0)
      forget(PlayAfter(delayBeforeAnimating, &uiElement, animation, _lastRequest));
    else
      animation->PlayAnimation();
  }
}

Task<> UICallToActionController::PlayAfter(float seconds, Ref<SceneObject> uiElement,
                                           Ref<CallToActionAnimation> animation, int request) {
  // At game time 10 a delay of 1.5 ends at 11.5, and the animation starts in the first frame that
  // isn't earlier. The Refs are tested again after waiting, as their objects may be gone by then.
  const double end = Loop::exactGameTime() + seconds;
  while (uiElement && Loop::exactGameTime() < end && _uiElements.contains(request)) co_await nextFrame();
  if (!_uiElements.contains(request) || !animation) co_return;
  StopAnimation(*uiElement);
  animation->PlayAnimation();
}

void UICallToActionController::RemoveCallToAction(const SceneObject& uiElement) {
  StopAnimation(uiElement);
  // Entries whose object no longer exists are swept out as well.
  std::erase_if(_uiElements,
                [&](const auto& entry) { return !entry.second.Object || entry.second.Object == &uiElement; });
}

void UICallToActionController::RemoveCallToActions() {
  // The map is emptied before the loop, so waiting delays no longer find their numbers.
  for (const auto& [request, highlighted] : std::exchange(_uiElements, {}))
    if (highlighted.Object) StopAnimation(*highlighted.Object);
}

void UICallToActionController::RemoveCallToActionsOf(const std::string& owner) {
  std::erase_if(_uiElements, [&](const auto& entry) {
    // An empty name matches the requests that were made without an owner.
    if (entry.second.Owner != owner) return false;
    if (entry.second.Object) StopAnimation(*entry.second.Object);
    return true;
  });
}

// Leaves _uiElements alone, so a delay that is still running plays its animation afterwards. Use
// RemoveCallToAction() to cancel that too.
void UICallToActionController::StopAnimation(const SceneObject& uiElement) {
  for (CallToActionAnimation* animation : uiElement.findAll<CallToActionAnimation>())
    animation->StopAnimation();
}

bool UICallToActionController::IsAnyCallToActionShowing() const {
  return std::ranges::any_of(
      _uiElements, [](const auto& entry) { return entry.second.Object && entry.second.Object->active(); });
}

void CallToActionAnimation::PlayAnimation() {
  // Keeps it to one instance per component, however often it is played.
  StopAnimation();
  SceneObject& parent = _animationParentTransform ? _animationParentTransform->object() : object();
  _gameObject = &instantiate(*_animationObjectTemplate, &parent);
  _gameObject->setActive(true);
}

void CallToActionAnimation::StopAnimation() {
  if (_gameObject) _gameObject->destroy();
  // After this reset, stopping again does nothing.
  _gameObject = nullptr;
}

void PointingHand::onStart() {
  auto& rectangle = Rectangle::of(object());
  // On a screen 1000 pixels high, a hand at y 300 stays as it is, while one at y 200 is mirrored
  // and turned.
  if (rectangle.toScreen({}).y > 0.25f * Canvas::pixelSize().y) return;
  // An anchor at a height of 0.1 moves to 0.9, with x unchanged.
  const Vec2 mirrored{rectangle.anchorMin().x, 1 - rectangle.anchorMin().y};
  rectangle.setAnchors(mirrored, mirrored);
  transform().turn({0, 0, 180});
}

}  // namespace Tessarin
