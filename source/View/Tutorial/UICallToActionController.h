#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace Tessarin {

class CallToActionAnimation;

// Draws the player's attention to objects of the interface by playing their CallToActionAnimations. Each
// session has one controller.
class UICallToActionController : public Service {
 public:
  // The owner's name allows RemoveCallToActionsOf() to remove only the animations of that owner.
  void Highlight(SceneObject& uiElement, bool isEnabled, const Text& animationId, float delayBeforeAnimating,
                 const std::string& owner = {});

  // Plays the object's animations with that id instead of those that are playing. The delay is in seconds of
  // game time.
  void SetCallToAction(SceneObject& uiElement, const Text& animationId, float delayBeforeAnimating,
                       const std::string& owner = {});
  void RemoveCallToAction(const SceneObject& uiElement);
  void RemoveCallToActions();
  void RemoveCallToActionsOf(const std::string& owner);
  static void StopAnimation(const SceneObject& uiElement);

  // Returns whether such an object is visible, even if its delay is not over yet.
  bool IsAnyCallToActionShowing() const;

 private:
  Task<> PlayAfter(float seconds, Ref<SceneObject> uiElement, Ref<CallToActionAnimation> animation,
                   int request);

  struct Highlighted {
    Ref<SceneObject> Object;
    std::string Owner;
  };

  // By the number of each object's latest request, so that an outdated delay doesn't start an animation.
  std::map<int, Highlighted> _uiElements;
  int _lastRequest = 0;
};

}  // namespace Tessarin
