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

// These two mark child objects with a target's hit volumes: the usual ones, and those that replace them in
// some poses.
class DefaultDamageArea : public Component {};
class SubstituteDamageArea : public Component {};

// If the body is null, the one on the same object is used. The areas may also be on its children.
struct TargetFields {
  Ref<Body> _rigidbody;
  Ref<CriticalArea> _criticalArea;
  Ref<DefaultDamageArea> _defaultDamageArea;
  Ref<SubstituteDamageArea> _substituteDamageArea;
};

// Makes its object a possible target. It belongs on the object with the body, which it keeps kinematic.
class Target : public Component, TargetFields {
 public:
  Event<bool> OnValidityChanged;
  // Raised at each call, even if the set hasn't changed.
  Event<TargetingBehaviour&> OnTargeterAdded, OnTargeterRemoved;

  void Initialize(float baseThreat, DamageableBase& damageable);  // Also deactivates its critical area.

  // Searches ignore an invalid target, and characters that have targeted it clear their target.
  bool IsValid() const { return _isValid; }
  void SetIsValid(bool isValid);
  float GetBaseThreat() const { return _baseThreat; }
  void SetBaseThreat(float baseThreat) { _baseThreat = baseThreat; }

  const Ref<Body>& GetRigidbody() const { return _rigidbody; }
  Vec3 GetWorldCenterOfMass() const;  // Returns the object's position if it has no body.
  const Ref<CriticalArea>& GetCriticalArea() const { return _criticalArea; }
  bool IsCriticalAreaValid() const;
  // Does nothing unless it has both areas.
  void SetSubstitueDamageAreaEnabled(bool isEnabled, bool isDefaultDamageAreaEnabled);

  void AddTargeter(TargetingBehaviour& targeter);  // Does nothing while the target is inactive.
  void RemoveTargeter(TargetingBehaviour& targeter);
  bool IsTargeted() const { return !_targeters.empty(); }
  std::span<const Ref<TargetingBehaviour>> GetTargeters() const { return _targeters; }  // The oldest first.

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
