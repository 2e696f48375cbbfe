#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace Tessarin {

class CallToActionAnimation;

// Draws the player's eye to objects of the interface, by the CallToActionAnimations that they have. There is one for
// each session.
class UICallToActionController : public Service {
 public:
  // Who points at something names himself, so that he can take back only his own; see RemoveCallToActionsOf().
  void Highlight(SceneObject& uiElement, bool isEnabled, const Text& animationId, float delayBeforeAnimating,
                 const std::string& owner = {});

  // Plays the object's animations of that id in place of all that it plays. The delay is in seconds of game time.
  void SetCallToAction(SceneObject& uiElement, const Text& animationId, float delayBeforeAnimating,
                       const std::string& owner = {});
  void RemoveCallToAction(const SceneObject& uiElement);
  void RemoveCallToActions();
  void RemoveCallToActionsOf(const std::string& owner);
  static void StopAnimation(const SceneObject& uiElement);

  // Whether the player can see an object that has one, also before its delay is over.
  bool IsAnyCallToActionShowing() const;

 private:
  Task<> PlayAfter(float seconds, Ref<SceneObject> uiElement, Ref<CallToActionAnimation> animation,
                   int request);

  struct Highlighted {
    Ref<SceneObject> Object;
    std::string Owner;
  };

  // By the number of the latest request for each, so that a delay that is over late can't play for another one.
  std::map<int, Highlighted> _uiElements;
  int _lastRequest = 0;
};

}  // namespace Tessarin
