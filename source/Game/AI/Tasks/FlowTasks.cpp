// Tasks that steer the tree itself: they make a branch start again, or hold it for a while.
#include "Data/Combat/EffectTagTemplate.h"
#include "Game/AI/Tasks/CharacterTask.h"

namespace Tessarin {

// Succeeds, but for one evaluation after each request. At the head of a sequence that aborts itself, it makes that
// sequence start again.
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

// The character asks for it when its target has changed or an ability is over.
class ShouldReevaluate : public ReevaluationCondition {
  void onAwake() override {
    GetCharacter().OnBehaviorTreeReevaluationRequested.add(&_subscriber.emplace(),
                                                           [this] { _shouldInterrupt = true; });
  }
};

// The request comes when a tag that changes the behaviour is gone for a moment, because a newer copy replaces it.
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

// Sets its variable whenever the character is interrupted, also while other branches run. It succeeds until
// CompleteInterruption has cleared that.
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

// The time during which the tree is paused doesn't count.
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
