/*
 * Freezes a character for a moment when a new damaging effect is applied. Each such hit is counted
 * and can move the end time, while a single Flinch routine does the pausing and waits for that
 * time. ExitLightReaction restores the character, both at the end of the routine and when the
 * component is disabled. Initialize has to supply the effects controller before any hit is
 * noticed.
 */
#include "Game/AI/Behaviours/LightReactionBehaviour.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/animation/Animator.h"
#include "engine/trees/TreeRunner.h"

template struct reflect::Class<Tessarin::LightReactionBehaviour, engine::Component,
                               Tessarin::LightReactionBehaviourFields>;

namespace Tessarin {

void LightReactionBehaviour::validate() { LinkRequired(*this, _character, "_character"); }

void LightReactionBehaviour::Initialize(EffectsController& effectsController) {
  _effectsController = &effectsController;
  // If the component was enabled before it had a controller, onEnabled did nothing then and has to
  // run again.
  if (activeAndEnabled()) onEnabled();
}

void LightReactionBehaviour::onEnabled() {
  if (!_effectsController) return;
  _effectsController->OnEffectApplied.remove(this);
  _effectsController->OnEffectApplied.add(this, &LightReactionBehaviour::HandleEffectApplied);
}

void LightReactionBehaviour::onDisabled() {
  if (_effectsController) _effectsController->OnEffectApplied.remove(this);
  ExitLightReaction();
  _numberOfHitsDuringDiminishingReturns = 0;
}

void LightReactionBehaviour::HandleScriptedSequenceActivated() {
  // The state is saved before the component is disabled, which also ends a flinch in progress.
  _wasLightReactionActiveBeforeScriptedSequence = enabled();
  setEnabled(false);
}

void LightReactionBehaviour::HandleEffectApplied(const EffectDataPtr& effect, bool isNewEffect) {
  if (!isNewEffect || !effect->IsDamagingEffect()) return;
  const float now = Loop::gameTime();
  int& hits = _numberOfHitsDuringDiminishingReturns;
  // The time runs from the first hit and later hits don't extend it. With 2 seconds, hits at 0, 1
  // and 2.5 count as 1, 2 and 1 again.
  if (now >= _diminishingReturnsEndTimestamp) hits = 0;
  if (++hits == 1) _diminishingReturnsEndTimestamp = now + DiminishingReturnsDurationInSeconds;

  // With the default values the first four hits give 0.2, 0.1, 0.05 and 0 seconds.
  const float duration = BaseDurationInSeconds * _diminishingReturnsCurve.at(static_cast<float>(hits));
  // A shorter pause never cuts a longer one: after a hit at 0 the end is 0.2, and a second hit at
  // 0.05 would give 0.15, so 0.2 stays. A running flinch reads the new end in each frame.
  _lightReactionEndTimestamp = std::max(_lightReactionEndTimestamp, now + duration);
  if (!_isLightReacting && _character->IsAlive()) _flinch = startRoutine(Flinch());
}

Steps LightReactionBehaviour::Flinch() {
  // Null for a character that isn't an AICharacter, which then skips the steps for the behaviour
  // tree.
  const Ref<AICharacter> ai = dynamic_cast<AICharacter*>(_character.get());
  _isLightReacting = true;
  _character->GetAnimationBehaviour()->GetAnimator()->speed = 0;
  _character->GetMovementBehaviour()->PauseMovement();
  _character->GetOrientationBehaviour()->setEnabled(false);
  if (ai) ai->GetBehaviorTree()->pause();
  FxHelper::TriggerFX(_onTriggerFX, *_character);

  while (Loop::gameTime() < _lightReactionEndTimestamp) co_yield frame;
  if (ai && ai->IsAliveOrLeavingScreen()) co_yield ai->EnableBehaviourCR();
  ExitLightReaction();
}

void LightReactionBehaviour::ExitLightReaction() {
  stopRoutine(std::exchange(_flinch, nullptr));
  // Clearing the flag here makes a further call harmless, so the animator's speed is reset only
  // after a flinch has begun.
  if (!std::exchange(_isLightReacting, false) || object().beingDestroyed()) return;
  if (_character->IsAliveOrLeavingScreen()) {
    _character->GetMovementBehaviour()->ResumeMovement();
    _character->GetOrientationBehaviour()->setEnabled(true);
  }
  // This applies to a knocked-out character too, since its fall couldn't play at speed 0. Movement
  // and orientation stay off for it.
  _character->GetAnimationBehaviour()->GetAnimator()->speed = 1;
}

}  // namespace Tessarin
