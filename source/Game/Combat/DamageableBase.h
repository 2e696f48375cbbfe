#pragma once
#include "Game/Combat/IDamageable.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Component.h"

namespace engine {
class Body;
}

namespace Tessarin {

class Target;

struct DamageableBaseFields {
  Ref<Body> _rigidbody;                     // If null, the one on the same object.
  ModelVisibility _defaultModelVisibility;  // Restored at each activation.
  float _detectionMaxDegreeAngle = 180;     // Measured from its forward direction.
  // The percentage of the detection range at each angle. Without keys the whole range is used.
  Curve _detectionCurve;
};

// Base of everything in a fight that has health and can be killed. A derived class stores the health and
// raises OnHealthChanged. This class then raises OnKilled exactly once for each death.
class DamageableBase : public Component, public IDamageable, protected DamageableBaseFields {
 public:
  Event<DamageableBase&> OnKilled;  // Also raised when it is destroyed while it is alive.

  virtual Faction GetFaction() const = 0;
  // The lists are overwritten by the next call.
  std::span<const Faction> GetEnemyFactions() const;
  std::span<const Faction> GetAlliedFactions() const;

  bool IsActive() const override { return _isActive; }
  virtual void SetIsActive(bool isActive);
  bool IsAlive() const override;  // Returns true if it is active and has health, and its object is active.
  float GetHealthRatio() const;

  ModelVisibility GetModelVisibility() const override { return _modelVisibility; }
  void SetModelVisibility(ModelVisibility visibility);

  SceneObject& GetGameObject() const override { return object(); }
  const Ref<Body>& GetRigidbody() const { return _rigidbody; }
  float GetDetectionMaxDegreeAngle() const { return _detectionMaxDegreeAngle; }
  const Curve& GetDetectionCurve() const { return _detectionCurve; }

  // Does nothing if the event was already sent and the health has not risen since. The attacker may be null.
  virtual void SendKillEvent(const ActionModeCharacterData* attackerData);
  bool IsKillEventSent() const { return _isKillEventSent; }
  // Returns true for characters that leave the fight instead of dying, and can get effects on their way.
  virtual bool StaysValidTargetWhenKilled() const { return false; }

  // An enemy's effect forces it to target only this enemy.
  virtual void FixateOn(DamageableBase& /*enemy*/) {}

 protected:
  virtual void HandleHealthChanged(const HealthChangeEventData& healthChange);
  // Triggers the passive abilities of the characters that target this one, right before the target becomes
  // invalid.
  virtual void TellTargetersOfKill(const Target&, const ActionModeCharacterData* /*attackerData*/) {}

  void validate() override;
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;

 private:
  bool _isActive = false;
  bool _isKillEventSent = false;
  ModelVisibility _modelVisibility;
  mutable std::vector<Faction> _enemyFactions, _alliedFactions;
};

}  // namespace Tessarin
