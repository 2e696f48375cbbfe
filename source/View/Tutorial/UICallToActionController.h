#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace Tessarin {

class CallToActionAnimation;

// Draws the player's eye to objects of the interface, by the CallToActionAnimations that they have. There is one for
// each session.
class UICallToActionController : public Service {
 public:
  void Highlight(SceneObject& uiElement, bool isEnabled, const Text& animationId, float delayBeforeAnimating);

  // Plays the object's animations of that id in place of all that it plays. The delay is in seconds of game time.
  void SetCallToAction(SceneObject& uiElement, const Text& animationId, float delayBeforeAnimating);
  void RemoveCallToAction(const SceneObject& uiElement);
  void RemoveCallToActions();
  static void StopAnimation(const SceneObject& uiElement);

  // Whether the player can see an object that has one, also before its delay is over.
  bool IsAnyCallToActionShowing() const;

 private:
  Task<> PlayAfter(float seconds, Ref<SceneObject> uiElement, Ref<CallToActionAnimation> animation,
                   int request);

  // By the number of the latest request for each, so that a delay that is over late can't play for another one.
  std::map<int, Ref<SceneObject>> _uiElements;
  int _lastRequest = 0;
};

}  // namespace Tessarin
