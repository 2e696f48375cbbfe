#pragma once
#include "Game/AI/CoverMemory.h"
#include "Game/Characters/CharacterBase.h"

namespace engine {
class BehaviorTree;
class TreeInstance;
class TreeRunner;
}  // namespace engine

namespace Tessarin {

class AggroBehaviour;
class BreakableColliderOverride;
class ChargeColliderOverride;
class GroundTremorBehaviour;
class Hideout;
class HideoutColliderOverride;
class JumpImpactBehaviour;
class PackBehaviour;
class PillarSpawnerBehaviour;
class SwarmBehaviour;
struct AbilityActivation;

// A behaviour that is left out is looked for on the character's own object, a collider override below it. Only the
// runner has to be there.
struct AICharacterFields {
  // It holds at most one AbilitySelector, which gets the trees of the character's abilities as its children. Without
  // a tree the character just stands there.
  Ref<BehaviorTree> _baseTree;
  Ref<TreeRunner> _behaviorTree;
  Ref<Transform> _heldObjectOrigin;
  float _minDistanceToHeroForEvaluation = 40;  // Further from the hero, its aggro behaviour rests.

  Ref<BreakableColliderOverride> _breakableColliderOverride;
  Ref<ChargeColliderOverride> _chargeColliderOverride;
  Ref<HideoutColliderOverride> _hideoutColliderOverride;
  Ref<PackBehaviour> _packBehaviour;
  Ref<SwarmBehaviour> _swarmBehaviour;
  Ref<GroundTremorBehaviour> _groundTremorBehaviour;
  Ref<PillarSpawnerBehaviour> _pillarSpawnerBehaviour;
  Ref<JumpImpactBehaviour> _jumpImpactBehaviour;
  Ref<AggroBehaviour> _aggroBehaviour;
};

// A character that a behaviour tree drives: enemies, companions and bosses. It is loaded once, and can then be spawned
// and despawned any number of times. The tree runs while the character is active, and is paused while a scripted
// sequence controls it. Its tasks call the operations below.
class AICharacter : public CharacterBase, public CoverMemory, AICharacterFields {
 public:
  enum class TargetingType { Standard, Protector };
  struct Range {
    float Minimum = 0, Maximum = 0;
  };

  // A change of target raises it only for a character with a Trackable: enemies have one, companions don't.
  Event<> OnBehaviorTreeReevaluationRequested;
  // A tag was pushed out by a newer copy.
  Event<const EffectDataPtr&> OnStatusEffectTreeReevaluationRequested;
  Event<AICharacter&> OnDespawned;

  bool CanPatrol = true;
  int WaveId = 0;
  Vec3 LastSpawnPosition, LastSpawnDirection;
  Ref<Hideout> PreviousHideout;

  // ---- Life
  void LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                         const CharacterSurroundings& surroundings,
                         std::span<const AnimationClipSelector> spawningClips) override;
  // Shows it, at the position if there is one. The task ends with the spawning animation, which activates it.
  virtual Task<> SpawnAsync(std::optional<Vec3> position);
  virtual void Despawn();  // Hides it, without effects and with full health.
  void Activate() override;
  void Deactivate() override;
  void SetIsControlledByScriptedSequence(bool isControlled) override;

  // ---- Its parts
  Transform* GetHeldObjectOrigin() const { return _heldObjectOrigin.get(); }
  const Ref<BreakableColliderOverride>& GetBreakableColliderOverride() const {
    return _breakableColliderOverride;
  }
  const Ref<ChargeColliderOverride>& GetChargeColliderOverride() const { return _chargeColliderOverride; }
  const Ref<HideoutColliderOverride>& GetHideoutColliderOverride() const { return _hideoutColliderOverride; }
  const Ref<PackBehaviour>& GetPackBehaviour() const { return _packBehaviour; }
  const Ref<SwarmBehaviour>& GetSwarmBehaviour() const { return _swarmBehaviour; }
  const Ref<GroundTremorBehaviour>& GetGroundTremorBehaviour() const { return _groundTremorBehaviour; }
  const Ref<PillarSpawnerBehaviour>& GetPillarSpawnerBehaviour() const { return _pillarSpawnerBehaviour; }
  const Ref<JumpImpactBehaviour>& GetJumpImpactBehaviour() const { return _jumpImpactBehaviour; }

  // ---- The tree
  const Ref<TreeRunner>& GetBehaviorTree() const { return _behaviorTree; }
  // The trees of its abilities and of its SubTree tasks. Each has variables of its own.
  const std::vector<std::shared_ptr<TreeInstance>>& GetSpawnedTrees() const { return _spawnedTrees; }
  Steps EnableBehaviourCR();  // Lets the tree go on, once no scripted sequence controls the character.
  void NotifyBehaviorTreeReevaluationRequested() { OnBehaviorTreeReevaluationRequested(); }
  void NotifyStatusEffectTreeReevaluationRequested(const EffectDataPtr& effect) {
    OnStatusEffectTreeReevaluationRequested(effect);
  }

  // ---- Targets
  // The range Attack is that of the current ability.
  Target* FindTarget(TargetingRange targetingRange, bool useLineOfSight) override;
  void EvaluateSettingAttackerAsTarget(CharacterBase& attacker) override;
  // From now on it looks for enemies around that ally. Without a range, it is the character's detection range.
  // A tree that has the variable Protected finds the ally's object there.
  void SetAsProtectorOf(Ref<DamageableBase> targetToProtect,
                        float protectionRange = std::numeric_limits<float>::infinity());
  // Detect replaces the maximum of the given range, Attack both ends if an ability is selected, and Override nothing.
  Range GetRange(TargetingRange targetingRange, Range given) const;
  bool IsExposedToTarget() const;  // Nothing on the navigation mesh lies between them.

  // ---- Abilities. The tree selects one, warns of it, uses it, starts its cooldown and completes it.
  bool IsAnyAbilityReady() const;
  // Null when none is ready. The one to avoid is still chosen when there is no other.
  AbilityDataPtr GetRandomAbilityByWeight(bool shouldUseRange, std::string_view abilityIdToAvoid,
                                          bool requiresAbilityTree);
  const AbilityDataPtr& GetCurrentAbilityData() const { return _currentAbilityData; }
  void SetSelectedAbility(AbilityDataPtr abilityData);
  // The seconds to wait.
  float ShowAbilityForeshadow(Ref<Transform> origin, Ref<Transform> destination, float length);
  Task<bool> UseAbilityAsync(const AbilityActivation& activation);
  void BeginCurrentAbilityCooldown();
  void CompleteCurrentAbility(bool shouldNotifyReevaluation);
  void UseAbilityInstantlyById(std::string_view id);  // Does nothing unless that active ability is ready.

  // ---- Movement
  // Of the places that it can reach within the radius. Its own position when there is none.
  Vec3 FurthestReachablePositionFromTarget(Vec3 targetPosition, float radius) const;
  void MoveAwayFromTarget(Vec3 targetPosition, float distance);
  void StartPush(Vec2 direction, float speed, float duration) override;

 protected:
  void HandleEffectApplied(const EffectDataPtr& effect, bool isNewEffect) override;
  void HandleEffectRemoved(const EffectDataPtr& effect, bool exceededStackCount) override;
  virtual bool StartsUnaware() const { return true; }
  virtual bool HealsWhenDespawned() const { return true; }
  // Despawning takes all effects away, also those of its level, its armour and the mission's difficulty.
  void RestoreInnateEffects();

  void validate() override;
  void onCreated() override;
  void onUpdate() override;

 private:
  void AssembleTree();
  void PlugAbilityTrees(TreeInstance& tree);
  void InjectSubTrees(TreeInstance& tree);
  void SetTreeRunning(bool isRunning);
  void PublishProtectedAlly();
  void AddToTreeVariables(const ActionModeEffectData& effect, int sign);
  void HandleTargetChanged(CharacterBase&, Target* target);
  void SetTracked(bool isTracked) const;

  std::vector<std::shared_ptr<TreeInstance>> _spawnedTrees;
  bool _isBehaviorTreeInitialized = false, _hasLostInnateEffects = false;
  TargetingType _targetingType = TargetingType::Standard;
  Ref<DamageableBase> _targetToProtect;
  float _protectionRange = 0;
  AbilityDataPtr _currentAbilityData;
  std::vector<AbilityDataPtr> _temporaryAbilities;  // Kept only to reuse its memory.
};

}  // namespace Tessarin
