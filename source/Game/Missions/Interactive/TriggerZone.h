#pragma once
#include "engine/physics/Collider.h"

namespace Tessarin {

struct TriggerZoneFields {
  Ref<Collider> _collider;
};

// Reports all colliders that enter, stay in or leave a volume. The listeners have to filter them. A collider
// that is deactivated inside the volume raises no event for leaving it.
class TriggerZone : public Component, TriggerZoneFields {
 public:
  Event<Collider&> OnEnter, OnStay, OnExit;
  Event<> OnDestroyed;

  const Ref<Collider>& GetCollider() const { return _collider; }

 protected:
  void validate() override;
  void onCreated() override;
  void onContactEnter(Collider& other) override { OnEnter(other); }
  void onContactStay(Collider& other) override { OnStay(other); }
  void onContactExit(Collider& other) override { OnExit(other); }
  void onDestroyed() override { OnDestroyed(); }
};

}  // namespace Tessarin
