/*
 * Runs an enemy or another computer-controlled character: its life from loading to despawning, its
 * behaviour tree, and the actions that the tree's tasks call. LoadCharacterData() assembles the
 * tree once, SpawnAsync() shows the character, Activate() starts the tree, and Despawn() resets
 * the character so that it can be spawned again. The tree picks an ability into
 * _currentAbilityData, which then sets the attack range, is used, and is cleared at completion.
 * Effects reach the tree by changing its variables, and changes of target ask it to evaluate
 * again.
 */
#include "Game/AI/AICharacter.h"

#include "Game/AI/Behaviours/AggroBehaviour.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/ColliderOverrides.h"
#include "Game/AI/Behaviours/GroundTremorBehaviour.h"
#include "Game/AI/Behaviours/JumpImpactBehaviour.h"
#include "Game/AI/Behaviours/LightReactionBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/AI/Behaviours/PillarSpawnerBehaviour.h"
#include "Game/AI/Behaviours/SwarmBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/AI/Tasks/TreeSockets.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/Landmark.h"
#include "Game/Presentation/Widgets/Trackable.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Body.h"
#include "engine/text/Unicode.h"
#include "engine/trees/TreeRunner.h"

template struct reflect::Class<Tessarin::AICharacter, Tessarin::CharacterBase, Tessarin::AICharacterFields>;

namespace Tessarin {
namespace {

// Returns the child whose class is exactly T. One kind of collider override derives from another, so an
// ordinary search would find the wrong one.
template <class T>
void LinkColliderOverride(const SceneObject& character, Ref<T>& link) {
  // A link that is already set is kept; otherwise the first exact match wins.
  for (T* each : character.findAllBelow<T>(Search::All))
    if (!link && typeid(*each) == typeid(T)) link = each;
}

}  // namespace

void AICharacter::validate() {
  CharacterBase::validate();
  LinkRequired(*this, _behaviorTree, "_behaviorTree");
  LinkColliderOverride(object(), _breakableColliderOverride);
  LinkColliderOverride(object(), _chargeColliderOverride);
  LinkColliderOverride(object(), _hideoutColliderOverride);
  LinkIfPresent(*this, _packBehaviour);
  LinkIfPresent(*this, _swarmBehaviour);
  LinkIfPresent(*this, _groundTremorBehaviour);
  LinkIfPresent(*this, _pillarSpawnerBehaviour);
  LinkIfPresent(*this, _jumpImpactBehaviour);
  LinkIfPresent(*this, _aggroBehaviour);
}

// ---- Life

void AICharacter::onCreated() {
  CharacterBase::onCreated();
  // The tree must not start by itself, since it is assembled only when the character's data is
  // loaded.
  _behaviorTree->startsWhenEnabled = false;
  // They hide themselves at their start. In the copy of a running character that must not be in its first charge.
  if (_chargeColliderOverride) _chargeColliderOverride->object().setActive(true);
  if (_hideoutColliderOverride) _hideoutColliderOverride->object().setActive(true);
  Deactivate();
}

void AICharacter::LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                                    const CharacterSurroundings& surroundings,
                                    std::span<const AnimationClipSelector> spawningClips) {
  CharacterBase::LoadCharacterData(loadingParameters, surroundings, spawningClips);
  if (_groundTremorBehaviour) _groundTremorBehaviour->Initialize();
  if (_pillarSpawnerBehaviour) _pillarSpawnerBehaviour->Initialize();
  if (_swarmBehaviour) _swarmBehaviour->Initialize();
  // Loading again keeps the assembled tree. The base call above must come first, because the tree
  // is built from the abilities in the character's data.
  if (!std::exchange(_isBehaviorTreeInitialized, true)) AssembleTree();
  // The tree waits here until Activate().
  SetTreeRunning(false);
}

Task<> AICharacter::SpawnAsync(std::optional<Vec3> position) {
  // Effects come back before the character is shown.
  RestoreInnateEffects();
  if (position) transform().setPosition(*position);
  // Read back after the move, so that it is also right when no position was given and the
  // character stays where it is.
  LastSpawnPosition = transform().position();
  LastSpawnDirection = transform().forward();
  object().setActive(true);
  return GetAnimationBehaviour()->PlaySpawningSequenceAsync();
}

void AICharacter::RestoreInnateEffects() {
  // Does nothing at the first spawn, because only Despawn() sets the flag. Clearing it at once
  // keeps the effects from being applied twice.
  if (!std::exchange(_hasLostInnateEffects, false)) return;
  GetCharactersController()->GetActionModeDataLoader().ApplyInnateEffects(*GetCharacterData(),
                                                                          *GetEffectsController());
  if (HealsWhenDespawned()) ResetHealth();  // Its maximum may have risen.
}

void AICharacter::Activate() {
  object().setActive(true);
  SetTracked(false);
  // Removing the handler first keeps a second Activate() without Deactivate() from registering it
  // twice.
  GetTargetingBehaviour()->OnTargetChanged.remove(this, &AICharacter::HandleTargetChanged);
  if (object().find<Trackable>())
    GetTargetingBehaviour()->OnTargetChanged.add(this, &AICharacter::HandleTargetChanged);
  if (StartsUnaware()) SetIsAlerted(false);
  if (_packBehaviour) _packBehaviour->Initialize();
  CharacterBase::Activate();
  _behaviorTree->pausesWhenDisabled = true;
  // A character that a scripted sequence controls stays paused;
  // SetIsControlledByScriptedSequence(false) starts its tree later.
  SetTreeRunning(!IsControlledByScriptedSequence());
}

// The pointer to an enemy is shown only while that enemy has a target.
void AICharacter::SetTracked(bool isTracked) const {
  if (auto* trackable = object().find<Trackable>()) trackable->SetIsTrackingObjectEnabled(isTracked);
}

void AICharacter::HandleTargetChanged(CharacterBase&, Target* target) {
  SetTracked(target != nullptr);
  // Losing the target asks for a new evaluation just as finding one does.
  OnBehaviorTreeReevaluationRequested();
}

void AICharacter::Deactivate() {
  SetTracked(false);
  GetTargetingBehaviour()->OnTargetChanged.remove(this, &AICharacter::HandleTargetChanged);
  GetAbilityBehaviour()->ClearPermanentProjectilesOnSelf();
  // Has to be asked before the base class deactivates the character at the end.
  if (IsActive()) FreeCoverArea();
  // Activate() sets this again. Here the tree is to be stopped, not kept paused for later.
  _behaviorTree->pausesWhenDisabled = false;
  _behaviorTree->setEnabled(false);
  _behaviorTree->stop();
  CharacterBase::Deactivate();
}

void AICharacter::Despawn() {
  // The tree has to stop before the data that its tasks use is cleared below.
  Deactivate();
  ForgetCovers();
  PreviousHideout = nullptr;
  _currentAbilityData = nullptr;
  GetAbilityBehaviour()->InterruptAbility();
  GetRigidbody()->reportsContacts = true;

  TargetingBehaviour& targeting = *GetTargetingBehaviour();
  targeting.ClearRigidBodiesToIgnore();
  targeting.IgnoreOwnRigidBody();
  targeting.Unlock();

  // The effects go first: a character that isn't alive doesn't take its speed back when a slowing effect ends.
  GetEffectsController()->ClearEffects();
  // ClearEffects() has also taken the innate effects, which RestoreInnateEffects() applies again
  // at the next spawn.
  _hasLostInnateEffects = true;
  // An effect that ends takes its amount off a tree variable, even when the stopped tree has reset that already.
  if (GetBehaviorTree()) GetBehaviorTree()->resetValues();
  GetMovementBehaviour()->ForgetOrders();
  StopBark();  // A line must not carry over into the character's next life.
  if (HealsWhenDespawned()) ResetHealth();
  object().setActive(false);
  SetOwnTargetValidity(false);  // Whoever aims at the character lets go of it.
  SetOwnTargetValidity(true);   // As a new character is. Nobody finds it while it is hidden.
  // Comes last, so that listeners find the character completely reset.
  OnDespawned(*this);
}

void AICharacter::onUpdate() {
  CharacterBase::onUpdate();
  if (!_aggroBehaviour || !_aggroBehaviour->activeAndEnabled() || !IsAlive() || IsLeavingScreen()) return;
  const Ref<Hero>& hero = GetCharactersController()->GetHero();
  // Compares squares and so needs no root: a limit of 10 is tested against 100. Height is left
  // out.
  if (hero && MathUtils::XZ(hero->transform().position() - transform().position()).squaredLength() <=
                  _minDistanceToHeroForEvaluation * _minDistanceToHeroForEvaluation)
    _aggroBehaviour->ManualUpdate();
}

void AICharacter::SetIsControlledByScriptedSequence(bool isControlled) {
  CharacterBase::SetIsControlledByScriptedSequence(isControlled);
  // For a dead character only the base class notes the change; its tree must not be started again.
  if (!IsAlive()) return;
  SetTreeRunning(!isControlled);
  LightReactionBehaviour* lightReaction = GetLightReactionBehaviour().get();
  if (isControlled) {
    GetAnimationBehaviour()->HandleScriptedSequenceActivated();
    if (lightReaction) lightReaction->HandleScriptedSequenceActivated();
    // The sequence mustn't find the character still locked on a target from the fight.
    GetTargetingBehaviour()->Unlock();
  } else {
    GetMovementBehaviour()->ResumeMovement();
    GetAnimationBehaviour()->HandleScriptedSequenceDeactivated();
    if (lightReaction) lightReaction->HandleScriptedSequenceDeactivated();
  }
}

// ---- The behaviour tree

void AICharacter::AssembleTree() {
  // Without a base tree, the component keeps the tree it has.
  if (!_baseTree) return;
  const std::shared_ptr<TreeInstance> tree = _baseTree->instantiate();
  // Ability trees go in before the sockets are filled, so the search for sockets runs on the tree
  // with its abilities.
  PlugAbilityTrees(*tree);
  InjectSubTrees(*tree);
  _behaviorTree->setInstance(tree);
  // SetAsProtectorOf() may have been called before, and the new instance doesn't know its value
  // yet.
  PublishProtectedAlly();
}

// Child k of the selector is the tree of the ability with index k. The selector's authored child is a
// placeholder, which the first ability replaces.
void AICharacter::PlugAbilityTrees(TreeInstance& tree) {
  auto* selector = tree.findTask<AbilitySelector>();
  if (!selector) return;
  const std::vector<AbilityDataPtr>& abilities = GetCharacterData()->Abilities;
  int index = 0;
  for (const AbilityDataPtr& ability : abilities) {
    // Abilities without a tree don't use up an index. If the first and third of three abilities
    // have trees, they get 0 and 1.
    if (!ability->BehaviorTree) continue;
    // This refers to an element of _spawnedTrees, so nothing may be added to that vector while the
    // reference is in use.
    const std::shared_ptr<TreeInstance>& abilityTree =
        _spawnedTrees.emplace_back(ability->BehaviorTree->instantiate());
    // Tells the tree which ability it serves, as several abilities may share one tree asset.
    abilityTree->variables().set<Text>("AbilityId", ability->Id);
    ability->BehaviourTreeIndex = index;
    if (&ability == &abilities.front())
      selector->replaceOrAppendChild(index, abilityTree->root());
    else
      selector->insertChild(index, abilityTree->root());
    ++index;
  }
}

void AICharacter::InjectSubTrees(TreeInstance& tree) {
  std::vector<std::shared_ptr<TreeTask>>
      placeholders;  // Kept alive, because later sockets may lie inside them.
  for (SubTree* socket : tree.findTasks<SubTree>()) {
    if (!socket->SubTreeToInsert) continue;
    std::ranges::copy(socket->children(), std::back_inserter(placeholders));
    const std::shared_ptr<TreeInstance> subTree = socket->SubTreeToInsert->instantiate();
    // Nested sockets are filled before the subtree is plugged in. The recursion ends at trees
    // without filled sockets, so a tree must not contain itself, even indirectly.
    InjectSubTrees(*subTree);
    socket->replaceOrAppendChild(0, subTree->root());
    // Subtrees have variables of their own; AddToTreeVariables() reaches them through this list.
    _spawnedTrees.push_back(subTree);
  }
}

void AICharacter::SetTreeRunning(bool isRunning) {
  _behaviorTree->setEnabled(isRunning);
  // Pausing, unlike the stop() in Deactivate(), lets the tree go on later from where it was.
  isRunning ? _behaviorTree->start() : _behaviorTree->pause();
}

Steps AICharacter::EnableBehaviourCR() {
  while (IsControlledByScriptedSequence()) co_yield frame;
  _behaviorTree->start();
}

void AICharacter::HandleEffectApplied(const EffectDataPtr& effect, bool isNewEffect) {
  CharacterBase::HandleEffectApplied(effect, isNewEffect);
  // Runs for each application, not only for a new effect, so stacks add up: a value of 2 applied
  // twice adds 4, and two removals take 4 off.
  AddToTreeVariables(*effect, +1);
  if (effect->Mode == EffectMode::AddTag && effect->StringValue == "CritReact")
    GetMovementBehaviour()->StopMovement();
}

void AICharacter::HandleEffectRemoved(const EffectDataPtr& effect, bool exceededStackCount) {
  // Done before the request below, so that the tree evaluates with the reduced values.
  AddToTreeVariables(*effect, -1);
  if (exceededStackCount && GetEffectsController()->IsEffectTagValid(*effect))
    OnStatusEffectTreeReevaluationRequested(effect);
  CharacterBase::HandleEffectRemoved(effect, exceededStackCount);
}

void AICharacter::AddToTreeVariables(const ActionModeEffectData& effect, int sign) {
  const auto addEverywhere = [&]<class T>(T amount) {
    // The type must match as well as the name. Trees without such a variable are left alone.
    if (T* variable = _behaviorTree->variables().find<T>(effect.StringValue)) *variable += amount;
    for (const std::shared_ptr<TreeInstance>& tree : _spawnedTrees)
      if (T* variable = tree->variables().find<T>(effect.StringValue)) *variable += amount;
  };
  // The sign is applied after rounding. Rounding 2.5 and -2.5 separately could give amounts that
  // don't cancel out when the effect ends.
  if (effect.Mode == EffectMode::IncrementAIInt) addEverywhere(sign * roundToInt(effect.Value));
  if (effect.Mode == EffectMode::IncrementAIFloat) addEverywhere(static_cast<float>(sign) * effect.Value);
}

// ---- Targets

Target* AICharacter::FindTarget(TargetingRange targetingRange, bool useLineOfSight) {
  // A protector whose ally has been killed searches like any other character, since the link is
  // null then.
  const bool isProtector = _targetingType == TargetingType::Protector && _targetToProtect;
  float radius = 0;
  if (targetingRange == TargetingRange::Detect)
    radius =
        isProtector && std::isfinite(_protectionRange) ? _protectionRange : GetCharacterData()->DetectRange;
  if (targetingRange == TargetingRange::Attack && _currentAbilityData)
    radius = _currentAbilityData->MaximumAttackRange;

  if (isProtector)
    GetTargetingBehaviour()->TargetClosestEnemy(
        SearchArea::Sphere{_targetToProtect->GetRigidbody()->centerOfMass(), radius}, useLineOfSight);
  else
    TargetClosestEnemyInView(radius, useLineOfSight);
  return GetTargetingBehaviour()->GetTarget().get();
}

void AICharacter::EvaluateSettingAttackerAsTarget(CharacterBase& attacker) {
  // An attacker never replaces a target that the character already has.
  if (GetTargetingBehaviour()->HasTarget()) return;
  GetTargetingBehaviour()->SetTarget(&attacker.transform(), TargetAcquisitionType::Attack);
  OnBehaviorTreeReevaluationRequested();
}

void AICharacter::SetAsProtectorOf(Ref<DamageableBase> targetToProtect, float protectionRange) {
  _targetingType = TargetingType::Protector;
  _targetToProtect = std::move(targetToProtect);
  _protectionRange = protectionRange;
  PublishProtectedAlly();
  if (!_targetToProtect) return;
  // Calling this again for the same ally must not leave two handlers.
  _targetToProtect->OnKilled.remove(this);
  _targetToProtect->OnKilled.add(this, [this](const DamageableBase& ally) {
    // A former ally still has its handler, and its death must not end the protection of the
    // present one.
    if (_targetToProtect.get() != &ally) return;
    _targetToProtect = nullptr;
    if (_behaviorTree) PublishProtectedAlly();
  });
}

void AICharacter::PublishProtectedAlly() {
  _behaviorTree->variables().set<Ref<SceneObject>>("Protected",
                                                   _targetToProtect ? &_targetToProtect->object() : nullptr);
}

AICharacter::Range AICharacter::GetRange(TargetingRange targetingRange, Range given) const {
  // Only the maximum is replaced here. For an attack without a selected ability, the given range
  // is returned unchanged.
  if (targetingRange == TargetingRange::Detect) return {given.Minimum, GetCharacterData()->DetectRange};
  if (targetingRange == TargetingRange::Attack && _currentAbilityData)
    return {_currentAbilityData->MinimumAttackRange, _currentAbilityData->MaximumAttackRange};
  return given;
}

bool AICharacter::IsExposedToTarget() const {
  const Ref<Target>& target = GetTargetingBehaviour()->GetTarget();
  // Casts along the navigation mesh: the target counts as exposed when nothing stops a straight
  // line to it.
  return target && !GetMovementBehaviour()->GetAgent()->cast(target->transform().position()).stopped;
}

// ---- Abilities

bool AICharacter::IsAnyAbilityReady() const { return GetAbilitiesController()->IsAnyActiveAbilityReady(); }

AbilityDataPtr AICharacter::GetRandomAbilityByWeight(bool shouldUseRange, std::string_view abilityIdToAvoid,
                                                     bool requiresAbilityTree) {
  const Ref<Target>& target = GetTargetingBehaviour()->GetTarget();
  // An empty distance means that range doesn't matter. When it matters but there is no target, -1
  // is passed.
  std::optional<float> distance;
  if (shouldUseRange)
    distance = target ? distanceBetween(transform().position(), target->transform().position()) : -1;

  // The member is reused to save allocations, so its contents last only until the next call.
  std::vector<AbilityDataPtr>& candidates = _temporaryAbilities;
  candidates.clear();
  GetAbilitiesController()->TryFillWithReadyAbilities(AbilityType::AnyActive, candidates, distance,
                                                      requiresAbilityTree);
  // The last ability is avoided only when there is a choice. With A and B ready and A to be
  // avoided, B remains; with A alone, A is used again.
  if (candidates.size() >= 2 && !isBlank(abilityIdToAvoid)) {
    const auto avoided =
        std::ranges::find_if(candidates, [&](const auto& each) { return each->Id == abilityIdToAvoid; });
    if (avoided != candidates.end()) candidates.erase(avoided);
  }
  return AbilitiesController::TryGetRandomAbilityByWeight(candidates);
}

void AICharacter::SetSelectedAbility(AbilityDataPtr abilityData) {
  // Hides the warnings of the previous ability before another one takes its place.
  GetAbilityBehaviour()->HideAllForeshadows();
  _currentAbilityData = std::move(abilityData);
}

float AICharacter::ShowAbilityForeshadow(Ref<Transform> origin, Ref<Transform> destination, float length) {
  return GetAbilityBehaviour()->ShowAbilityForeshadow(_currentAbilityData.get(), std::move(origin),
                                                      std::move(destination), length);
}

Task<bool> AICharacter::UseAbilityAsync(const AbilityActivation& activation) {
  return GetAbilityBehaviour()->ActivateAbilityAsync(_currentAbilityData, activation);
}

void AICharacter::BeginCurrentAbilityCooldown() {
  // Must be called before CompleteCurrentAbility(), which forgets the ability and would leave
  // nothing to cool down.
  if (_currentAbilityData) GetAbilitiesController()->SetAbilityOnCooldown(_currentAbilityData);
}

void AICharacter::CompleteCurrentAbility(bool shouldNotifyReevaluation) {
  _currentAbilityData = nullptr;
  if (shouldNotifyReevaluation) OnBehaviorTreeReevaluationRequested();
}

void AICharacter::UseAbilityInstantlyById(std::string_view id) {
  const AbilityDataPtr ability = GetAbilitiesController()->GetActiveAbilityById(id);
  if (!ability) return;
  // The ability stays selected afterwards, until it is completed or replaced.
  SetSelectedAbility(ability);
  forget(GetAbilityBehaviour()->UseAbilityInstantlyAsync(ability, /*shouldShowForeshadow=*/true,
                                                         /*isCheckingForRange=*/true));
}

// ---- Movement

Vec3 AICharacter::FurthestReachablePositionFromTarget(Vec3 targetPosition, float radius) const {
  // Tries 16 directions in steps of 22.5 degrees, beginning straight away from the target. When no
  // path is found at all, the character's own position is returned.
  constexpr int kFleeSamples = 16;
  const Quaternion step = Quaternion::about(Vec3::up, 360.f / kFleeSamples);
  const Vec3 position = transform().position();
  Vec3 direction = (position - targetPosition).normalized(), best = position;
  float bestDistance = 0;
  NavPath path;
  for (int sample = 0; sample < kFleeSamples; ++sample, direction = step * direction) {
    if (!GetMovementBehaviour()->GetAgent()->findPath(position + direction * radius, path)) continue;
    // The end of the path is measured, not the point that was asked for, because the path may end
    // elsewhere. With the target 3 away and a radius of 4, the first direction can reach a squared
    // distance of 49, the opposite one only 1.
    if (const float distance = (path.corners.back() - targetPosition).squaredLength();
        distance >= bestDistance) {
      best = path.corners.back();
      bestDistance = distance;
    }
  }
  return best;
}

void AICharacter::MoveAwayFromTarget(Vec3 targetPosition, float distance) {
  GetMovementBehaviour()->MoveToDestination(FurthestReachablePositionFromTarget(targetPosition, distance));
}

void AICharacter::StartPush(Vec2 direction, float speed, float duration) {
  if (!IsAlive()) return;
  CharacterBase::StartPush(direction, speed, duration);
  // The push moves the character from its place, so it can't keep its cover.
  LoseCover();
}

}  // namespace Tessarin
