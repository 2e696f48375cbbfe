#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"

namespace Tessarin {

class AnimationBehaviour;
struct AnimationClipInfo;

struct CharacterAbilityBehaviourFields {
  Ref<CharacterBase> _character;  // If null, the one on the same object.
};

// Performs a character's abilities, synchronised with its animations:
//
//   In clip → FX → foreshadows → bursts, each volley a Perform clip → effects → cooldown → Out clip
//
// A volley is fired at the fire points of its clip, or at once if the clip has none. A character uses one
// active ability at a time. Passive abilities run independently of it, without In and Out clips.
class CharacterAbilityBehaviour : public AbilityBehaviourBase, CharacterAbilityBehaviourFields {
 public:
  using SpawnActions = std::vector<std::function<void()>>;

  // Returns false if another ability is in use, if this one is cooling down or has no burst left, or if its
  // In clip was interrupted. The hero's main ability has no cooldown: it is reloaded instead.
  Task<bool> ActivateAbilityAsync(AbilityDataPtr abilityData, AbilityActivation activation = {}) override;
  void ApplyAbilityEffects(CharacterBase& target, const ActionModeAbilityData& abilityData,
                           const ActionModeEffectData* contextualEffect) override;
  void StartAbilityCooldown(const AbilityDataPtr& abilityData) override;
  // For reloading: restores the bursts after the ability's cooldown, unless it is stopped before.
  Task<> StartInterruptableAbilityCooldownAsync(AbilityDataPtr abilityData, std::stop_token token);

  // Starts the ready abilities with that trigger, as soon as all characters of the mission are loaded. The
  // task returns whether the character has any ability with this trigger.
  void TriggerPassiveAbility(AbilityTrigger trigger, CharacterBase* contextualTarget = nullptr,
                             const EffectDataPtr& contextualEffect = nullptr);
  Task<bool> TriggerPassiveAbilityAsync(AbilityTrigger trigger, Ref<CharacterBase> contextualTarget = {},
                                        EffectDataPtr contextualEffect = nullptr);

  Task<> SpawnBurstAsync(Burst burst) override;
  // Returns the actions that a fire point with this number runs: they fire the volley of the ability's
  // projectile with that index. Returns null if no clip has had such a fire point yet.
  const SpawnActions* GetFireProjectileActions(int projectileIndex) const;

  // Creates a volley of each of the ability's projectiles, for the character to hold and throw, and appends
  // them.
  virtual Task<bool> SpawnHoldableProjectiles(AbilityDataPtr abilityData,
                                              std::shared_ptr<std::vector<Ref<SceneObject>>> projectiles,
                                              bool isSubProjectile = false, bool shouldShowForeshadow = true);

  // Removes the auras that the character's abilities have given it.
  void ClearPermanentProjectilesOnSelf();
  void SetPermanentProjectilesEnabled(bool areActive);

 protected:
  CharacterBase* GetOwnCharacter() const override { return _character.get(); }
  void TriggerAbilityFX(const ActionModeAbilityData& abilityData) override;
  void PoolAbilitiesProjectiles() override;
  void OnProjectileInitialized(AttackBase& projectile) override;
  Vec3 DetermineProjectileDirection(const Burst& burst, int index) const override;
  void ExitBurst(const RunningBurst& running) override;

  void validate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  Task<bool> ActivateWithAnimationsAsync(AbilityDataPtr abilityData, AbilityActivation activation);
  Task<> PerformAsync(AbilityDataPtr abilityData, AbilityActivation activation, int interruptions);
  void CreateProjectilesForeshadows(const ActionModeAbilityData& abilityData);
  bool AreAllCharactersThere() const;
  bool TriggerReadyPassiveAbilities(AbilityTrigger trigger, CharacterBase* contextualTarget,
                                    const EffectDataPtr& contextualEffect);
  void PlayCooldownAnimation(const ActionModeAbilityData& abilityData);
  void HandleCurrenlyPlayClipChanged(const AnimationClipInfo* clipInfo);

  // A clip in a form that coroutines may keep. It belongs to the character's animation template.
  struct Clip {
    const AnimationClipInfo* Info = nullptr;
    int Interruptions = 0;  // As in its burst.
  };
  AnimationBehaviour* GetAnimation() const;
  bool HasClip(const ActionModeAbilityData& abilityData, AnimationClipPhase phase) const;
  Task<bool> WaitForAnimationCompletion(Clip clip);
  Task<bool> WaitForClipToStart(Clip clip);
  bool IsStillPlaying(Clip clip) const;

  // Defined in CharacterBursts.cpp:
  BurstOrientation ChooseOrientation(const ActionModeProjectileData& projectileData) const;
  Task<bool> FireVolleyAsync(Burst burst, Ref<const ProjectileTemplate> projectileTemplate);
  Clip TriggerPerformClip(const Burst& burst, float duration);
  bool TryLeaveVolleyToFirePoints(Clip performClip, const Burst& burst,
                                  const ProjectileTemplate& projectileTemplate);
  void FillSpawnProjectileActions(const Burst& burst, const Ref<const ProjectileTemplate>& projectileTemplate,
                                  SpawnActions& spawnProjectileActions);
  void SpawnVolleyProjectile(const Burst& burst, const Ref<const ProjectileTemplate>& projectileTemplate);
  Task<bool> WaitForFirstFrameOf(Clip performClip);
  bool IsAbilityClipRunning() const;
  bool IsBurstCancelled(Clip performClip) const;

  std::vector<Ref<AttackBase>> _permanentProjectilesOnSelf;
  std::map<int, SpawnActions> _fireProjectileActions;
};

}  // namespace Tessarin
