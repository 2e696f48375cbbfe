#pragma once
#include "Data/Store/ShopOfferUtils.h"
#include "State/SessionServices.h"

namespace Tessarin {

class WorldMapCenterView;

// The badges on the buttons of the map's screen: each tells that something new waits behind its button. It follows the
// player's data for as long as it exists.
class MissionHubNotifiers final : public Service {
 public:
  MissionHubNotifiers(const SessionServices& services, Ref<WorldMapCenterView> view);

  void UpdateAll();
  // Every frame: a squad may come home while the player looks at the map.
  void WatchSquads();

  // What the shop shows now, by its ids, and the offers among it.
  using StoreItems = Map<std::shared_ptr<IStoreItem>>;
  static StoreItems FindCurrentStoreItems(const SessionServices& services);
  static std::vector<std::shared_ptr<IStoreOffer>> FindCurrentStoreOffers(const SessionServices& services);

 private:
  bool IsAnyCharacterNew(std::string_view type) const;
  void UpdateChallenges() const;
  void HandleSquadMissionsUpdated();
  void UpdateSquadMissions() const;
  bool HasSquadNews() const;
  bool IsAnySquadBack() const;
  void UpdateShop() const;

  const SessionServices _services;
  Ref<WorldMapCenterView> _view;
};

}  // namespace Tessarin
