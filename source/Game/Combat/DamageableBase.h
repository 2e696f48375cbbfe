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
  Ref<Body> _rigidbody;                     // Left out: that of its own object.
  ModelVisibility _defaultModelVisibility;  // Restored whenever it is activated.
  float _detectionMaxDegreeAngle = 180;     // From its forward direction.
  Curve _detectionCurve;  // Percent of the detection range by angle; without keys all of it.
};

// Base of everything in a fight that has health and can be killed. A subclass keeps the health and raises
// OnHealthChanged; this class turns that into exactly one OnKilled for each death.
class DamageableBase : public Component, public IDamageable, protected DamageableBaseFields {
 public:
  Event<DamageableBase&> OnKilled;  // Also when it is destroyed alive.

  virtual Faction GetFaction() const = 0;
  // The lists are refilled by the next call.
  std::span<const Faction> GetEnemyFactions() const;
  std::span<const Faction> GetAlliedFactions() const;

  bool IsActive() const override { return _isActive; }
  virtual void SetIsActive(bool isActive);
  bool IsAlive() const override;  // Active, with health left, and its object switched on.
  float GetHealthRatio() const;

  ModelVisibility GetModelVisibility() const override { return _modelVisibility; }
  void SetModelVisibility(ModelVisibility visibility);

  SceneObject& GetGameObject() const override { return object(); }
  const Ref<Body>& GetRigidbody() const { return _rigidbody; }
  float GetDetectionMaxDegreeAngle() const { return _detectionMaxDegreeAngle; }
  const Curve& GetDetectionCurve() const { return _detectionCurve; }

  // Does nothing when it was sent already and no health has come back since. The attacker may be null.
  virtual void SendKillEvent(const ActionModeCharacterData* attackerData);
  bool IsKillEventSent() const { return _isKillEventSent; }
  // True for those that leave the fight instead of dying, and must still receive effects on their way.
  virtual bool StaysValidTargetWhenKilled() const { return false; }

  // An enemy's effect forces it to take that enemy as its only target.
  virtual void FixateOn(DamageableBase& /*enemy*/) {}

 protected:
  virtual void HandleHealthChanged(const HealthChangeEventData& healthChange);
  // Fires the passive abilities of those who aim at the target, which is its own, just before it becomes invalid.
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
