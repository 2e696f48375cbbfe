#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Presentation/Widgets/AttackForeshadow.h"
#include "GameData/Requirements.h"
#include "engine/maths/Vec2.h"

namespace Tessarin {

class AbilitiesController;
class AttackBase;
class CharacterBase;
class CharactersController;
class ProjectileStock;
class Target;
class TargetingBehaviour;
struct ActionModeCharacterLoadingParameters;
struct ProjectileTemplate;

// How an ability is used this time. A foreshadow is the telegraph on the ground that warns of an attack.
struct AbilityActivation {
  bool ShouldShowAbilityForeshadow = true;
  bool ShouldShowProjectileForeshadow = true;
  bool IsCheckingForRange = true;  // Characters out of the ability's range receive none of its effects.
  // The caller keeps the animator in its ability state, and ends that itself.
  bool IsAnimationChainingLocked = false;
  // Who and what set a passive ability off.
  Ref<CharacterBase> ContextualTarget;
  EffectDataPtr ContextualEffect;
};

// The way round in which an even spread sweeps.
enum class BurstOrientation { Forward, Clockwise, CounterClockwise };

// One burst of one kind of projectile.
struct Burst {
  ProjectileDataPtr ProjectileData;
  Tessarin::AbilityType AbilityType = Tessarin::AbilityType::None;
  bool ShouldShowForeshadow = true;
  bool IsSubProjectile = false;  // It comes from another projectile's hit, and no interruption stops it.
  AbilityDataPtr AbilityData;    // Null for sub-projectiles.
  std::optional<Vec3> OriginOverride;  // Where an unattached sub-projectile starts.
  BurstOrientation Orientation = BurstOrientation::Forward;
};

struct AbilityBehaviourBaseFields {
  // Where projectiles start and which way they face. Without a melee origin, the projectile origin serves for both.
  Ref<Transform> _projectileOrigin, _meleeAttackOrigin;
  bool IsFriendlyFireEnabled = false;  // Projectiles that are fired while this is set can hit anybody.
};

// Carries out an ability that its owner has chosen: it finds the affected characters, fires the projectiles in
// bursts, applies the effects and starts the cooldown. The projectiles resolve their hits themselves.
//
// Stopping is cooperative: InterruptAbility ends "using an ability", and what is running notices that at its next
// step. An activation that was interrupted while it fired still applies its effects and goes on cooldown.
class AbilityBehaviourBase : public Component, protected AbilityBehaviourBaseFields {
 public:
  using AbilityBehaviourBaseFields::IsFriendlyFireEnabled;
  Event<bool> OnIsUsingAbilityChanged;

  // The owner calls this once its data is loaded. Unless the parameters say otherwise, it begins to fill the stock.
  virtual void Initialize(Ref<TargetingBehaviour> targetingBehaviour,
                          Ref<CharactersController> charactersController,
                          std::shared_ptr<AbilitiesController> abilitiesController = {},
                          const ActionModeCharacterLoadingParameters* loadingParameters = nullptr);

  Transform& GetProjectileOrigin() const;
  Transform& GetMeleeAttackOrigin() const;

  // ---- Using an ability. The tasks return whether it ran. A null ability doesn't, nor does any before Initialize.
  // Beyond that this class refuses none: its callers decide.
  virtual Task<bool> ActivateAbilityAsync(AbilityDataPtr abilityData, AbilityActivation activation = {});
  Task<bool> UseAbilityInstantlyAsync(AbilityDataPtr abilityData, bool shouldShowForeshadow,
                                      bool isCheckingForRange);
  bool IsUsingAbility() const { return _isUsingAbility; }
  void InterruptAbility();

  virtual void ApplyAbilityEffects(CharacterBase& target, const ActionModeAbilityData& abilityData,
                                   const ActionModeEffectData* contextualEffect) = 0;
  virtual void StartAbilityCooldown(const AbilityDataPtr& abilityData);  // Also gives it all its bursts back.
  // The positions are on the ground, and the ranges squared. Both ends count.
  static bool IsTargetInAbilityRange(float minAttackRangeSQR, float maxAttackRangeSQR, Vec2 characterPosition,
                                     Vec2 targetPosition);

  // ---- Projectiles
  virtual Task<> SpawnBurstAsync(Burst burst);
  // Whether another burst may begin now. If so, it counts as begun.
  static bool TryValidateAmmoCount(ActionModeProjectileData& projectileData);
  void PoolProjectiles();  // Gives the whole stock back to the pools.

  // Anywhere up to the angle to either side.
  static Vec3 DetermineRandomCircularDirections(float angleInDegrees, Vec3 centreDirection);
  // The angle is the whole fan. Index 1 is at its edge, so index 0 lies one step outside.
  static Vec3 DetermineEqualCircularDirections(float angleInDegrees, int index, int count,
                                               Vec3 centerDirection, BurstOrientation burstOrientation);

  // ---- Foreshadows
  // Returns the seconds to wait before the ability, also when there is no target to show it for. The destination may
  // be none.
  float ShowAbilityForeshadow(const ActionModeAbilityData* abilityData, Ref<Transform> origin,
                              Ref<Transform> destination, float length);
  void HideAllForeshadows();  // Those shown since the last burst ended; earlier ones run out by themselves.

 protected:
  struct BurstTaskData {
    ProjectileDataPtr ProjectileData;
    Ref<const Tessarin::ProjectileTemplate> ProjectileTemplate;
  };
  using RunningBurst = std::shared_ptr<const BurstTaskData>;

  // ---- What differs between the kinds of owner
  virtual CharacterBase* GetOwnCharacter() const { return nullptr; }
  virtual void TriggerAbilityFX(const ActionModeAbilityData& abilityData) = 0;
  virtual void PoolAbilitiesProjectiles() = 0;
  virtual void SetProjectileAttackData(AttackBase& projectile, const ProjectileTemplate& projectileTemplate,
                                       const Burst& burst);
  virtual void OnProjectileInitialized(AttackBase& projectile) = 0;
  virtual Vec3 DetermineProjectileDirection(const Burst& burst, int index) const;
  virtual void ExitBurst(const RunningBurst& running);

  // ---- The steps of an activation
  void SetIsUsingAbility(bool isUsingAbility);
  // Nobody is affected unless the ability's conditions hold.
  void SetAffectedCharacters(const ActionModeAbilityData& abilityData, bool isCheckingForRange,
                             CharacterBase* contextualTarget);
  Task<> CreateAbilityProjectiles(AbilityDataPtr abilityData, bool shouldShowForeshadow);
  void ApplyEffectsToAffectedCharacters(const ActionModeAbilityData& abilityData,
                                        const ActionModeEffectData* contextualEffect);
  bool AreConditionsMet(std::span<const Condition> conditions, const ActionModeCharacterData* target) const;
  // Whether its conditions hold for one of the affected characters, if there are any.
  bool IsEligible(const ActionModeProjectileData& projectileData) const;

  // ---- The steps of a burst
  const ProjectileTemplate* FindTemplate(const ActionModeProjectileData& projectileData) const;
  Task<> PoolProjectiles(ProjectileDataPtr projectileData, Ref<const ProjectileTemplate> projectileTemplate);
  void PoolProjectilesOf(const ActionModeAbilityData& abilityData);
  bool IsInterrupted(const Burst& burst) const;
  RunningBurst EnterBurst(const Burst& burst, const ProjectileTemplate& projectileTemplate);
  // None when no projectile could be had, or when it has ended at once.
  Task<Ref<AttackBase>> SpawnProjectileAsync(Burst burst, Ref<const ProjectileTemplate> projectileTemplate,
                                             int index);
  Vec3 GetFormationDirection(const Burst& burst, int index, float formationAngle) const;
  Transform& GetOrigin(AbilityType abilityType) const;

  // False unless the template has one foreshadow for the whole burst, and there is a target.
  bool TryShowBurstForeshadow(const ActionModeProjectileData& projectileData,
                              const ProjectileTemplate& projectileTemplate);
  // With a direction, it points that way and the end only gives its length. Nobody awaits this: an attack comes on
  // time even when its foreshadow has to be loaded first.
  Task<> ShowForeshadowAsync(ForeshadowData foreshadowData, Ref<Transform> start, Ref<Transform> end,
                             std::optional<Vec3> direction, float duration, float length);

  Target* GetTarget() const;
  const Ref<CharactersController>& GetCharactersController() const { return _charactersController; }
  AbilitiesController* GetAbilitiesController() const { return _abilitiesController.get(); }

  void validate() override;
  void onDestroyed() override;

 private:
  bool IsAmongTargeted(const CharacterBase& candidate, AbilityTargeting targeting) const;
  void InitializeProjectile(AttackBase& projectile, const ProjectileTemplate& projectileTemplate,
                            const Burst& burst, Vec3 targetPosition, Vec3 direction);
  void SetProjectileOrigin(AttackBase& projectile, const Burst& burst);
  Transform* GetTargetTransform() const;

  Ref<TargetingBehaviour> _targetingBehaviour;
  Ref<CharactersController> _charactersController;
  std::shared_ptr<AbilitiesController> _abilitiesController;
  std::shared_ptr<ProjectileStock> _stock;
  std::vector<Ref<CharacterBase>> _affectedCharacters;  // Shared by all activations: the latest one decides.
  std::vector<RunningBurst> _burstTaskDatas;
  std::vector<ShownForeshadow> _foreshadows;
  bool _isUsingAbility = false;
};

}  // namespace Tessarin
