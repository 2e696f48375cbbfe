/*
 * Creates the hero from a reference, loads his character data, moves him to his starting place and
 * then starts his spawning animation, in that order.
 */
#include "Game/Missions/HeroSpawner.h"

#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/Hero.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {

Hero& HeroSpawner::Spawn(const Hero& heroReference,
                         const ActionModeCharacterLoadingParameters& loadingParameters,
                         const CharacterSurroundings& surroundings, const Transform* origin) {
  Hero& hero = instantiate(heroReference);
  InitializeHero(hero, loadingParameters, surroundings);
  if (origin)
    hero.GetMovementBehaviour()->Warp(origin->position(), origin->forward());
  else
    hero.GetMovementBehaviour()->Warp({});
  // The sequence is not awaited, so callers receive the hero while it may still be running, and
  // must not take its end for granted.
  forget(hero.GetAnimationBehaviour()->PlaySpawningSequenceAsync());
  return hero;
}

void HeroSpawner::InitializeHero(Hero& hero, const ActionModeCharacterLoadingParameters& loadingParameters,
                                 const CharacterSurroundings& surroundings) {
  hero.LoadCharacterData(loadingParameters, surroundings, {});
}

}  // namespace Tessarin
