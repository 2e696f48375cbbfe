#pragma once
#include "Data/Rules/FindDefinitions.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class GameDefinitions;
class VantorFeaturesStatusMonitor;

// For each currency, the places where the player can get it. The content marks a place with the id of a FindData, which
// lists its currencies. The loading state fills it.
class FindDefinitionController final : public Service {
 public:
  using FindDefinitions = std::vector<std::shared_ptr<FindDefinition>>;

  FindDefinitionController(std::shared_ptr<const UserDataController> userData,
                           std::shared_ptr<const GameDefinitions> gameDefinitions,
                           std::shared_ptr<const VantorFeaturesStatusMonitor> featuresStatusMonitor,
                           std::shared_ptr<const ILocalizationProvider> localization);

  // Starts anew with all places but the store's offers, which are known only later. A player's first session loads
  // twice: for the tutorial, and again after the login.
  void CreateFindDefinitions();
  void AddStoreOfferFindDefinitions(const std::vector<std::shared_ptr<IStoreOffer>>& storeOffers);

  // In the order in which they were added, visible or not. Null when there is none.
  const FindDefinitions* TryGetFindDefinitions(std::string_view currencyId) const {
    return _findDefinitions.find(currencyId);
  }

 private:
  void AddDailyObjectives();
  void AddMissions();
  void AddAchievements();
  void AddEvents();
  void AddCalendarDays();

  // Makes one entry and files it under each currency. Null when the id names no FindData.
  template <class TDefinition, class... Arguments>
  TDefinition* TryAdd(std::string_view findDataId, GoToData goToData, const Arguments&... arguments);

  std::shared_ptr<const UserDataController> _userData;
  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<const VantorFeaturesStatusMonitor> _featuresStatusMonitor;
  std::shared_ptr<const ILocalizationProvider> _localization;
  Map<FindDefinitions> _findDefinitions;
};

}  // namespace Tessarin
