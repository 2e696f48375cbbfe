#pragma once
#include "Data/Models/ActionQueues.h"
#include "Data/Models/SplinteredStates.h"
#include "State/WorldMap/StaminaSellerState.h"
#include "View/Rewards/GenericRewardsView.h"
#include "framework/NetworkService/Request.h"

namespace Tessarin {

struct SkipSquadMissionPopupData;

// Base of the states over the world map in which squad missions are ended, or characters may be busy with
// one.
class SquadMissionsState : public StaminaSellerState {
 public:
  static constexpr int kCharacterBusyPopupPriority = 99;

 protected:
  using Character = const CharacterSplinteredState*;
  enum class SquadClaim { Completed, SkippedForPrice, SkippedForAdvert };

  // Shows a popup with this text about busy characters. It can lead to their squad missions.
  void ShowBusyCharacterPopup(Text descriptionKey, const std::vector<Character>& characters);

  // Offers the currency that the player lacks for these costs. False: he can pay, or can't buy it.
  bool OfferMissingCurrency(const List<Cost>& costs);

  // When the player agrees to the popup in any way, ClaimSquadMission() is called.
  void ListenToSkipPopup(SkipSquadMissionPopupData& popup);
  virtual void ClaimSquadMission(const ActionInstance& action, SquadClaim claim) = 0;
  virtual void HandleAdvertSkipFailed() {}  // Called when he hasn't watched the advert.

  // Shows the rewards, with what the club adds, before the backend has answered. The player can't leave the screen
  // until he has collected them.
  void ShowSquadMissionRewards(TessarinView& screen, const ActionInstance& action);
  // True for a second after he has collected them: his next tap may still be meant for the rewards.
  bool HasJustCollected() const;
  // Withdraws the rewards when the squad is still out afterwards.
  Task<Aldoran::Network::RequestState> SendClaimAsync(ActionInstance action, SquadClaim claim);

 private:
  Task<> SkipForAdvertAsync(ActionInstance action);

  Text _rewardedMission;     // The squad mission whose rewards are shown, until the player collects them.
  double _collectedAt = -1;  // In the loop's real time.
};

}  // namespace Tessarin
