#pragma once
#include "engine/reflection/Map.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

// Finds the level at which an enemy comes closest to a given power, because difficulties define the power of
// enemies and not their level. All levels are calculated once in each session, when the content is loaded, so
// that no formula has to be evaluated when an enemy is spawned.
class MobPowerController final : public Service {
 public:
  MobPowerController(std::shared_ptr<const IPlayerState> userDataController,
                     std::shared_ptr<const GameDefinitions> gameDefinitionDataController)
      : _userDataController(std::move(userDataController)),
        _gameDefinitionDataController(std::move(gameDefinitionDataController)) {}

  // Calculates the power of all mobs and bosses, up to the first level that is too strong for all missions or
  // to the content's highest level. Throws an error if the content has no difficulties or no constants.
  void BuildAllMobPowerLevels();

  // Both functions return 1 for an unknown character.
  // Of two equally close levels, the lower one is returned.
  std::int32_t GetMobLevelforPower(std::string_view mobId, std::int32_t power) const;
  // For an unknown level, the highest known one is used.
  std::int32_t GetMobPowerForLevel(std::string_view mobId, std::int32_t level) const;

 private:
  struct PowerLevel {
    std::int32_t Power, Level;
  };

  std::shared_ptr<const IPlayerState> _userDataController;
  std::shared_ptr<const GameDefinitions> _gameDefinitionDataController;
  Map<std::vector<PowerLevel>> _mobPowerLevels;  // The power at each level, starting at level 1. Never empty.
};

}  // namespace Tessarin
