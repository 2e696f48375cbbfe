#pragma once

namespace Tessarin {

class Hero;
struct ActionModeCharacterLoadingParameters;
struct CharacterSurroundings;

class HeroSpawner {
 public:
  // Makes the hero where the origin stands, looking its way, or without one at the world's origin. His spawning
  // animation begins as soon as its clips are loaded.
  static Hero& Spawn(const Hero& heroReference, const ActionModeCharacterLoadingParameters& loadingParameters,
                     const CharacterSurroundings& surroundings, const Transform* origin);
  static void InitializeHero(Hero& hero, const ActionModeCharacterLoadingParameters& loadingParameters,
                             const CharacterSurroundings& surroundings);
};

}  // namespace Tessarin
