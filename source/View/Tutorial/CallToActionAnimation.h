#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

struct CallToActionAnimationFields {
  Text _animationId;
  Ref<SceneObject> _animationObjectTemplate;
  Ref<Transform> _animationParentTransform;  // By default the object itself.
};

// A way in which its object can draw the player's eye, such as a hand that taps it. An object may have several.
class CallToActionAnimation : public Component, CallToActionAnimationFields {
 public:
  const Text& GetId() const { return _animationId; }
  void PlayAnimation();  // Anew, if it plays already.
  void StopAnimation();

 private:
  Ref<SceneObject> _gameObject;  // The object whose animation plays.
};

// A hand that points up at its object's place. What stands low on the screen it points at from above, or the edge would
// cut it off.
class PointingHand : public Component {
 protected:
  void onStart() override;
};

}  // namespace Tessarin
