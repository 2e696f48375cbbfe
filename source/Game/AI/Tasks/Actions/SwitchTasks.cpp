// Tasks that switch an ability or property of the character on or off, and succeed at once. The switch keeps
// its state after the task, but is reset when the character is spawned again.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/ColliderOverrides.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/Attacks/HeavyShield.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"

namespace Tessarin {

namespace {

// The state of a switch when the tree first started. Despawning doesn't reset these switches, so each task
// does it when the tree starts again.
class FirstSetting {
 public:
  bool GetOrRemember(bool present) {
    if (!_setting) _setting = present;
    return *_setting;
  }

 private:
  std::optional<bool> _setting;
};

}  // namespace

// ---- Movement

struct SetAutoBreakingFields {
  SharedBool IsAutoBreaking;  // Whether the agent slows down before its goal.
};

class SetAutoBreaking : public CharacterAction, SetAutoBreakingFields {
  void onAwake() override { GetAgent().autoBraking = _first.GetOrRemember(GetAgent().autoBraking); }
  void onStart() override { GetAgent().autoBraking = IsAutoBreaking.get(); }

  FirstSetting _first;
};

struct SetCanMoveFields {
  SharedBool CanMove = true;  // A character that can't move keeps its path.
};

class SetCanMove : public CharacterAction, SetCanMoveFields {
  TreeStatus onUpdate() override {
    CanMove.get() ? GetMovement().ResumeMovement() : GetMovement().PauseMovement();
    return TreeStatus::Success;
  }
};

// If neither is set, the character may enter the areas that it could enter when the tree started. If both are
// set, it may enter hideouts.
struct SetCanUseHideoutFields {
  bool _forceIncludeHideout = false, _forceExcludeHideout = false;
};

class SetCanUseHideout : public CharacterAction, SetCanUseHideoutFields {
  void onAwake() override {
    _agent = &GetAgent();
    _baseAreaMask = _agent->areaMask;
  }
  TreeStatus onUpdate() override {
    _agent->areaMask = _forceIncludeHideout   ? _baseAreaMask | NavMeshAreas::kHideout
                       : _forceExcludeHideout ? _baseAreaMask & ~NavMeshAreas::kHideout
                                              : _baseAreaMask;
    return TreeStatus::Success;
  }
  // Otherwise a character that is despawned in hiding would take the changed mask for its own in its next life.
  void onBehaviorComplete() override {
    if (_agent) _agent->areaMask = _baseAreaMask;
  }

  Ref<NavAgent> _agent;
  std::uint32_t _baseAreaMask = 0;
};

// Restores the character's speed if another task has left it at 0.
class ValidateAgentSpeed : public CharacterAction {
  void onStart() override {
    if (GetMovement().GetBaseSpeed() > 0) return;
    GetMovement().SetContextualSpeedModifier(0);
    GetMovement().SetBaseSpeed(GetData().BaseSpeed);
  }
};

// ---- Attacks and hits

struct SetFriendlyFireEnabledFields {
  SharedBool IsFriendlyFireEnabled = false;
};

class SetFriendlyFireEnabled : public CharacterAction, SetFriendlyFireEnabledFields {
  void onAwake() override {
    bool& isEnabled = GetAbilityBehaviour().IsFriendlyFireEnabled;
    isEnabled = _first.GetOrRemember(isEnabled);
  }
  TreeStatus onUpdate() override {
    GetAbilityBehaviour().IsFriendlyFireEnabled = IsFriendlyFireEnabled.get();
    return TreeStatus::Success;
  }

  FirstSetting _first;
};

struct SetHeavyShieldColliderEnabledFields {
  SharedBool IsEnabled = true;  // Otherwise projectiles pass through the shield.
};

// Does nothing if the character has no shield.
class SetHeavyShieldColliderEnabled : public ActionTask, SetHeavyShieldColliderEnabledFields {
  void onAwake() override {
    const auto* shield = object().findBelow<HeavyShield>(Search::All);
    _collider = shield ? shield->object().find<Collider>() : nullptr;
    if (_collider) _collider->setEnabled(_first.GetOrRemember(_collider->enabled()));
  }
  void onStart() override {
    if (_collider) _collider->setEnabled(IsEnabled.get());
  }

  Ref<Collider> _collider;
  FirstSetting _first;
};

struct SetIsBreakableColliderActiveFields {
  SharedBool IsActive;
};

// Sets whether the character breaks what it runs into. Fails if it has no collider for that.
class SetIsBreakableColliderActive : public CharacterAction, SetIsBreakableColliderActiveFields {
  void onAwake() override {
    if (const Ref<BreakableColliderOverride>& breaker = GetCharacter().GetBreakableColliderOverride())
      breaker->object().setActive(_first.GetOrRemember(breaker->object().activeSelf()));
  }
  TreeStatus onUpdate() override {
    const Ref<BreakableColliderOverride>& breaker = GetCharacter().GetBreakableColliderOverride();
    if (breaker) breaker->object().setActive(IsActive.get());
    return successIf(bool(breaker));
  }

  FirstSetting _first;
};

struct SetOwnTargetValidityFields {
  bool _isValid = true;  // Otherwise enemies can neither aim at the character nor hurt it.
};

class SetOwnTargetValidity : public CharacterAction, SetOwnTargetValidityFields {
  TreeStatus onUpdate() override {
    GetCharacter().SetOwnTargetValidity(_isValid);
    return TreeStatus::Success;
  }
};

// ---- Animation

struct SetIsChainingAnimationsFields {
  SharedBool AreAnimationChained;  // While they are, one clip of an ability follows the next without a gap.
};

class SetIsChainingAnimations : public CharacterAction, SetIsChainingAnimationsFields {
  void onAwake() override {
    GetAnimation().SetAreAnimationsChained(_first.GetOrRemember(GetAnimation().AreAnimationsChained()));
  }
  void onStart() override { GetAnimation().SetAreAnimationsChained(AreAnimationChained.get()); }

  FirstSetting _first;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::SetAutoBreaking, engine::ActionTask,
                               Tessarin::SetAutoBreakingFields>;
template struct reflect::Class<Tessarin::SetCanMove, engine::ActionTask, Tessarin::SetCanMoveFields>;
template struct reflect::Class<Tessarin::SetCanUseHideout, engine::ActionTask,
                               Tessarin::SetCanUseHideoutFields>;
template struct reflect::Class<Tessarin::ValidateAgentSpeed, engine::ActionTask>;
template struct reflect::Class<Tessarin::SetFriendlyFireEnabled, engine::ActionTask,
                               Tessarin::SetFriendlyFireEnabledFields>;
template struct reflect::Class<Tessarin::SetHeavyShieldColliderEnabled, engine::ActionTask,
                               Tessarin::SetHeavyShieldColliderEnabledFields>;
template struct reflect::Class<Tessarin::SetIsBreakableColliderActive, engine::ActionTask,
                               Tessarin::SetIsBreakableColliderActiveFields>;
template struct reflect::Class<Tessarin::SetOwnTargetValidity, engine::ActionTask,
                               Tessarin::SetOwnTargetValidityFields>;
template struct reflect::Class<Tessarin::SetIsChainingAnimations, engine::ActionTask,
                               Tessarin::SetIsChainingAnimationsFields>;
