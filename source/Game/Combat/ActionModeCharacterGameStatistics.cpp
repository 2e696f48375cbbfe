/*
 * Keeps a character's hit count and health ratio up to date by listening to its events, so that
 * reading them costs no calculation.
 */
#include "Game/Combat/ActionModeCharacterGameStatistics.h"

#include "Game/Combat/DamageableBase.h"

namespace Tessarin {

ActionModeCharacterGameStatistics::ActionModeCharacterGameStatistics(DamageableBase& character,
                                                                     Event<>& onHitReceived)
    : _healthPercentage(character.GetHealthRatio()) {
  // Hits before the construction aren't counted.
  onHitReceived.add(this, [this] { ++_hitsReceived; });
  character.OnHealthChanged.add(this, [this, &character](const HealthChangeEventData&) {
    _healthPercentage = character.GetHealthRatio();
  });
}

}  // namespace Tessarin
