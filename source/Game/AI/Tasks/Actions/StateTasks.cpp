// Tasks that set a state of the character, show a reaction, or wait.
#include "Data/Combat/PlayBarkData.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/EffectsController.h"
#include "engine/trees/StockTasks.h"

namespace Tessarin {

// Runs until its branch ends, like Idle. For characters that are knocked out.
class KnockedOut : public stock::Idle {};

// Also stops the tree that runs this task.
class Despawn : public CharacterAction {
  void onStart() override { GetCharacter().Despawn(); }
};

// Stops the character's ability and movement, and notifies the listeners for interruptions.
class Interrupt : public ActionTask {
  void onStart() override {
    if (auto* character = object().find<AICharacter>()) character->Interrupt();
  }
};

// Stops only the ability, and waits a moment of real time until it has ended.
class InterruptAbility : public ActionTask {
  void onStart() override {
    constexpr double kSecondsToNotice = 0.25;
    if (auto* character = object().find<AICharacter>()) character->GetAbilityBehaviour()->InterruptAbility();
    _completionTime = Loop::exactRealTime() + kSecondsToNotice;
  }
  TreeStatus onUpdate() override { return RunningUntil(Loop::exactRealTime() >= _completionTime); }

  double _completionTime = 0;
};

struct DamageSelfFields {
  SharedFloat LifeRatio = 0.25f;  // Of its maximum health.
};

class DamageSelf : public CharacterAction, DamageSelfFields {
  void onStart() override {
    GetEffects().ApplyEffect(std::make_shared<ActionModeEffectData>(
        ActionModeEffectData{.EffectId = "SelfDamage",
                             .Mode = EffectMode::DirectDamage,
                             .Targeting = EffectTargeting::Source,
                             .MaxStack = 1,
                             .Cycles = 1,
                             .Value = GetCharacter().GetMaxHealth() * LifeRatio.get(),
                             .GoesThroughImmunity = true}));
  }
};

enum class SpeedModificationType { Reset, Add, Remove };

struct ModifyContextualSpeedFields {
  SharedFloat SpeedPercentage;  // A share of the character's base speed: 0.5 is half of it.
  SpeedModificationType _speedModificationType = SpeedModificationType::Reset;
};

// The added value remains until it is removed or reset.
class ModifyContextualSpeed : public CharacterAction, ModifyContextualSpeedFields {
  TreeStatus onUpdate() override {
    MovementBehaviour& movement = GetMovement();
    const float present = movement.GetContextualSpeedModifier(),
                change = GetData().BaseSpeed * SpeedPercentage.get();
    switch (_speedModificationType) {
      case SpeedModificationType::Reset: movement.SetContextualSpeedModifier(0); break;
      case SpeedModificationType::Add: movement.SetContextualSpeedModifier(present + change); break;
      case SpeedModificationType::Remove: movement.SetContextualSpeedModifier(present - change); break;
    }
    return TreeStatus::Success;
  }
};

struct OverrideMovementStateFields {
  MovementState _state = MovementState::Idle;
};

class OverrideMovementState : public CharacterAction, OverrideMovementStateFields {
  void onStart() override { GetMovement().GetStateData().SetMovementState(_state); }
};

struct PlayAnimationFields {
  AnimationClipType AnimationType = AnimationClipType::OptionalAction;
  AnimationClipSelector AnimationClip = AnimationClipSelector::Victory;
  AnimationClipPhase AnimationPhase = AnimationClipPhase::None;
  bool OverrideDuration = false;
  SharedFloat OverridenDuration = 0.f;  // Seconds.
};

// Plays a clip once. Fails if the character doesn't have it.
class PlayAnimation : public CharacterAction, PlayAnimationFields {
  void onStart() override {
    const float duration = OverrideDuration ? OverridenDuration.get() : 0;
    _animationClipInfo =
        GetAnimation().TriggerAnimation(AnimationType, AnimationClip, AnimationPhase, duration);
    if (_animationClipInfo)
      _endTime = Loop::gameTime() + (OverrideDuration ? duration : _animationClipInfo->GetDefaultDuration());
  }
  TreeStatus onUpdate() override {
    return _animationClipInfo ? RunningUntil(_endTime < Loop::gameTime()) : TreeStatus::Failure;
  }
  void onEnd() override {
    if (_animationClipInfo &&
        _animationClipInfo->PlayMode == AnimationClipInfo::PlayClipMode::LoopedUntilManuallyStopped)
      GetAnimation().SetIsClipLooped(false);
  }

  const AnimationClipInfo* _animationClipInfo = nullptr;  // It lives in the character's animation template.
  float _endTime = 0;
};

class StopLoopedAnimationClip : public CharacterAction {
  void onStart() override { GetAnimation().SetIsClipLooped(false); }
};

struct PlayBarkFields {
  PlayBarkData _playBarkData;
};

class PlayBark : public CharacterAction, PlayBarkFields {
  void onStart() override { GetCharacter().PlayBark(_playBarkData); }
};

class StopBark : public CharacterAction {
  void onStart() override { GetCharacter().StopBark(); }
};

struct UntilHealthLossFields {
  SharedFloat HealthDifferencePercentage;  // A share of the maximum health: 0.25 is a quarter.
};

class UntilHealthLoss : public CharacterAction, UntilHealthLossFields {
  void onStart() override { _startingRatio = GetCharacter().GetHealthRatio(); }
  TreeStatus onUpdate() override {
    return RunningUntil(_startingRatio - GetCharacter().GetHealthRatio() >= HealthDifferencePercentage.get());
  }

  float _startingRatio = 0;
};

// The character's pause after an ability. If the ability defines no duration, it lasts one second.
class WaitWindDown : public CharacterAction {
  void onStart() override { _secondsLeft = GetData().WindDownTime > 0 ? GetData().WindDownTime : 1; }
  TreeStatus onUpdate() override {
    _secondsLeft -= Loop::delta();
    return RunningUntil(_secondsLeft <= 0);
  }

  float _secondsLeft = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::KnockedOut, engine::ActionTask>;
template struct reflect::Class<Tessarin::Despawn, engine::ActionTask>;
template struct reflect::Class<Tessarin::Interrupt, engine::ActionTask>;
template struct reflect::Class<Tessarin::InterruptAbility, engine::ActionTask>;
template struct reflect::Class<Tessarin::DamageSelf, engine::ActionTask, Tessarin::DamageSelfFields>;
template struct reflect::Class<Tessarin::ModifyContextualSpeed, engine::ActionTask,
                               Tessarin::ModifyContextualSpeedFields>;
template struct reflect::Class<Tessarin::OverrideMovementState, engine::ActionTask,
                               Tessarin::OverrideMovementStateFields>;
template struct reflect::Class<Tessarin::PlayAnimation, engine::ActionTask, Tessarin::PlayAnimationFields>;
template struct reflect::Class<Tessarin::StopLoopedAnimationClip, engine::ActionTask>;
template struct reflect::Class<Tessarin::PlayBark, engine::ActionTask, Tessarin::PlayBarkFields>;
template struct reflect::Class<Tessarin::StopBark, engine::ActionTask>;
template struct reflect::Class<Tessarin::UntilHealthLoss, engine::ActionTask,
                               Tessarin::UntilHealthLossFields>;
template struct reflect::Class<Tessarin::WaitWindDown, engine::ActionTask>;
