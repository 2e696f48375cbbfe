#pragma once
#include "Data/Combat/FXData.h"
#include "Game/Combat/CombatTypes.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

class CharacterBase;
class EffectsController;

struct LightReactionBehaviourFields {
  Ref<CharacterBase> _character;  // If null, the one on the same object.
  float BaseDurationInSeconds = 0.2f;
  // Hits within this time after the first one are counted together.
  float DiminishingReturnsDurationInSeconds = 2;
  FXData _onTriggerFX;
  // The share of the full duration for each hit, by its number.
  Curve _diminishingReturnsCurve{{{1, 1}, {2, 0.5f}, {3, 0.25f}, {4, 0}}};
};

// Makes a character flinch at new damaging effects: its animation, movement and behaviour tree pause for a
// moment. Each further hit pauses it for a shorter time, so that steady fire doesn't stop it completely.
class LightReactionBehaviour : public Component, LightReactionBehaviourFields {
 public:
  using LightReactionBehaviourFields::BaseDurationInSeconds;
  using LightReactionBehaviourFields::DiminishingReturnsDurationInSeconds;

  void Initialize(EffectsController& effectsController);
  bool IsLightReacting() const { return _isLightReacting; }

  // Disables the component for the duration of a scripted sequence, and restores it afterwards.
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
