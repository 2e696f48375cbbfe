#pragma once

namespace Tessarin {

class DamageableBase;

enum class CharacterFloatGameStatistic { HealthPercentage };  // From 0 to 1.
enum class CharacterIntegerGameStatistic { HitsReceived };

// What has happened to a character in this fight, for behaviour trees to ask.
class ActionModeCharacterGameStatistics : public Tracked {
 public:
  // The event is the character's own.
  ActionModeCharacterGameStatistics(DamageableBase& character, Event<>& onHitReceived);

  float GetFloatStatistic(CharacterFloatGameStatistic) const { return _healthPercentage; }
  int GetIntegerStatistic(CharacterIntegerGameStatistic) const { return _hitsReceived; }

  void Dispose() { expire(); }  // Stops listening, and keeps the numbers.

 private:
  float _healthPercentage = 0;
  int _hitsReceived = 0;
};

}  // namespace Tessarin
