#pragma once
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {
class Body;
}

namespace Tessarin {

class CriticalArea;
class DamageableBase;
class TargetingBehaviour;

// These two mark the child objects that hold a target's usual hit volumes, and those that it has instead in some
// poses.
class DefaultDamageArea : public Component {};
class SubstituteDamageArea : public Component {};

// What is left out is looked for: the body on its own object, the areas on and below it.
struct TargetFields {
  Ref<Body> _rigidbody;
  Ref<CriticalArea> _criticalArea;
  Ref<DefaultDamageArea> _defaultDamageArea;
  Ref<SubstituteDamageArea> _substituteDamageArea;
};

// Makes its object something to aim at. It stands beside the object's body, which it keeps kinematic.
class Target : public Component, TargetFields {
 public:
  Event<bool> OnValidityChanged;
  // Raised at each call, also for one that was in the set already or was not in it.
  Event<TargetingBehaviour&> OnTargeterAdded, OnTargeterRemoved;

  void Initialize(float baseThreat, DamageableBase& damageable);  // Switches its critical area off.

  // No query finds a target that isn't valid, and those who aim at it let go.
  bool IsValid() const { return _isValid; }
  void SetIsValid(bool isValid);
  float GetBaseThreat() const { return _baseThreat; }
  void SetBaseThreat(float baseThreat) { _baseThreat = baseThreat; }

  const Ref<Body>& GetRigidbody() const { return _rigidbody; }
  Vec3 GetWorldCenterOfMass() const;  // Its position when it has no body.
  const Ref<CriticalArea>& GetCriticalArea() const { return _criticalArea; }
  bool IsCriticalAreaValid() const;
  // If it has both areas.
  void SetSubstitueDamageAreaEnabled(bool isEnabled, bool isDefaultDamageAreaEnabled);

  void AddTargeter(TargetingBehaviour& targeter);  // Unless it is switched off.
  void RemoveTargeter(TargetingBehaviour& targeter);
  bool IsTargeted() const { return !_targeters.empty(); }
  std::span<const Ref<TargetingBehaviour>> GetTargeters() const { return _targeters; }  // Oldest first.

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  bool _isValid = true;
  float _baseThreat = 1;
  std::vector<Ref<TargetingBehaviour>> _targeters;
};

}  // namespace Tessarin
