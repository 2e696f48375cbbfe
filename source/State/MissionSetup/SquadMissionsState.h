#pragma once
#include "Data/Models/ActionQueues.h"
#include "Data/Models/SplinteredStates.h"
#include "State/WorldMap/StaminaSellerState.h"
#include "View/Rewards/GenericRewardsView.h"
#include "framework/NetworkService/Request.h"

namespace Tessarin {

struct SkipSquadMissionPopupData;

// Base of the states over the world map that end squad missions, or meet characters who are away on one.
class SquadMissionsState : public StaminaSellerState {
 public:
  static constexpr int kCharacterBusyPopupPriority = 99;

 protected:
  using Character = const CharacterSplinteredState*;
  enum class SquadClaim { Completed, SkippedForPrice, SkippedForAdvert };

  // Tells him with these words who is busy. From there he may go to their squad missions.
  void ShowBusyCharacterPopup(Text descriptionKey, const std::vector<Character>& characters);

  // Whatever the player answers to the popup of this record ends in ClaimSquadMission(), unless he cancels it.
  void ListenToSkipPopup(SkipSquadMissionPopupData& popup);
  virtual void ClaimSquadMission(const ActionInstance& action, SquadClaim claim) = 0;
  virtual void HandleAdvertSkipFailed() {}  // He hasn't seen the advert.

  // The player sees the rewards before the backend has answered. He can't leave the screen until he has collected them.
  void ShowSquadMissionRewards(TessarinView& screen, List<Reward> rewards,
                               std::optional<GenericRewardsView::VIPData> vipData = {});
  Task<Aldoran::Network::RequestState> SendClaimAsync(ActionInstance action, SquadClaim claim) const;

 private:
  Task<> SkipForAdvertAsync(ActionInstance action);
};

}  // namespace Tessarin
