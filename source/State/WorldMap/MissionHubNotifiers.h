#pragma once
#include "Data/Store/ShopOfferUtils.h"
#include "State/SessionServices.h"

namespace Tessarin {

class WorldMapCenterView;

// The badges on the buttons of the map's screen. Each shows that there is something new behind its button.
// They follow the player's data while this object exists.
class MissionHubNotifiers final : public Service {
 public:
  MissionHubNotifiers(const SessionServices& services, Ref<WorldMapCenterView> view);

  void UpdateAll();
  // Call it in every frame, because a squad mission may end while the player looks at the map.
  void WatchSquads();

  // The entries that the shop shows now, by id, and the offers among them.
  using StoreItems = Map<std::shared_ptr<IStoreItem>>;
  static StoreItems FindCurrentStoreItems(const SessionServices& services);
  static std::vector<std::shared_ptr<IStoreOffer>> FindCurrentStoreOffers(const SessionServices& services);
  static std::shared_ptr<IStoreOffer> FindClubOffer(
      const SessionServices& services);  // Null when the shop has none.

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
