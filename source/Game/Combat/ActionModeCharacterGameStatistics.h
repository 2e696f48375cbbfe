#pragma once

namespace Tessarin {

class DamageableBase;

enum class CharacterFloatGameStatistic { HealthPercentage };  // From 0 to 1.
enum class CharacterIntegerGameStatistic { HitsReceived };

// Statistics about a character in the current fight, for behaviour trees.
class ActionModeCharacterGameStatistics : public Tracked {
 public:
  // The event must be that of the same character.
  ActionModeCharacterGameStatistics(DamageableBase& character, Event<>& onHitReceived);

  float GetFloatStatistic(CharacterFloatGameStatistic) const { return _healthPercentage; }
  int GetIntegerStatistic(CharacterIntegerGameStatistic) const { return _hitsReceived; }

  void Dispose() { expire(); }  // Stops listening. The values stay.

 private:
  float _healthPercentage = 0;
  int _hitsReceived = 0;
};

}  // namespace Tessarin
