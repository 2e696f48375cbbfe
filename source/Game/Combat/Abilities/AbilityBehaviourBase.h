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

// Options for one use of an ability. A foreshadow is the mark on the ground that warns of an attack.
struct AbilityActivation {
  bool ShouldShowAbilityForeshadow = true;
  bool ShouldShowProjectileForeshadow = true;
  bool IsCheckingForRange = true;  // Characters outside the ability's range get none of its effects.
  // Set if the caller keeps the animator in its ability state, and will end that state itself.
  bool IsAnimationChainingLocked = false;
  // The character and the effect that have triggered a passive ability.
  Ref<CharacterBase> ContextualTarget;
  EffectDataPtr ContextualEffect;
};

// The direction in which an even spread turns.
enum class BurstOrientation { Forward, Clockwise, CounterClockwise };

// A burst of one kind of projectile.
struct Burst {
  ProjectileDataPtr ProjectileData;
  Tessarin::AbilityType AbilityType = Tessarin::AbilityType::None;
  bool ShouldShowForeshadow = true;
  bool IsSubProjectile = false;  // Created by the hit of another projectile. Interruptions don't stop it.
  AbilityDataPtr AbilityData;    // Null for sub-projectiles.
  std::optional<Vec3> OriginOverride;  // The start of a sub-projectile that is not attached to anything.
  BurstOrientation Orientation = BurstOrientation::Forward;
  int Interruptions = 0;  // The owner's number of them when the ability began.
};

struct AbilityBehaviourBaseFields {
  // The start and direction of projectiles. If the melee origin is null, the projectile origin is used for
  // both.
  Ref<Transform> _projectileOrigin, _meleeAttackOrigin;
  bool IsFriendlyFireEnabled = false;  // Projectiles that are fired while this is true can hit anybody.
};

// Performs the abilities that its owner has chosen: determines the affected characters, fires the projectiles
// in bursts, applies the effects and starts the cooldown. Projectiles handle their hits themselves.
//
// InterruptAbility() only ends the state "using an ability"; the running activation notices that at its next
// step, even if another one has begun meanwhile. An activation that is interrupted while it fires still starts its
// cooldown, and applies its effects unless another one has begun.
class AbilityBehaviourBase : public Component, protected AbilityBehaviourBaseFields {
 public:
  using AbilityBehaviourBaseFields::IsFriendlyFireEnabled;
  Event<bool> OnIsUsingAbilityChanged;

  // The owner calls it when its data is loaded. Unless the parameters say otherwise, it starts to fill the
  // stock of projectiles.
  virtual void Initialize(Ref<TargetingBehaviour> targetingBehaviour,
                          Ref<CharactersController> charactersController,
                          std::shared_ptr<AbilitiesController> abilitiesController = {},
                          const ActionModeCharacterLoadingParameters* loadingParameters = nullptr);

  Transform& GetProjectileOrigin() const;
  Transform& GetMeleeAttackOrigin() const;

  // ---- Using an ability. The tasks return whether it was used. They return false for null and before
  // Initialize(). Any other ability is used: the caller decides whether that is allowed.
  virtual Task<bool> ActivateAbilityAsync(AbilityDataPtr abilityData, AbilityActivation activation = {});
  Task<bool> UseAbilityInstantlyAsync(AbilityDataPtr abilityData, bool shouldShowForeshadow,
                                      bool isCheckingForRange);
  bool IsUsingAbility() const { return _isUsingAbility; }
  void InterruptAbility();

  virtual void ApplyAbilityEffects(CharacterBase& target, const ActionModeAbilityData& abilityData,
                                   const ActionModeEffectData* contextualEffect) = 0;
  virtual void StartAbilityCooldown(const AbilityDataPtr& abilityData);  // Also restores all its bursts.
  // Positions are on the ground, and ranges are squared. Both ends of the range are included.
  static bool IsTargetInAbilityRange(float minAttackRangeSQR, float maxAttackRangeSQR, Vec2 characterPosition,
                                     Vec2 targetPosition);

  // ---- Projectiles
  virtual Task<> SpawnBurstAsync(Burst burst);
  // Returns whether another burst may start now, and counts it if so.
  static bool TryValidateAmmoCount(ActionModeProjectileData& projectileData);
  void PoolProjectiles();  // Returns the whole stock to the pools.

  // Returns a random direction within the angle to either side.
  static Vec3 DetermineRandomCircularDirections(float angleInDegrees, Vec3 centreDirection);
  // The angle is that of the whole fan. Index 1 is at its edge, so index 0 is one step outside.
  static Vec3 DetermineEqualCircularDirections(float angleInDegrees, int index, int count,
                                               Vec3 centerDirection, BurstOrientation burstOrientation);

  // ---- Foreshadows
  // Returns how many seconds to wait before the ability, even if there is no target for which to show it. The
  // destination may be null.
  float ShowAbilityForeshadow(const ActionModeAbilityData* abilityData, Ref<Transform> origin,
                              Ref<Transform> destination, float length);
  // Hides those that were shown since the last burst ended. Earlier ones end by themselves.
  void HideAllForeshadows();

 protected:
  struct BurstTaskData {
    ProjectileDataPtr ProjectileData;
    Ref<const Tessarin::ProjectileTemplate> ProjectileTemplate;
  };
  using RunningBurst = std::shared_ptr<const BurstTaskData>;

  // ---- Differences between the kinds of owners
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
  int GetInterruptions() const { return _interruptions; }
  // These ask for an activation that began after so many interruptions.
  bool IsStillInUse(int interruptions) const { return _isUsingAbility && interruptions == _interruptions; }
  bool IsReplaced(int interruptions) const { return _isUsingAbility && interruptions != _interruptions; }
  // Affects nobody unless the ability's conditions are met.
  void SetAffectedCharacters(const ActionModeAbilityData& abilityData, bool isCheckingForRange,
                             CharacterBase* contextualTarget);
  Task<> CreateAbilityProjectiles(AbilityDataPtr abilityData, bool shouldShowForeshadow, int interruptions);
  void ApplyEffectsToAffectedCharacters(const ActionModeAbilityData& abilityData,
                                        const ActionModeEffectData* contextualEffect);
  bool AreConditionsMet(std::span<const Condition> conditions, const ActionModeCharacterData* target) const;
  // Returns whether the projectile's conditions are met for one of the affected characters, or if there are
  // none.
  bool IsEligible(const ActionModeProjectileData& projectileData) const;

  // ---- The steps of a burst
  const ProjectileTemplate* FindTemplate(const ActionModeProjectileData& projectileData) const;
  Task<> PoolProjectiles(ProjectileDataPtr projectileData, Ref<const ProjectileTemplate> projectileTemplate);
  void PoolProjectilesOf(const ActionModeAbilityData& abilityData);
  bool IsInterrupted(const Burst& burst) const;
  RunningBurst EnterBurst(const Burst& burst, const ProjectileTemplate& projectileTemplate);
  // Returns null if no projectile is available or if it has ended at once.
  Task<Ref<AttackBase>> SpawnProjectileAsync(Burst burst, Ref<const ProjectileTemplate> projectileTemplate,
                                             int index);
  Vec3 GetFormationDirection(const Burst& burst, int index, float formationAngle) const;
  Transform& GetOrigin(AbilityType abilityType) const;

  // Returns false unless the template has a common foreshadow for the whole burst and there is a target.
  bool TryShowBurstForeshadow(const ActionModeProjectileData& projectileData,
                              const ProjectileTemplate& projectileTemplate);
  // With a direction, the foreshadow points that way, and the end only determines its length. Nobody waits
  // for this task: the attack comes in time even if its foreshadow has to be loaded first.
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
  // Shared by all activations: the latest one sets them.
  std::vector<Ref<CharacterBase>> _affectedCharacters;
  std::vector<RunningBurst> _burstTaskDatas;
  std::vector<ShownForeshadow> _foreshadows;
  bool _isUsingAbility = false;
  int _interruptions = 0;
};

}  // namespace Tessarin
