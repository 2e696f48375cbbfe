// Tasks that control the tree itself: they restart a branch, or make it wait.
#include "Data/Combat/EffectTagTemplate.h"
#include "Game/AI/Tasks/CharacterTask.h"

namespace Tessarin {

// Succeeds, except in the first evaluation after a request. At the start of a sequence that aborts itself, it
// restarts that sequence.
class ReevaluationCondition : public CharacterConditional {
 protected:
  TreeStatus onUpdate() override { return successIf(!std::exchange(_shouldInterrupt, false)); }
  void onBehaviorComplete() override {
    _subscriber.reset();
    _shouldInterrupt = false;
  }

  std::optional<Tracked> _subscriber;  // The subscription ends with it.
  bool _shouldInterrupt = false;
};

// Requested by the character when its target has changed or an ability has ended.
class ShouldReevaluate : public ReevaluationCondition {
  void onAwake() override {
    GetCharacter().OnBehaviorTreeReevaluationRequested.add(&_subscriber.emplace(),
                                                           [this] { _shouldInterrupt = true; });
  }
};

// Requested when a newer copy replaces a tag that changes the character's behaviour.
class ShouldReevaluateStatusEffectTree : public ReevaluationCondition {
  void onAwake() override {
    GetCharacter().OnStatusEffectTreeReevaluationRequested.add(
        &_subscriber.emplace(), [this](const EffectDataPtr& effect) {
          if (effect->TagTemplate && effect->TagTemplate->IsModifyingBehaviour &&
              !GetCharacter().HasTag(effect->StringValue))
            _shouldInterrupt = true;
        });
  }
};

struct IsInterruptedFields {
  SharedBool IsCharacterInterrupted;
};

// Sets its variable when the character is interrupted, also while other branches run. Succeeds until
// CompleteInterruption has reset the variable.
class IsInterrupted : public CharacterConditional, IsInterruptedFields {
  void onAwake() override {
    GetCharacter().OnInterrupted.remove(this);
    GetCharacter().OnInterrupted.add(this, [this] { IsCharacterInterrupted.set(true); });
  }
  TreeStatus onUpdate() override { return successIf(IsCharacterInterrupted.get()); }
};

struct CompleteInterruptionFields {
  SharedBool IsCharacterInterrupted;
  SharedFloat InterruptionDuration;
};

class CompleteInterruption : public ActionTask, CompleteInterruptionFields {
  TreeStatus onUpdate() override {
    IsCharacterInterrupted.set(false);
    InterruptionDuration.set(0);
    return TreeStatus::Success;
  }
};

struct WaitDynamicFields {
  static constexpr float _kDefaultWaitTime = 1;
  SharedFloat WaitTime = _kDefaultWaitTime;  // Seconds from the start. Other tasks may change it meanwhile.
};

// The time while the tree is paused is not counted.
class WaitDynamic : public ActionTask, WaitDynamicFields {
  void onStart() override { _startTime = Loop::gameTime(); }
  TreeStatus onUpdate() override { return RunningUntil(_startTime + WaitTime.get() < Loop::gameTime()); }
  void onPause(bool isPaused) override {
    if (isPaused)
      _pauseTime = Loop::gameTime();
    else
      _startTime += Loop::gameTime() - _pauseTime;
  }

  float _startTime = 0, _pauseTime = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ShouldReevaluate, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::ShouldReevaluateStatusEffectTree, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsInterrupted, engine::ConditionalTask,
                               Tessarin::IsInterruptedFields>;
template struct reflect::Class<Tessarin::CompleteInterruption, engine::ActionTask,
                               Tessarin::CompleteInterruptionFields>;
template struct reflect::Class<Tessarin::WaitDynamic, engine::ActionTask, Tessarin::WaitDynamicFields>;
