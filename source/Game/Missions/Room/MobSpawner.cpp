/*
 * Turns wave spawns into mobs whose level and power follow from the mission. Each spawn that has
 * no mob yet is initialised, and if it has a template, it instantiates the mob and loads its
 * character data. The power controller derives the numbers from the current AI power.
 */
#include "Game/Missions/Room/MobSpawner.h"

#include "Game/AI/AICharacter.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Encounters/WaveSpawn.h"
#include "Game/Missions/MobPowerController.h"

namespace Tessarin {

std::vector<Ref<AICharacter>> MobSpawner::InitializeMobCharacters(
    std::span<const Ref<WaveSpawn>> spawns, CharactersController& charactersController,
    const Ref<Camera>& mainCamera, const Ref<LayoutController>& layoutController,
    const MobPowerController& powerController) {
  std::vector<Ref<AICharacter>> mobs;
  for (const Ref<WaveSpawn>& spawn : spawns) {
    // Repeated calls add only the mobs that are still to be made.
    if (spawn->GetAICharacter()) continue;
    spawn->Initialize(&charactersController, mainCamera);
    // Asked after Initialize(), so a spawn without a template is still initialised but adds no
    // entry to the result.
    if (spawn->GetMobTemplate())
      mobs.emplace_back(
          &InitializeMobCharacterFromSpawn(*spawn, charactersController, layoutController, powerController));
  }
  return mobs;
}

AICharacter& MobSpawner::InitializeMobCharacterFromSpawn(WaveSpawn& spawn,
                                                         const CharactersController& charactersController,
                                                         const Ref<LayoutController>& layoutController,
                                                         const MobPowerController& powerController) {
  spawn.Instantiate();
  const Text id = spawn.GetCharacterId();
  // The AI power is turned into a level, and below the level is turned back into a power. The mob
  // thus gets the power of its level and not the mission's figure itself.
  const std::int32_t level =
      powerController.GetMobLevelforPower(id, charactersController.GetCurrentAIPower());
  spawn.LoadCharacterData({.CharacterId = id,
                           .Faction = Faction::Mob,
                           .Level = level,
                           .Rank = spawn.GetRank(),
                           .Power = powerController.GetMobPowerForLevel(id, level)},
                          layoutController);
  return *spawn.GetAICharacter();
}

}  // namespace Tessarin
