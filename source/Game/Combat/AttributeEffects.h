#pragma once
#include "Game/Combat/CombatTypes.h"

// What effects of the mode ModifyAttribute do to a character's data. Reverting takes away what applying added.
// Attributes that are whole numbers change by the nearest one, halves going to the even neighbour.
namespace Tessarin::AttributeEffects {

void Apply(const EffectDataPtr& effect, ActionModeCharacterData& character);
void Revert(const EffectDataPtr& effect, ActionModeCharacterData& character);

}  // namespace Tessarin::AttributeEffects
