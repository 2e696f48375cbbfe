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

// The data that an attack needs. Only the projectile data is required.
struct AttackData {
  Ref<const Tessarin::ProjectileTemplate> ProjectileTemplate;
  ProjectileDataPtr ProjectileData;
  Ref<Tessarin::CharactersController> CharactersController;
  Ref<CharacterBase> Attacker;  // Null for attacks by objects.
  Ref<Tessarin::TargetingBehaviour> TargetingBehaviour;
  Ref<AbilityBehaviourBase> AbilityBehaviour;  // Fires the sub-projectiles.
  Tessarin::AbilityType AbilityType = Tessarin::AbilityType::Passive;
};

// The direction in which an attack pushes the characters that it hits.
enum class ImpactDirection {
  Linear,   // The direction that the attack faces.
  Natural,  // Away from the attack's centre.
  Reverse,  // To the characters' own back.
  Lateral   // To the characters' left or right.
};

struct AttackBaseFields {
  Ref<Collider> _collider;  // If these two are null, they are searched on the same object and its children.
  Ref<Body> _rigidbody;
  std::optional<FXData> _projectileFX;  // Attached to it for its whole duration.
  std::optional<FXData> _onCharacterHitFX, _onEnvironmentHitFX, _onDeflectedHitFX;
  std::optional<FXData> _onSpawnFX;
  std::uint32_t _layersToIgnore = 0;
  bool _isScalingToAttackerSize = false;
  ImpactDirection _impactDirection = ImpactDirection::Linear;
};

// Marks an object that deflects attacks: these show their effect for a deflected hit.
class DeflectiveColliderTag : public Component {};

// Base of everything that abilities fire: projectiles, melee attacks and auras. It applies effects to the
// characters that touch its trigger, once for each character, and ends at the first contact unless it affects
// several targets. Derived classes add movement and duration.
//
// Attacks come from pools. To use one, set its position and direction, call SetAttackData() and activate its
// object. Clear() ends it and returns it to its pool.
class AttackBase : public Component, AttackBaseFields {
 public:
  // ---- Aim
  Transform* GetSourceTransform() const { return _sourceTransform.get(); }
  Transform* GetTargetTransform() const { return _targetTransform.get(); }
  Vec3 GetTargetPosition() const { return _targetPosition; }
  virtual void SetSourceTransform(Ref<Transform> source) { _sourceTransform = std::move(source); }
  virtual void SetTargetTransform(Ref<Transform> target) { _targetTransform = std::move(target); }
  virtual void SetTargetPosition(Vec3 position) { _targetPosition = position; }
  void SetDirection(Vec3 direction) { transform().lookAlong(direction); }

  // ---- Start and end
  virtual void SetAttackData(const AttackData& attackData);
  bool IsArmed() const { return _attackData.ProjectileData != nullptr; }
  // Called after its activation, for attacks that hit without contact. The target of the character that fires
  // it may be null.
  virtual void ForceExecuteAttack(Target*) {}
  virtual void RenewProjectile() {}
  virtual void Clear();

  // The attack ignores this body until Clear() is called.
  void IgnoreRigidbody(const Body& rigidbody);
  void IgnoreCollider(Collider& collider);

  const Ref<Collider>& GetCollider() const { return _collider; }
  const Ref<Body>& GetRigidbody() const { return _rigidbody; }
  std::uint32_t GetLayersToIgnore() const { return _layersToIgnore; }
  const Ref<CharacterBase>& GetAttacker() const { return _attackData.Attacker; }

  void PreloadVFXs() { forget(PreloadVFXsAsync()); }
  Task<> PreloadVFXsAsync();

 protected:
  // The position of a hit, and the object that was hit.
  struct Impact {
    Vec3 Position;
    Ref<SceneObject> CollidedObject;  // Null for an explosion in the air.
    bool IsOnCriticalArea = false;
  };
  enum class Repeats { Never, Allowed };  // Whether the attack can hit the same character again.

  const AttackData& GetAttackData() const { return _attackData; }
  // Call it only between SetAttackData() and Clear().
  const ActionModeProjectileData& GetProjectileData() const { return *_attackData.ProjectileData; }

  // These return the shield that they find, even if the attack ignores it.
  bool HasHitShield(const Collider& collider, HeavyShield*& shield);
  bool IsShieldInLineOfSight(Vec3 origin, Vec3 target, HeavyShield*& shield);
  // An enemy's shield absorbs the attack and ends it. An ally's shield has no effect.
  void ProcessShieldHit(HeavyShield* shield, Vec3 impactLocation);
  // Returns the owner of a critical area even if the hit doesn't count as critical.
  bool HasHitCriticalArea(const Collider& collider, DamageableBase*& damageable) const;

  // Applies the effects if the damageable is a character, and then calls FinalizeEffectProcessing().
  void ApplyEffectToDamageable(DamageableBase* damageable, const Impact& impact,
                               Repeats repeats = Repeats::Never);
  // Shows and plays the effects of the hit, and fires the sub-projectiles.
  void FinalizeEffectProcessing(const Impact& impact, CharacterBase* characterHit);
  void ProcessOnHitFXs(const Impact& impact, CharacterBase* characterHit);
  void HandleEffectMaxStackReached(const EffectDataPtr& effect);

  void validate() override;
  void onCreated() override;
  void onContactEnter(Collider& other) override;

 private:
  bool EndsAt(const Collider& other) const;
  bool IsAllysShield(const HeavyShield& shield) const;
  void ApplyOnHitEffects(CharacterBase& character, bool isOnCriticalArea);
  void DrawAttention(CharacterBase& character) const;
  Vec3 GetImpactDirection(const CharacterBase& character, float distance) const;
  float GetDamageRatioFromImpactDistance(const CharacterBase& character) const;
  void SpawnSubProjectiles(CharacterBase* characterHit);
  static void RemoveAttachedAttacks(const CharacterBase& character, const Text& templateId);

  AttackData _attackData;
  CharacterDataPtr _attackerData;  // Kept so that the attack keeps its strength if its attacker is destroyed.
  Ref<Transform> _sourceTransform, _targetTransform;
  Vec3 _targetPosition;
  std::vector<Ref<Collider>> _ignoredColliders;
  std::vector<Ref<CharacterBase>> _charactersAffected;
  Ref<CharacterBase> _characterHit;  // The character that was hit by the contact that is now being processed.
  std::vector<ColliderHit> _shieldColliderHits;
};

}  // namespace Tessarin
