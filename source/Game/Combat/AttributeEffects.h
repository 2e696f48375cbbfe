#pragma once
#include "Game/Combat/CombatTypes.h"

// Applies effects of the mode ModifyAttribute to a character's data, and reverts them. Attributes that are
// whole numbers change by the rounded value, with halves rounded to the even number.
namespace Tessarin::AttributeEffects {

void Apply(const EffectDataPtr& effect, ActionModeCharacterData& character);
void Revert(const EffectDataPtr& effect, ActionModeCharacterData& character);

}  // namespace Tessarin::AttributeEffects
