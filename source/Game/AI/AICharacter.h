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

// If a behaviour is null, the character uses the one on its own object, and the collider override of a child.
// Only the runner is required.
struct AICharacterFields {
  // May contain one AbilitySelector, whose children become the trees of the character's abilities. Without a
  // tree the character does nothing.
  Ref<BehaviorTree> _baseTree;
  Ref<TreeRunner> _behaviorTree;
  Ref<Transform> _heldObjectOrigin;
  // Beyond this distance from the hero, the aggro behaviour is not updated.
  float _minDistanceToHeroForEvaluation = 40;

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

// A character that is controlled by a behaviour tree: an enemy, a companion or a boss. It is loaded once, and
// can then be spawned and despawned any number of times. The tree runs while the character is active, and is
// paused while a scripted sequence controls it. The tree's tasks call the functions below.
class AICharacter : public CharacterBase, public CoverMemory, AICharacterFields {
 public:
  enum class TargetingType { Standard, Protector };
  struct Range {
    float Minimum = 0, Maximum = 0;
  };

  // For a change of target it is raised only by characters with a Trackable, which enemies have and
  // companions don't.
  Event<> OnBehaviorTreeReevaluationRequested;
  // Raised when a newer copy of an effect's tag replaces an older one.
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
  // Shows the character, at the given position if there is one. The task completes when the spawning
  // animation has ended and the character is active.
  virtual Task<> SpawnAsync(std::optional<Vec3> position);
  virtual void Despawn();  // Hides the character, removes its effects and restores its health.
  void Activate() override;
  void Deactivate() override;
  void SetIsControlledByScriptedSequence(bool isControlled) override;

  // ---- Parts of the character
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

  // ---- The behaviour tree
  const Ref<TreeRunner>& GetBehaviorTree() const { return _behaviorTree; }
  // The trees of the abilities and of SubTree tasks. Each has its own variables.
  const std::vector<std::shared_ptr<TreeInstance>>& GetSpawnedTrees() const { return _spawnedTrees; }
  Steps EnableBehaviourCR();  // Resumes the tree when no scripted sequence controls the character any more.
  void NotifyBehaviorTreeReevaluationRequested() { OnBehaviorTreeReevaluationRequested(); }
  void NotifyStatusEffectTreeReevaluationRequested(const EffectDataPtr& effect) {
    OnStatusEffectTreeReevaluationRequested(effect);
  }

  // ---- Targets
  // TargetingRange::Attack is the range of the selected ability.
  Target* FindTarget(TargetingRange targetingRange, bool useLineOfSight) override;
  void EvaluateSettingAttackerAsTarget(CharacterBase& attacker) override;
  // From now on the character searches for enemies around that ally. Without a range, the character's
  // detection range is used. If the tree has a variable "Protected", it is set to the ally's object.
  void SetAsProtectorOf(Ref<DamageableBase> targetToProtect,
                        float protectionRange = std::numeric_limits<float>::infinity());
  // Detect replaces the given range's maximum by the character's value. Attack replaces both ends if an
  // ability is selected. Override returns the given range.
  Range GetRange(TargetingRange targetingRange, Range given) const;
  bool IsExposedToTarget() const;  // Returns true if nothing on the navigation mesh lies between them.

  // ---- Abilities. The tree selects an ability, shows its foreshadow, uses it, starts its cooldown and
  // completes it.
  bool IsAnyAbilityReady() const;
  // Returns null if no ability is ready. The ability to avoid is returned only if there is no other.
  AbilityDataPtr GetRandomAbilityByWeight(bool shouldUseRange, std::string_view abilityIdToAvoid,
                                          bool requiresAbilityTree);
  const AbilityDataPtr& GetCurrentAbilityData() const { return _currentAbilityData; }
  void SetSelectedAbility(AbilityDataPtr abilityData);
  // Returns how many seconds to wait.
  float ShowAbilityForeshadow(Ref<Transform> origin, Ref<Transform> destination, float length);
  Task<bool> UseAbilityAsync(const AbilityActivation& activation);
  void BeginCurrentAbilityCooldown();
  void CompleteCurrentAbility(bool shouldNotifyReevaluation);
  // Does nothing unless it is an active ability that is ready.
  void UseAbilityInstantlyById(std::string_view id);

  // ---- Movement
  // Returns the character's own position if it can't reach any other one within the radius.
  Vec3 FurthestReachablePositionFromTarget(Vec3 targetPosition, float radius) const;
  void MoveAwayFromTarget(Vec3 targetPosition, float distance);
  void StartPush(Vec2 direction, float speed, float duration) override;

 protected:
  void HandleEffectApplied(const EffectDataPtr& effect, bool isNewEffect) override;
  void HandleEffectRemoved(const EffectDataPtr& effect, bool exceededStackCount) override;
  virtual bool StartsUnaware() const { return true; }
  virtual bool HealsWhenDespawned() const { return true; }
  // Restores the effects of the character's level, its armour and the mission's difficulty, because
  // despawning removes all effects.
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
  std::vector<AbilityDataPtr> _temporaryAbilities;  // A member only to reuse its memory.
};

}  // namespace Tessarin
