#pragma once
#include "Game/Combat/Attacks/AttackBase.h"

namespace Tessarin {

struct FXEventData;

struct PermanentOnSelfProjectileFields {
  float _resetTime = 0.25f;  // Seconds before the same enemy can be hit again.
  Ref<FXEventData> _triggerEnterFXToActivateOnAttacker, _triggerExitFXToActivateOnAttacker;
  bool _reApplyDamageOnStay = true;  // If false, an enemy is only hit again after leaving and returning.
  List<Text> _tagsToIgnore;          // Characters with any of these tags are not hit.
};

// An aura, which repeatedly hits the attacker's enemies that are inside it. It never ends by itself; the
// character's ability behaviour removes it.
class PermanentOnSelfProjectile : public AttackBase, PermanentOnSelfProjectileFields {
 public:
  void Clear() override;

 protected:
  void onUpdate() override;
  void onContactEnter(Collider& other) override { TryHit(other); }
  void onContactStay(Collider& other) override;
  void onContactExit(Collider& other) override;

 private:
  struct HitTimestampInfo {
    Ref<DamageableBase> Damageable;
    float ResetTime = 0;  // The game time from which the character can be hit again.
  };

  void TryHit(Collider& other);
  DamageableBase* FindEnemy(const Collider& other) const;
  bool WasHitLately(const DamageableBase& damageable) const;
  bool HasIgnoredTag(const DamageableBase& damageable) const;
  void PlayOnAttacker(const Ref<FXEventData>& fx) const;

  std::vector<HitTimestampInfo> _hitsTimestamps;
};

}  // namespace Tessarin
