#pragma once
#include "Game/Combat/Attacks/IProjectileWeightProvider.h"

namespace Tessarin {

struct BaseColliderOverrideFields {
  ProjectileWeight _projectileWeight = ProjectileWeight::Light;
};

// An extra trigger that a character switches on for a special move. It stands on a child object with a body of its
// own, which nobody can target, and counts as a projectile of the character for whatever it breaks.
class BaseColliderOverride : public Component, public IProjectileWeightProvider, BaseColliderOverrideFields {
 public:
  SceneObject* GetProjectileOwner() const override { return _projectileOwner.get(); }
  void SetProjectileOwner(Ref<SceneObject> owner) { _projectileOwner = std::move(owner); }
  ProjectileWeight GetProjectileWeight() const override { return _projectileWeight; }
  SceneObject& GetGameObject() const override { return object(); }

  virtual void UpdateGameObjectLayer();  // Takes the layer of its side's projectiles.

 protected:
  void onStart() override;

 private:
  Ref<SceneObject> _projectileOwner;
};

// Breaks pillars and props, whoever owns them.
class BreakableColliderOverride : public BaseColliderOverride {
 public:
  void UpdateGameObjectLayer() override;
};

// Tells a charge what it runs into. It hides itself at its start, until a task shows it.
class ChargeColliderOverride : public BaseColliderOverride {
 public:
  Event<Collider&> OnColliderEntered, OnColliderExited;

 protected:
  void onStart() override;
  void onContactEnter(Collider& other) override { OnColliderEntered(other); }
  void onContactExit(Collider& other) override { OnColliderExited(other); }
};

// Tells a character that it has reached or left a hideout. It is on the layer of the character's side, not of its
// projectiles.
class HideoutColliderOverride : public ChargeColliderOverride {
 public:
  void UpdateGameObjectLayer() override;
};

}  // namespace Tessarin
