// Tasks that switch something of the character on or off, and succeed at once. It stays so after the task, but
// not for the character's next life.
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

// How a switch stood when the tree first started. Despawning doesn't put these switches back, so each task does when
// the tree starts again.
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

// With neither, the character walks where it could when the tree started. With both, it may enter hideouts.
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

// Gives a character its speed back that another task has left standing.
class ValidateAgentSpeed : public CharacterAction {
  void onStart() override {
    if (GetMovement().GetBaseSpeed() > 0) return;
    GetMovement().SetContextualSpeedModifier(0);
    GetMovement().SetBaseSpeed(GetData().BaseSpeed);
  }
};

// ---- Hitting and being hit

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

// Does nothing to a character without a shield.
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

// Decides whether the character breaks what it runs into, and fails when it has no collider for that.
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
