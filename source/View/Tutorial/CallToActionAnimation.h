#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

struct CallToActionAnimationFields {
  Text _animationId;
  Ref<SceneObject> _animationObjectTemplate;
  Ref<Transform> _animationParentTransform;  // If null, the object itself.
};

// An animation that draws the player's attention to its object, such as a tapping hand. An object can have
// several.
class CallToActionAnimation : public Component, CallToActionAnimationFields {
 public:
  const Text& GetId() const { return _animationId; }
  void PlayAnimation();  // Restarts the animation if it is already playing.
  void StopAnimation();

 private:
  Ref<SceneObject> _gameObject;  // The object that is animated.
};

// A hand that points at its object from below. If the object is near the bottom of the screen, the hand
// points from above, where there is room for it.
class PointingHand : public Component {
 protected:
  void onStart() override;
};

}  // namespace Tessarin
