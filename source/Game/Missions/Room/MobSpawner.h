#pragma once

namespace engine {
class Camera;
}

namespace Tessarin {

class AICharacter;
class CharactersController;
class LayoutController;
class MobPowerController;
class WaveSpawn;

// Makes the hidden mobs of a room's wave spawns, each at the level that comes nearest to the mission's enemy power.
// Their templates have to be loaded.
class MobSpawner {
 public:
  // Returns the new ones, in the order of their spawns. A spawn that has its mob already, or is to have none, adds nothing.
  static std::vector<Ref<AICharacter>> InitializeMobCharacters(std::span<const Ref<WaveSpawn>> spawns,
                                                               CharactersController& charactersController,
                                                               const Ref<Camera>& mainCamera,
                                                               const Ref<LayoutController>& layoutController,
                                                               const MobPowerController& powerController);
  // For a spawn that is initialised and has a template.
  static AICharacter& InitializeMobCharacterFromSpawn(WaveSpawn& spawn,
                                                      const CharactersController& charactersController,
                                                      const Ref<LayoutController>& layoutController,
                                                      const MobPowerController& powerController);
};

}  // namespace Tessarin
