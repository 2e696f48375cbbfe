#pragma once
#include "Data/Combat/FXData.h"
#include "Game/Combat/CombatTypes.h"
#include "Game/Combat/TargetingUtils.h"

namespace Tessarin {

class AbilityBehaviourBase;
class CharacterBase;
class CharactersController;
class DamageableBase;
class HeavyShield;
class Target;
class TargetingBehaviour;
struct ProjectileTemplate;

// What an attack is armed with. Only the projectile data has to be there.
struct AttackData {
  Ref<const Tessarin::ProjectileTemplate> ProjectileTemplate;
  ProjectileDataPtr ProjectileData;
  Ref<Tessarin::CharactersController> CharactersController;
  Ref<CharacterBase> Attacker;  // Null for the attacks of objects.
  Ref<Tessarin::TargetingBehaviour> TargetingBehaviour;
  Ref<AbilityBehaviourBase> AbilityBehaviour;  // Fires the sub-projectiles.
  Tessarin::AbilityType AbilityType = Tessarin::AbilityType::Passive;
};

// Which way an attack pushes those whom it hits.
enum class ImpactDirection {
  Linear,   // The way it faces.
  Natural,  // Away from its centre.
  Reverse,  // Backwards, as they stand.
  Lateral   // To their left or right.
};

struct AttackBaseFields {
  Ref<Collider> _collider;  // These two are looked for on and below the same object when they are left out.
  Ref<Body> _rigidbody;
  std::optional<FXData> _projectileFX;  // Goes with it for its whole life.
  std::optional<FXData> _onCharacterHitFX, _onEnvironmentHitFX, _onDeflectedHitFX;
  std::optional<FXData> _onSpawnFX;
  std::uint32_t _layersToIgnore = 0;
  bool _isScalingToAttackerSize = false;
  ImpactDirection _impactDirection = ImpactDirection::Linear;
};

// Marks an object from which attacks glance off: they play their FX for a deflected hit there.
class DeflectiveColliderTag : public Component {};

// Base of all that an ability fires: bullets, shells, swings, auras. It turns the contacts of its trigger into
// effects on characters, once for each, and ends at the first contact unless it affects several targets. Its
// subclasses add motion and lifetime.
//
// Attacks come from pools. One is placed and aimed, armed by SetAttackData, and then switched on. Clear ends its life
// and gives it back.
class AttackBase : public Component, AttackBaseFields {
 public:
  // ---- Aiming
  Transform* GetSourceTransform() const { return _sourceTransform.get(); }
  Transform* GetTargetTransform() const { return _targetTransform.get(); }
  Vec3 GetTargetPosition() const { return _targetPosition; }
  virtual void SetSourceTransform(Ref<Transform> source) { _sourceTransform = std::move(source); }
  virtual void SetTargetTransform(Ref<Transform> target) { _targetTransform = std::move(target); }
  virtual void SetTargetPosition(Vec3 position) { _targetPosition = position; }
  void SetDirection(Vec3 direction) { transform().lookAlong(direction); }

  // ---- Life
  virtual void SetAttackData(const AttackData& attackData);
  bool IsArmed() const { return _attackData.ProjectileData != nullptr; }
  // Called once it is switched on, for attacks that hit without a contact. The firer's target may be null.
  virtual void ForceExecuteAttack(Target*) {}
  virtual void RenewProjectile() {}
  virtual void Clear();

  // Until Clear, it doesn't touch these.
  void IgnoreRigidbody(const Body& rigidbody);
  void IgnoreCollider(Collider& collider);

  const Ref<Collider>& GetCollider() const { return _collider; }
  const Ref<Body>& GetRigidbody() const { return _rigidbody; }
  std::uint32_t GetLayersToIgnore() const { return _layersToIgnore; }
  const Ref<CharacterBase>& GetAttacker() const { return _attackData.Attacker; }

  void PreloadVFXs() { forget(PreloadVFXsAsync()); }
  Task<> PreloadVFXsAsync();

 protected:
  // Where an attack has struck, and what.
  struct Impact {
    Vec3 Position;
    Ref<SceneObject> CollidedObject;  // Null for a detonation in the open.
    bool IsOnCriticalArea = false;
  };
  enum class Repeats { Never, Allowed };  // Whether a character can be hit again in the same life.

  const AttackData& GetAttackData() const { return _attackData; }
  // Only while it is armed.
  const ActionModeProjectileData& GetProjectileData() const { return *_attackData.ProjectileData; }

  // Each gives the shield that it finds, also one that the attack ignores.
  bool HasHitShield(const Collider& collider, HeavyShield*& shield);
  bool IsShieldInLineOfSight(Vec3 origin, Vec3 target, HeavyShield*& shield);
  // A hostile shield absorbs the attack and ends it. An allied one does nothing.
  void ProcessShieldHit(HeavyShield* shield, Vec3 impactLocation);
  // Gives the owner of a weak spot also when the hit doesn't count as critical.
  bool HasHitCriticalArea(const Collider& collider, DamageableBase*& damageable) const;

  // Applies the effects if the damageable is a character, and then finalizes the hit.
  void ApplyEffectToDamageable(DamageableBase* damageable, const Impact& impact,
                               Repeats repeats = Repeats::Never);
  // Plays the hit's FX and sound, and fires the sub-projectiles.
  void FinalizeEffectProcessing(const Impact& impact, CharacterBase* characterHit);
  void ProcessOnHitFXs(const Impact& impact, CharacterBase* characterHit);
  void HandleEffectMaxStackReached(const EffectDataPtr& effect);

  void validate() override;
  void onCreated() override;
  void onContactEnter(Collider& other) override;

 private:
  bool EndsAt(const Collider& other) const;
  void ApplyOnHitEffects(CharacterBase& character, bool isOnCriticalArea);
  void DrawAttention(CharacterBase& character) const;
  Vec3 GetImpactDirection(const CharacterBase& character, float distance) const;
  float GetDamageRatioFromImpactDistance(const CharacterBase& character) const;
  void SpawnSubProjectiles(CharacterBase* characterHit);
  static void RemoveAttachedAttacks(const CharacterBase& character, const Text& templateId);

  AttackData _attackData;
  CharacterDataPtr _attackerData;  // Kept so that the attack stays as strong when its attacker is destroyed.
  Ref<Transform> _sourceTransform, _targetTransform;
  Vec3 _targetPosition;
  std::vector<Ref<Collider>> _ignoredColliders;
  std::vector<Ref<CharacterBase>> _charactersAffected;
  Ref<CharacterBase> _characterHit;  // Whom the contact that is being processed has hit.
  std::vector<ColliderHit> _shieldColliderHits;
};

}  // namespace Tessarin
