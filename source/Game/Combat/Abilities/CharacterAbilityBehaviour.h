#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"

namespace Tessarin {

class AnimationBehaviour;
struct AnimationClipInfo;

struct CharacterAbilityBehaviourFields {
  Ref<CharacterBase> _character;  // When left out, that of the same object.
};

// The abilities of a character, in step with its animations:
//
//   In clip → FX → foreshadows → bursts, each volley a Perform clip → effects → cooldown → Out clip
//
// A volley leaves at the fire points of its clip, or at once when that has none. A character uses one active
// ability at a time. Passive abilities run beside it, without the In and Out clips.
class CharacterAbilityBehaviour : public AbilityBehaviourBase, CharacterAbilityBehaviourFields {
 public:
  using SpawnActions = std::vector<std::function<void()>>;

  // False when another ability is in use, when this one is cooling down or has no burst ready, and when its In
  // clip did not play to the end. The hero's main ability doesn't go on cooldown: it is reloaded.
  Task<bool> ActivateAbilityAsync(AbilityDataPtr abilityData, AbilityActivation activation = {}) override;
  void ApplyAbilityEffects(CharacterBase& target, const ActionModeAbilityData& abilityData,
                           const ActionModeEffectData* contextualEffect) override;
  void StartAbilityCooldown(const AbilityDataPtr& abilityData) override;
  // A reload: it gives the bursts back after the ability's cooldown, unless it is stopped before.
  Task<> StartInterruptableAbilityCooldownAsync(AbilityDataPtr abilityData, std::stop_token token);

  // Starts the ready abilities of the trigger, as soon as all characters of the mission are there. The task answers
  // whether the character has any for this trigger.
  void TriggerPassiveAbility(AbilityTrigger trigger, CharacterBase* contextualTarget = nullptr,
                             const EffectDataPtr& contextualEffect = nullptr);
  Task<bool> TriggerPassiveAbilityAsync(AbilityTrigger trigger, Ref<CharacterBase> contextualTarget = {},
                                        EffectDataPtr contextualEffect = nullptr);

  Task<> SpawnBurstAsync(Burst burst) override;
  // What a fire point with this number runs: the volley of the ability's projectile at that position. Null when no
  // clip has had such a fire point yet.
  const SpawnActions* GetFireProjectileActions(int projectileIndex) const;

  // Spawns one volley of each of the ability's projectiles, for the character to carry and throw, and appends them.
  virtual Task<bool> SpawnHoldableProjectiles(AbilityDataPtr abilityData,
                                              std::shared_ptr<std::vector<Ref<SceneObject>>> projectiles,
                                              bool isSubProjectile = false, bool shouldShowForeshadow = true);

  // The auras that the character's abilities have put on it.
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
  Task<> PerformAsync(AbilityDataPtr abilityData, AbilityActivation activation);
  void CreateProjectilesForeshadows(const ActionModeAbilityData& abilityData);
  bool AreAllCharactersThere() const;
  bool TriggerReadyPassiveAbilities(AbilityTrigger trigger, CharacterBase* contextualTarget,
                                    const EffectDataPtr& contextualEffect);
  void PlayCooldownAnimation(const ActionModeAbilityData& abilityData);
  void HandleCurrenlyPlayClipChanged(const AnimationClipInfo* clipInfo);

  // A clip, as coroutines may keep it. It lives in the character's animation template.
  struct Clip {
    const AnimationClipInfo* Info = nullptr;
  };
  AnimationBehaviour* GetAnimation() const;
  bool HasClip(const ActionModeAbilityData& abilityData, AnimationClipPhase phase) const;
  Task<bool> WaitForAnimationCompletion(Clip clip);
  Task<bool> WaitForClipToStart(Clip clip);
  bool IsStillPlaying(Clip clip) const;

  // These stand in CharacterBursts.cpp.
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
