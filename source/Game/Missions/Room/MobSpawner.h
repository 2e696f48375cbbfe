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

// Creates the hidden mobs for a room's wave spawns, each at the level that comes closest to the mission's
// enemy power. Their templates must be loaded.
class MobSpawner {
 public:
  // Returns the new mobs in the order of their spawns. Spawns that already have their mob or get none are
  // skipped.
  static std::vector<Ref<AICharacter>> InitializeMobCharacters(std::span<const Ref<WaveSpawn>> spawns,
                                                               CharactersController& charactersController,
                                                               const Ref<Camera>& mainCamera,
                                                               const Ref<LayoutController>& layoutController,
                                                               const MobPowerController& powerController);
  // The spawn must be initialised and have a template.
  static AICharacter& InitializeMobCharacterFromSpawn(WaveSpawn& spawn,
                                                      const CharactersController& charactersController,
                                                      const Ref<LayoutController>& layoutController,
                                                      const MobPowerController& powerController);
};

}  // namespace Tessarin
