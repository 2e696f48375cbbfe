/*
 * Gives the states derived from it the shared handling of squad missions: the popup about busy
 * characters, the offer of missing currency, the skipping of the remaining time and the claim. An
 * accepted skip ends in the virtual ClaimSquadMission(). A state that claims calls
 * ShowSquadMissionRewards() first and SendClaimAsync() after it, because the first notes in
 * _rewardedMission whose rewards are on show. The second compares that with its own mission once
 * the request has ended, to decide whether the rewards must be withdrawn.
 */
#include "State/MissionSetup/SquadMissionsState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "State/Menus/ClaimedRewards.h"
#include "State/Menus/MissingCurrency.h"
#include "State/Navigation/GoToController.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreDisplayController.h"
#include "Utilities/Constants/Rewards.h"
#include "View/MissionSetup/BusyCharacterPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/Shop/NotEnoughCurrencyPopup.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

// ---- Busy characters

void SquadMissionsState::ShowBusyCharacterPopup(Text descriptionKey,
                                                const std::vector<Character>& characters) {
  const UserDataController& userData = *GetServices().userDataController;
  std::vector<const ActionInstance*> actions;
  SquadMissionUtils::FillWithActionsAssignedToCharacters(
      characters, userData, SquadMissionUtils::GetDefaultActionQueue(userData), actions);
  // One focus carries all the missions, joined by commas: owners "a" and "b" give "a,b", and a
  // single "a" stays "a".
  std::string missionIds;
  for (const ActionInstance* action : actions)
    missionIds += (missionIds.empty() ? "" : ",") + std::string(action->customData.owner.id);

  const auto popup = std::make_shared<BusyCharacterPopupData>();
  popup->Priority = kCharacterBusyPopupPriority;
  popup->DescriptionKey = std::move(descriptionKey);
  // The listener keeps its own copy of the ids, because it runs after this method has returned and
  // missionIds is gone.
  popup->OnGoToSquadMissionRequested.add(this, [this, focus = Text(missionIds)] {
    GetServices().goToController->GoToLocation({.location = "SquadMissionList", .focus = focus});
  });
  ShowPopup<BusyCharacterPopup>(popup);
}

// ---- Prices

bool SquadMissionsState::OfferMissingCurrency(const List<Cost>& costs) {
  if (UserDataUtils::CanAfford(costs, *GetServices().userDataController)) return false;
  // There may be no currency to offer for these costs. Then no popup appears and the result is
  // false although he can't pay, so false is no proof that he can.
  const Text missing = AnswerMissingCurrency(GetTessarinStateMachine(), costs).OfferedCurrencyId;
  if (missing)
    GetServices().popupController->ShowPopup<NotEnoughCurrencyPopup>(
        MakeCurrencyOffer(GetTessarinStateMachine(), missing, costs));
  return static_cast<bool>(missing);
}

// ---- Skipping

void SquadMissionsState::ListenToSkipPopup(SkipSquadMissionPopupData& popup) {
  // The listeners take the popup from the event's argument. If they captured a shared_ptr to it,
  // the popup would own itself through its own listeners.
  const auto cancel = [this](SkipSquadMissionPopupData& answered) {
    GetServices().popupController->TryToCancelPopup(
        std::static_pointer_cast<PopupData>(answered.shared_from_this()));
  };
  // The popup is cancelled before the claim, so it is dismissed before a derived state shows the
  // rewards.
  popup.OnPurchaseClicked.add(this, [this, cancel](SkipSquadMissionPopupData& answered) {
    cancel(answered);
    ClaimSquadMission(answered.ActionInstance, SquadClaim::SkippedForPrice);
  });
  popup.OnAdSkipClicked.add(this, [this, cancel](SkipSquadMissionPopupData& answered) {
    cancel(answered);
    forget(SkipForAdvertAsync(answered.ActionInstance));
  });
}

// The action is taken by value, because the popup it comes from is cancelled before the advert is
// over. The reference to its costs and the iterator below point into this copy, so they stay valid
// during the wait.
Task<> SquadMissionsState::SkipForAdvertAsync(ActionInstance action) {
  const List<Cost>& costs = action.customData.adSkipCosts;
  const auto advert = std::ranges::find_if(
      costs, [](const Cost& cost) { return cost.type == Constants::RewardTypes::kAdvert; });
  // Without a cost of the advert type nothing is shown and isPaid is false, which leads to
  // HandleAdvertSkipFailed() just like an advert he hasn't watched.
  const bool isPaid =
      advert != costs.end() && co_await GetServices().adManager->TryShowAdAsync(advert->id, *advert);
  (void)GetServices();  // Ends it here when the player has left.
  if (isPaid)
    ClaimSquadMission(action, SquadClaim::SkippedForAdvert);
  else
    HandleAdvertSkipFailed();
}

// ---- Claiming

void SquadMissionsState::ShowSquadMissionRewards(TessarinView& screen, const ActionInstance& action) {
  const SessionServices& services = GetServices();
  const GameDefinitions& definitions = *services.gameDefinitionDataController;
  // The perks are added to the list itself, so it has to be a copy; the action keeps its own
  // rewards.
  List<Reward> rewards = action.rewards;
  GenericRewardsView::VIPData vipData{.ShouldHighlightVIPRewards = true};
  // When the content has no mission with this id, the rewards are shown without perks.
  if (const SquadMission* mission =
          definitions.GetGameContent().SquadMissions.find(action.customData.owner.id))
    SquadMissionUtils::ApplyVIPPerksToSquadMission(*mission, rewards, vipData.VipPerkSources,
                                                   *services.userDataController, definitions);
  auto* view = services.sessionUI->ShowView<GenericRewardsView>(
      {.Rewards = std::move(rewards),
       .TitleKey = "squadMission_Reward_Completion_title",
       .DescriptionKey = "squadMission_Reward_Completion_desc",
       .DoobersView = services.sessionUI->FindView<DoobersView>(),
       .VipData = std::move(vipData)});
  _rewardedMission = action.customData.owner.id;
  // The callback holds the state by shared_ptr, so the state still exists when the rewards are
  // collected, however late that is. It ends the link to the mission and sets the time that
  // HasJustCollected() measures from.
  ReleaseWhenCollected(services, *view, "mission_completed", &screen,
                       [state = std::static_pointer_cast<SquadMissionsState>(shared_from_this())] {
                         state->_rewardedMission = {};
                         state->_collectedAt = Loop::exactRealTime();
                       });
}

// Collected at 50.0, this is true at 50.4 and false at 51.0. The initial -1 gives false even when
// the clock stands at 0, as 0 - (-1) is 1.
bool SquadMissionsState::HasJustCollected() const { return Loop::exactRealTime() - _collectedAt < 1; }

Task<Aldoran::Network::RequestState> SquadMissionsState::SendClaimAsync(ActionInstance action,
                                                                        SquadClaim claim) {
  const SessionServices services = GetServices();  // The player may leave the screen before the answer comes.
  // Copied before the action is moved into the request. Example: he claims A, collects its rewards
  // and claims B; when the answer for A comes, _rewardedMission is B, so the rewards on show are
  // left alone.
  const Text missionId = action.customData.owner.id;
  // The claim becomes two flags: Completed gives false for both, SkippedForPrice sets
  // useInstantClaim alone, and SkippedForAdvert sets both.
  const Task<Aldoran::Network::RequestState> request = SquadMissionUtils::SendClaimMissionRequestAsync(
      std::move(action), /*useInstantClaim=*/claim != SquadClaim::Completed,
      services.userDataController.get(), services.backendCore.get(),
      /*useAd=*/claim == SquadClaim::SkippedForAdvert);
  // This only waits for the end. The outcome is read by result() in the last step, after the
  // rewards have been dealt with.
  co_await request.settled();
  // By now the view may show the rewards of another squad.
  if (missionId != _rewardedMission) {
    services.storeDisplayController->ShowWhatHasChanged();  // He has collected them before the answer.
  } else if (auto* rewards = services.sessionUI->FindView<GenericRewardsView>();
             rewards &&
             SquadMissionUtils::GetActionForMission(
                 SquadMissionUtils::GetDefaultActionQueue(*services.userDataController), missionId)) {
    // The player's data decides this, not the outcome of the request: if the action has left the
    // queue, the rewards stay on show even when the answer was lost.
    rewards->Withdraw();
  }
  co_return request.result();
}

}  // namespace Tessarin
