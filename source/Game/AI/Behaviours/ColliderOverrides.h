#pragma once
#include "Game/Combat/Attacks/IProjectileWeightProvider.h"

namespace Tessarin {

struct BaseColliderOverrideFields {
  ProjectileWeight _projectileWeight = ProjectileWeight::Light;
};

// An additional trigger that a character activates for a special move. It is on a child object with its own
// body, which can't be targeted. Objects that projectiles can break treat it as one of the character's
// projectiles.
class BaseColliderOverride : public Component, public IProjectileWeightProvider, BaseColliderOverrideFields {
 public:
  SceneObject* GetProjectileOwner() const override { return _projectileOwner.get(); }
  void SetProjectileOwner(Ref<SceneObject> owner) { _projectileOwner = std::move(owner); }
  ProjectileWeight GetProjectileWeight() const override { return _projectileWeight; }
  SceneObject& GetGameObject() const override { return object(); }

  virtual void UpdateGameObjectLayer();  // Sets the layer for projectiles of the character's side.

 protected:
  void onStart() override;

 private:
  Ref<SceneObject> _projectileOwner;
};

// Breaks pillars and props of any owner.
class BreakableColliderOverride : public BaseColliderOverride {
 public:
  void UpdateGameObjectLayer() override;
};

// Reports what a charging character runs into. It deactivates its object at the start, until a task activates
// it.
class ChargeColliderOverride : public BaseColliderOverride {
 public:
  Event<Collider&> OnColliderEntered, OnColliderExited;

 protected:
  void onStart() override;
  void onContactEnter(Collider& other) override { OnColliderEntered(other); }
  void onContactExit(Collider& other) override { OnColliderExited(other); }
};

// Reports when a character has reached or left a hideout. It is on the layer of the character, not on that of
// its projectiles.
class HideoutColliderOverride : public ChargeColliderOverride {
 public:
  void UpdateGameObjectLayer() override;
};

}  // namespace Tessarin
