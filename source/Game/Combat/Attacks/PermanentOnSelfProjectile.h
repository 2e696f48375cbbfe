#pragma once
#include "Game/Combat/Attacks/AttackBase.h"

namespace Tessarin {

struct FXEventData;

struct PermanentOnSelfProjectileFields {
  float _resetTime = 0.25f;  // Seconds before the same enemy can be hit again.
  Ref<FXEventData> _triggerEnterFXToActivateOnAttacker, _triggerExitFXToActivateOnAttacker;
  bool _reApplyDamageOnStay = true;  // Otherwise an enemy has to leave and come back.
  List<Text> _tagsToIgnore;          // Characters with one of these are never hit.
};

// An aura: it hits the attacker's enemies who enter it, again and again. It never ends by itself; the character's
// ability behaviour clears it.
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
    float ResetTime = 0;  // The game time from which it can be hit again.
  };

  void TryHit(Collider& other);
  DamageableBase* FindEnemy(const Collider& other) const;
  bool WasHitLately(const DamageableBase& damageable) const;
  bool HasIgnoredTag(const DamageableBase& damageable) const;
  void PlayOnAttacker(const Ref<FXEventData>& fx) const;

  std::vector<HitTimestampInfo> _hitsTimestamps;
};

}  // namespace Tessarin
