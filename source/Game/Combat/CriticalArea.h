#pragma once
#include "Game/Combat/IWidgetsAnchors.h"
#include "Game/Combat/Target.h"

namespace engine {
class Collider;
}

namespace Tessarin {

struct CriticalAreaFields {
  Ref<Transform> _underfootAnchor;   // Kept at the height of the character's feet.
  bool _isAlwaysActive = false;      // If true, the character can still be targeted as well.
  bool _isRestrictedToHero = false;  // Attacks by others than the hero are normal hits.
  Ref<Collider> _collider;           // If null, the one on the same object.
};

// A part of a character on which hits are critical: a child object with its own body and collider. While it
// is active, it is the valid target instead of the character. It is deactivated when the character is killed.
class CriticalArea : public Target, public IWidgetsAnchors, CriticalAreaFields {
 public:
  void Initialize(Target& parentTarget, DamageableBase& damageable);
  void SetIsActive(bool isActive);

  // Returns the character that receives the hits.
  const Ref<DamageableBase>& GetDamageable() const { return _damageable; }
  void SetDamageable(Ref<DamageableBase> damageable) { _damageable = std::move(damageable); }
  bool IsCriticalDamageRestrictedToHero() const { return _isRestrictedToHero; }

  // Returns null while it is inactive.
  Transform* GetUnderfootAnchor() const override { return _currentUnderfootAnchor.get(); }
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
