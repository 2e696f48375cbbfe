#include "Game/Characters/Hero.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace Tessarin {

struct TriggerHeroAttachmentFields {
  Ref<Transform> _targetChildren;
  bool _resetLocalTransform = true;
};

// Attaches an object to the hero when he first enters the trigger collider on the same object.
class TriggerHeroAttachment : public Component, TriggerHeroAttachmentFields {
 protected:
  void onContactEnter(Collider& other) override {
    if (!_targetChildren || _wasTriggered || !other.body() || !other.body()->object().find<Hero>()) return;
    _wasTriggered = true;
    _targetChildren->object().setParent(&other.object(), Keep::World);
    if (!_resetLocalTransform) return;
    _targetChildren->setLocalPosition({});
    _targetChildren->setLocalRotation({});
  }

 private:
  bool _wasTriggered = false;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TriggerHeroAttachment, engine::Component,
                               Tessarin::TriggerHeroAttachmentFields>;
