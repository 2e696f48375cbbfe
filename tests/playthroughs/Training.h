#pragma once
#include "Data/Models/SplinteredStates.h"
#include "playthroughs/Errands.h"

namespace Tessarin {

// How somebody makes his team stronger, with what he has earned. Each function begins and ends at the world map, and does
// nothing when he can't afford anything.
class Training : public Errands {
 protected:
  void trainHeroes();     // Who can join does. The first one gets levels and better equipment.
  void trainCreatures();  // They follow him, also in rank, the strongest one first.

  static const CharacterSplinteredState* own(std::string_view character);  // Null: he doesn't own it.

  std::map<std::string, int> upgrades;  // How many there were of each kind.

 private:
  void count(const char* kind) { ++upgrades[kind]; }
  void letHeroesJoin();
  void raiseTheHero();
  void improveEquipment();
  void raise(const std::string& creature);
  bool raiseOnce(const std::string& creature, const char* button, std::int32_t CharacterServerData::* number);
  void readWhatItBrings();
};

}  // namespace Tessarin
