#pragma once
#include "Data/Models/SplinteredStates.h"
#include "playthroughs/Errands.h"

namespace Tessarin {

// Base of playthroughs in which the player improves the team with earned currencies. Each function starts and
// ends at the world map, and does nothing if the player can't afford anything.
class Training : public Errands {
 protected:
  void trainHeroes();  // Unlocks all possible heroes. The first one gets levels and better equipment.
  // Raises them to the first hero's level, and their ranks: first those who have fought most, then the strongest.
  void trainCreatures();

  // Returns null if the player doesn't own it.
  static const CharacterSplinteredState* own(std::string_view character);

  std::map<std::string, int> upgrades;  // The number of upgrades of each kind.
  std::map<Text, int> fights;           // Of each character.

 private:
  void count(const char* kind) { ++upgrades[kind]; }
  void letHeroesJoin();
  void raiseTheHero();
  void improveEquipment();
  // Returns the coins that he still keeps for the next rank of a creature that can't grow without it.
  static std::int32_t coinsForARank();
  void raise(const std::string& creature);
  bool raiseOnce(const std::string& creature, const char* button, std::int32_t CharacterServerData::* number);
  void readWhatItBrings();
};

}  // namespace Tessarin
