#pragma once
#include "Data/Combat/FXData.h"
#include "Game/Combat/CombatTypes.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

class CharacterBase;
class EffectsController;

struct LightReactionBehaviourFields {
  Ref<CharacterBase> _character;  // When left out, that of the same object.
  float BaseDurationInSeconds = 0.2f;
  float DiminishingReturnsDurationInSeconds = 2;  // Hits within this time of the first count together.
  FXData _onTriggerFX;
  // The share of the duration for the nth hit.
  Curve _diminishingReturnsCurve{{{1, 1}, {2, 0.5f}, {3, 0.25f}, {4, 0}}};
};

// Makes a character flinch at a damaging effect that is reported as new: its animation, movement and behaviour tree
// stand still for a moment. Further hits give ever shorter flinches, so that steady fire doesn't freeze it.
class LightReactionBehaviour : public Component, LightReactionBehaviourFields {
 public:
  using LightReactionBehaviourFields::BaseDurationInSeconds;
  using LightReactionBehaviourFields::DiminishingReturnsDurationInSeconds;

  void Initialize(EffectsController& effectsController);
  bool IsLightReacting() const { return _isLightReacting; }

  // It is disabled during a scripted sequence, and afterwards is as it was before.
  void HandleScriptedSequenceActivated();
  void HandleScriptedSequenceDeactivated() { setEnabled(_wasLightReactionActiveBeforeScriptedSequence); }

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  void HandleEffectApplied(const EffectDataPtr& effect, bool isNewEffect);
  Steps Flinch();
  void ExitLightReaction();

  Ref<EffectsController> _effectsController;
  std::shared_ptr<Routine> _flinch;
  int _numberOfHitsDuringDiminishingReturns = 0;
  float _diminishingReturnsEndTimestamp = 0, _lightReactionEndTimestamp = 0;
  bool _isLightReacting = false;
  bool _wasLightReactionActiveBeforeScriptedSequence = false;
};

}  // namespace Tessarin
