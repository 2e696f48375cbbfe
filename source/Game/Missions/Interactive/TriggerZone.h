#pragma once
#include "engine/physics/Collider.h"

namespace Tessarin {

struct TriggerZoneFields {
  Ref<Collider> _collider;
};

// Reports every collider that enters a volume, stays in it or leaves it. It filters nothing: that is up to each
// listener. A collider that is switched off inside the volume leaves it without an exit.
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
