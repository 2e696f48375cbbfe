#pragma once
#include "engine/reflection/Map.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

// A difficulty gives its enemies a power, not a level. This table tells at which level each enemy comes nearest to it,
// so that no formula runs when one is spawned. It is built once in a session, after the content has come.
class MobPowerController final : public Service {
 public:
  MobPowerController(std::shared_ptr<const IPlayerState> userDataController,
                     std::shared_ptr<const GameDefinitions> gameDefinitionDataController)
      : _userDataController(std::move(userDataController)),
        _gameDefinitionDataController(std::move(gameDefinitionDataController)) {}

  // Rates every mob and boss up to the first level that is too strong for all missions, or up to the content's highest.
  // Throws when the content has no difficulty or no constants.
  void BuildAllMobPowerLevels();

  // Both return 1 for a character that isn't in the table.
  // A tie goes to the lower.
  std::int32_t GetMobLevelforPower(std::string_view mobId, std::int32_t power) const;
  // Unknown: as its last level.
  std::int32_t GetMobPowerForLevel(std::string_view mobId, std::int32_t level) const;

 private:
  struct PowerLevel {
    std::int32_t Power, Level;
  };

  std::shared_ptr<const IPlayerState> _userDataController;
  std::shared_ptr<const GameDefinitions> _gameDefinitionDataController;
  Map<std::vector<PowerLevel>> _mobPowerLevels;  // From level 1 on, and never empty.
};

}  // namespace Tessarin
