#pragma once
#include "Data/Rules/FindDefinitions.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class GameDefinitions;
class VantorFeaturesStatusMonitor;

// The places where the player can get each currency. The content marks a place with the id of a FindData,
// which lists its currencies. The loading state calls the functions that fill it.
class FindDefinitionController final : public Service {
 public:
  using FindDefinitions = std::vector<std::shared_ptr<FindDefinition>>;

  FindDefinitionController(std::shared_ptr<const UserDataController> userData,
                           std::shared_ptr<const GameDefinitions> gameDefinitions,
                           std::shared_ptr<const VantorFeaturesStatusMonitor> featuresStatusMonitor,
                           std::shared_ptr<const ILocalizationProvider> localization);

  // Creates all places again, except the store's offers, which are known only later. A player's first session
  // loads twice: for the tutorial, and again after the login.
  void CreateFindDefinitions();
  void AddStoreOfferFindDefinitions(const std::vector<std::shared_ptr<IStoreOffer>>& storeOffers);

  // In the order in which they were added, including invisible ones. Returns null when there is none.
  const FindDefinitions* TryGetFindDefinitions(std::string_view currencyId) const {
    return _findDefinitions.find(currencyId);
  }

 private:
  void AddDailyObjectives();
  void AddMissions();
  void AddAchievements();
  void AddEvents();
  void AddCalendarDays();

  // Creates an entry and adds it to each of its currencies. Returns null when there is no FindData with this
  // id.
  template <class TDefinition, class... Arguments>
  TDefinition* TryAdd(std::string_view findDataId, GoToData goToData, const Arguments&... arguments);

  std::shared_ptr<const UserDataController> _userData;
  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<const VantorFeaturesStatusMonitor> _featuresStatusMonitor;
  std::shared_ptr<const ILocalizationProvider> _localization;
  Map<FindDefinitions> _findDefinitions;
};

}  // namespace Tessarin
