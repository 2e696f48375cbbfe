// Tasks for the trees of abilities. The AbilitySelector (TreeSockets.h) chooses one of these trees.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/Attacks/AimedBallisticProjectile.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/maths/Random.h"
#include "engine/physics/Body.h"
#include "engine/trees/StockTasks.h"

namespace Tessarin {
namespace {

// An ability that failed with an error is interrupted, so that the character can use another one.
TreeStatus PollAbility(const std::optional<Task<bool>>& use, AbilityBehaviourBase& abilityBehaviour) {
  if (!use) return TreeStatus::Failure;
  if (!use->done()) return TreeStatus::Running;
  if (use->status() == TaskStatus::Completed) return successIf(use->result());
  abilityBehaviour.InterruptAbility();
  return TreeStatus::Failure;
}

}  // namespace

struct AbilityIdFields {
  SharedText AbilityId;  // The character sets the variable of this name in each ability's tree.
};

// The root of an ability's tree, which runs only while an ability is selected. At its end, whatever the
// result, the ability is completed and the character's tree is evaluated again.
class AbilitySequence : public CharacterTask<stock::Sequence>, AbilityIdFields {
  bool canExecute() const override {
    return Sequence::canExecute() && GetCharacter().GetCurrentAbilityData();
  }
  void onEnd() override { GetCharacter().CompleteCurrentAbility(/*shouldNotifyReevaluation=*/true); }
};

struct SelectableAbilities {
  AbilityType Value = AbilityType::First;  // Several slots are written "First, Second".
};

struct ExecuteAbilityFields {
  SelectableAbilities _selectableAbilities;
  bool _shouldShowAbilityForeshadow = true;
  bool _shouldShowProjectileForeshadow = true;
  bool _isCheckingForRange = false;
  bool _isAnimationChainingLocked = false;
  bool _isMovementAllowed = true;
  // These two receive the id and the seconds of the ability that it uses.
  SharedText AbilityId;
  SharedFloat AbilityDurationTime;
};

// Uses one of the ready abilities in the given slots, chosen at random by weight. Fails if there is none.
// Aborting the task doesn't stop the ability; InterruptAbility does.
class ExecuteAbility : public CharacterAction, ExecuteAbilityFields {
  void onStart() override {
    _abilityTask.reset();
    const AbilityDataPtr ability = PickAbility();
    if (!ability) return;
    GetCharacter().SetSelectedAbility(ability);
    _abilityTask =
        GetCharacter().UseAbilityAsync({.ShouldShowAbilityForeshadow = _shouldShowAbilityForeshadow,
                                        .ShouldShowProjectileForeshadow = _shouldShowProjectileForeshadow,
                                        .IsCheckingForRange = _isCheckingForRange,
                                        .IsAnimationChainingLocked = _isAnimationChainingLocked});
    AbilityId.set(ability->Id);
    AbilityDurationTime.set(ability->GetMaxAbilityDurationTime());
    // An ability that kills its user has ended this task already, and nobody would resume the movement.
    if (_isMovementAllowed || !isRunning()) return;
    GetMovement().PauseMovement();
    GetAgent().setVelocity({});
  }
  TreeStatus onUpdate() override { return PollAbility(_abilityTask, GetAbilityBehaviour()); }
  void onEnd() override {
    if (!_isMovementAllowed) GetMovement().ResumeMovement();
  }

  AbilityDataPtr PickAbility() {
    _readyAbilities.clear();
    GetCharacter().GetAbilitiesController()->TryFillWithReadyAbilities(
        _selectableAbilities.Value, _readyAbilities, std::nullopt, /*requiresAbilityTree=*/false);
    return AbilitiesController::TryGetRandomAbilityByWeight(_readyAbilities);
  }

  std::optional<Task<bool>> _abilityTask;
  std::vector<AbilityDataPtr> _readyAbilities;  // Kept only to reuse its memory.
};

struct ForeshadowFields {
  bool _isForeshadowingMovement = false;  // Shows the way of a charge, as far as the navigation mesh allows.
  bool _isForeshadowingAbility = false;   // Shows the ability's range. Without either, the task only waits.
  SharedFloat ProjectionMaxDistance;      // Of the movement.
};

// Shows the foreshadow of the selected ability, and waits until it is over.
class Foreshadow : public CharacterAction, ForeshadowFields {
  void onStart() override {
    _foreshadowTime = Loop::gameTime() + (_isForeshadowingMovement ? ShowMovement() : ShowAbility());
  }
  TreeStatus onUpdate() override { return RunningUntil(Loop::gameTime() >= _foreshadowTime); }

  float ShowMovement() {
    const Vec3 end = NavMeshUtils::GetFurthestPositionOnNavmesh(GetAgent(), transform().forward(),
                                                                ProjectionMaxDistance.get());
    SceneObject* target = GetAimedObject();
    return GetCharacter().ShowAbilityForeshadow(&transform(), target ? &target->transform() : nullptr,
                                                GetDistanceTo(end));
  }
  float ShowAbility() {
    const AbilityDataPtr ability = GetCharacter().GetCurrentAbilityData();
    if (!ability) return 0;
    if (_isForeshadowingAbility)
      GetCharacter().ShowAbilityForeshadow(&GetAbilityBehaviour().GetProjectileOrigin(), nullptr,
                                           ability->MaximumAttackRange);
    return ability->ForeshadowDisplayDuration;
  }

  float _foreshadowTime = 0;  // The game time at which it ends.
};

class TriggerAbilityAnimation : public CharacterAction, AbilityIdFields {
  void onStart() override { GetAnimation().TriggerAbility(AbilityId.get()); }
};

struct WaitAbilityDurationFields {
  SharedFloat AbilityDuration;
};

// Counts the variable down to 0, so that other tasks can read the remaining seconds.
class WaitAbilityDuration : public ActionTask, WaitAbilityDurationFields {
  TreeStatus onUpdate() override {
    AbilityDuration.set(std::max(AbilityDuration.get() - Loop::delta(), 0.f));
    return RunningUntil(AbilityDuration.get() == 0);
  }
};

class BeginAbilityCooldown : public CharacterAction {
  TreeStatus onUpdate() override {
    GetCharacter().BeginCurrentAbilityCooldown();
    return TreeStatus::Success;
  }
};

class IsAnyAbilityReady : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(GetCharacter().IsAnyAbilityReady()); }
};

class WaitForAbilityReady : public CharacterAction {
  TreeStatus onUpdate() override { return RunningUntil(GetCharacter().IsAnyAbilityReady()); }
};

class TriggerEnrageAbility : public CharacterAction {
  TreeStatus onUpdate() override {
    GetAbilityBehaviour().TriggerPassiveAbility(AbilityTrigger::OnEnrage);
    return TreeStatus::Success;
  }
};

struct SpawnHoldableProjectilesFields {
  // These two receive what the character holds, and the seconds of its ability.
  SharedObjects Projectiles;
  SharedFloat AbilityDurationTime;
};

// Puts the projectiles of the selected ability into the character's hand. DropProjectiles throws them.
class SpawnHoldableProjectiles : public CharacterAction, SpawnHoldableProjectilesFields {
  void onStart() override {
    ClearThoseStillHeld();
    Projectiles.set({});
    _abilityTask.reset();
    const AbilityDataPtr ability = GetCharacter().GetCurrentAbilityData();
    if (!ability) return;
    // A new list, because a run that was aborted may still be adding to the last one.
    _projectiles = std::make_shared<std::vector<Ref<SceneObject>>>();
    _abilityTask = GetAbilityBehaviour().SpawnHoldableProjectiles(ability, _projectiles);
    AbilityDurationTime.set(ability->GetMaxAbilityDurationTime());
  }
  TreeStatus onUpdate() override {
    if (_abilityTask && _abilityTask->status() == TaskStatus::Completed) {
      List<Ref<SceneObject>> held;
      for (const Ref<SceneObject>& projectile : *_projectiles) {
        if (projectile) Hold(*projectile);
        held.push_back(projectile);
      }
      Projectiles.set(std::move(held));
    }
    return PollAbility(_abilityTask, GetAbilityBehaviour());
  }

  void onBehaviorComplete() override { ClearThoseStillHeld(); }

  // What a character was holding when it fell, or when its throw was aborted, would hang in the air for good.
  void ClearThoseStillHeld() {
    if (!_projectiles) return;
    for (const Ref<SceneObject>& projectile : std::exchange(*_projectiles, {})) {
      auto* attack = projectile ? projectile->find<ProjectileAttackBase>() : nullptr;
      if (attack && attack->IsFollowingTransform() && attack->GetAttacker() == &GetCharacter())
        attack->Clear();
    }
  }

  void Hold(SceneObject& projectile) {
    projectile.setActive(true);
    projectile.setParent(nullptr, Keep::World);
    auto* attack = projectile.find<ProjectileAttackBase>();
    if (!attack) return;
    attack->IgnoreRigidbody(*GetCharacter().GetRigidbody());
    owner().startRoutine(attack->FollowAsync(GetCharacter().GetHeldObjectOrigin(), &transform()));
  }

  std::optional<Task<bool>> _abilityTask;
  std::shared_ptr<std::vector<Ref<SceneObject>>> _projectiles;
};

struct DropProjectilesFields {
  SharedObject Target;
  SharedObjects ProjectilesToDrop;
  // Each projectile gets a random spin within these.
  float _minXAxisTorque = 0.25f, _maxXAxisTorque = 0.25f;
  float _minYAxisTorque = -0.25f, _maxYAxisTorque = 0.25f;
  float _minZAxisTorque = -0.25f, _maxZAxisTorque = 0.25f;
};

// Throws the held projectiles at the target. If that no longer exists, they drop to the ground.
class DropProjectiles : public ActionTask, DropProjectilesFields {
  void onStart() override {
    Random& random = Random::global();
    for (const List<Ref<SceneObject>> held = ProjectilesToDrop.get(); const Ref<SceneObject>& each : held) {
      auto* projectile = each ? each->find<AimedBallisticProjectile>() : nullptr;
      if (!projectile) continue;
      projectile->SetIsFollowingTransform(false);
      if (!Target.get()) continue;
      projectile->Launch(Target.get()->transform().position() - each->transform().position(),
                         Vec3{random.floatIn(_minXAxisTorque, _maxXAxisTorque),
                              random.floatIn(_minYAxisTorque, _maxYAxisTorque),
                              random.floatIn(_minZAxisTorque, _maxZAxisTorque)});
    }
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::AbilitySequence, engine::stock::Sequence, Tessarin::AbilityIdFields>;
template struct reflect::Class<Tessarin::ExecuteAbility, engine::ActionTask, Tessarin::ExecuteAbilityFields>;
template struct reflect::Class<Tessarin::Foreshadow, engine::ActionTask, Tessarin::ForeshadowFields>;
template struct reflect::Class<Tessarin::TriggerAbilityAnimation, engine::ActionTask,
                               Tessarin::AbilityIdFields>;
template struct reflect::Class<Tessarin::WaitAbilityDuration, engine::ActionTask,
                               Tessarin::WaitAbilityDurationFields>;
template struct reflect::Class<Tessarin::BeginAbilityCooldown, engine::ActionTask>;
template struct reflect::Class<Tessarin::IsAnyAbilityReady, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::WaitForAbilityReady, engine::ActionTask>;
template struct reflect::Class<Tessarin::TriggerEnrageAbility, engine::ActionTask>;
template struct reflect::Class<Tessarin::SpawnHoldableProjectiles, engine::ActionTask,
                               Tessarin::SpawnHoldableProjectilesFields>;
template struct reflect::Class<Tessarin::DropProjectiles, engine::ActionTask,
                               Tessarin::DropProjectilesFields>;
