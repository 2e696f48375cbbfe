#pragma once
#include "Game/Combat/IWidgetsAnchors.h"
#include "Game/Combat/Target.h"

namespace engine {
class Collider;
}

namespace Tessarin {

struct CriticalAreaFields {
  Ref<Transform> _underfootAnchor;   // Is kept at the height of the character's feet.
  bool _isAlwaysActive = false;      // True: the character stays a valid target beside it.
  bool _isRestrictedToHero = false;  // The attacks of all others are plain hits.
  Ref<Collider> _collider;           // Left out: that of its own object.
};

// A weak spot: a child object of a character with a body and a collider of its own, on which hits are critical.
// While it is on, it is the valid target instead of the character. It is off once the character is killed.
class CriticalArea : public Target, public IWidgetsAnchors, CriticalAreaFields {
 public:
  void Initialize(Target& parentTarget, DamageableBase& damageable);
  void SetIsActive(bool isActive);

  const Ref<DamageableBase>& GetDamageable() const { return _damageable; }  // Who takes its hits.
  void SetDamageable(Ref<DamageableBase> damageable) { _damageable = std::move(damageable); }
  bool IsCriticalDamageRestrictedToHero() const { return _isRestrictedToHero; }

  Transform* GetUnderfootAnchor() const override { return _currentUnderfootAnchor.get(); }  // Null while off.
  void SetUnderfootAnchor(Ref<Transform> anchor) { _currentUnderfootAnchor = std::move(anchor); }
  Transform* GetOverheadAnchor() const override { return nullptr; }
  Transform* GetHealthBarAnchor() const override { return nullptr; }
  Transform* GetFloatingCombatTextAnchor() const override { return nullptr; }

 protected:
  void validate() override;
  void onUpdate() override;

 private:
  void HandleKilled(DamageableBase& damageable);

  Ref<Target> _parentTarget;
  Ref<DamageableBase> _damageable;
  Ref<Transform> _currentUnderfootAnchor;
};

}  // namespace Tessarin
