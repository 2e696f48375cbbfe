#pragma once

namespace Tessarin {

class Hero;
struct ActionModeCharacterLoadingParameters;
struct CharacterSurroundings;

class HeroSpawner {
 public:
  // Creates the hero at the position and in the direction of the origin, or at the world's origin if that is
  // null. His spawning animation starts as soon as its clips are loaded.
  static Hero& Spawn(const Hero& heroReference, const ActionModeCharacterLoadingParameters& loadingParameters,
                     const CharacterSurroundings& surroundings, const Transform* origin);
  static void InitializeHero(Hero& hero, const ActionModeCharacterLoadingParameters& loadingParameters,
                             const CharacterSurroundings& surroundings);
};

}  // namespace Tessarin
