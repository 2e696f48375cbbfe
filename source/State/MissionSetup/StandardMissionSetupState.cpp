/*
 * Runs the screen before a standard mission, where the player picks his squad and then plays,
 * plays for an advert or skips the mission. The choice itself lives in the MissionSetupController
 * of the world map; the state writes it there and shows what the controller then holds. Play and
 * free attempt both end in CompleteSetup(), whose flag makes GetTransition() enter the launch,
 * while a skip sends a request and sets a new target context. Squad missions of busy characters
 * can be ended here too, and _busyEndDatesByCharacterId tells who is still away.
 */
#include "State/MissionSetup/StandardMissionSetupState.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/ActionQueuesDataController.h"
#include "Data/Player/GeneratedMissionDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Requests/Missions.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/WorldMapController.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionDoneState.h"
#include "State/Mission/MissionReport.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Navigation/GoToController.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "State/Store/StoreDisplayController.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/FTUEEvents.h"
#include "View/MissionSetup/SkipSquadMissionPopup.h"
#include "View/MissionSetup/StandardMissionSetupView.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "engine/reflection/Records.h"
#include "engine/text/Format.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/UI/Analytics/Events.h"

namespace Tessarin {

// The key contains the id of the offer, so an advert watched for one offer doesn't pay for
// another.
static std::string GetPaymentKey(const IStoreOffer& freeAttempt) {
  return format(Constants::PlayerPrefStrings::kFreeAttemptIsPaid, freeAttempt.GetId());
}

// Each unwanted reward takes away at most one equal entry. From 10 gold, 10 gold and 5 gems, an
// unwanted 10 gold leaves 10 gold and 5 gems; an unwanted 15 gold would change nothing, as the
// amounts must match too.
static void Remove(const List<Reward>& unwanted, List<Reward>& rewards) {
  for (const Reward& each : unwanted) {
    const auto found = std::ranges::find_if(rewards, [&](const Reward& reward) {
      return reward.id == each.id && reward.type == each.type && reward.amount == each.amount;
    });
    if (found != rewards.end()) rewards.erase(found);
  }
}

// New levels, also those of masteries, have screens of their own, which show what they bring. No advert multiplies it.
static void RemoveRewardsOfNewLevels(List<Reward>& rewards, const PlayerServerData& before,
                                     const SessionServices& services) {
  // Needs the player's data from after the skip: the levels gained are the difference between it
  // and the copy in "before".
  const UserDataController& userData = *services.userDataController;
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const PlayerServerData& now = userData.GetPlayerDataController().GetData();
  List<Reward> levelRewards = noItems;
  LevelProgressionUtils::FillPlayerLevelUpRewards(before.sanctuary.level, now.sanctuary.level, content,
                                                  userData, levelRewards);
  Remove(levelRewards, rewards);
  for (const auto& [id, mastery] : now.masteries) {
    // A mastery that the content doesn't define is passed over, since its rewards couldn't be
    // looked up.
    if (!content.Masteries.contains(id)) continue;
    const LevelableWithXp* held = before.masteries.find(id);
    // Goes through each level gained. From 2 to 4 the loop runs with 2 and 3 and asks for the
    // rewards of levels 3 and 4. A mastery that he didn't have before counts from 0, so reaching
    // level 1 asks for level 1.
    for (std::int32_t level = held ? held->level : 0; level < mastery.level; ++level) {
      LevelProgressionUtils::FillMasteryLevelUpRewards(level + 1, content, userData, id, levelRewards);
      Remove(levelRewards, rewards);
    }
  }
}

// The backend writes a new daily mission over the old one, so only a description can be compared with it later.
static std::string Describe(const DataModels::Mission& mission, const UserDataController& userData) {
  // Generated rewards and costs are kept apart from the mission, in maps by its identifier. They
  // are added to the text so that a change in them alone is noticed as well. A mission without
  // such entries is described by its own data.
  const GeneratedMissionDataController& generated = userData.GetGeneratedMissionDataController();
  std::string description = reflect::toJson(mission);
  if (const auto* rewards = generated.GetGeneratedMissionRewards().find(mission.identifier))
    description += reflect::toJson(*rewards);
  if (const auto* costs = generated.GetGeneratedMissionCosts().find(mission.identifier))
    description += reflect::toJson(*costs);
  return description;
}

// The controller belongs to the map of the outer state, so its selection outlives this state. That
// is why OnExit() has to save and clear it.
MissionSetupController& StandardMissionSetupState::GetSetup() const {
  return *GetOuterState<WorldMapState>()->GetMap().GetStandardMissionSetupController();
}

// ---- Entry and exit

void StandardMissionSetupState::PrepareEntry() {
  // Must happen before OnEnter(), which checks the selection. Without a focus for this screen, the
  // mission selected earlier stays.
  if (const auto focus =
          GetServices().goToController->TryGetGoToContextFocus(ContextType::StandardMissionSetup))
    GetSetup().SelectMissionAndChapter(*focus, "");
}

void StandardMissionSetupState::OnEnter() {
  const SessionServices& services = GetServices();
  FTUEEvents::SendEvent(services.databaseController->GetDatabases()->FTUEDatabase->EnterMissionSetupEvent);
  MissionSetupController& setup = GetSetup();
  // Everything after this check reads the mission and its difficulty through their pointers, so
  // the state goes back before it adds a listener or opens a view.
  if (!setup.GetSelectedMission() || !setup.GetSelectedDifficulty()) {
    GoBack();
    return;
  }
  services.userDataController->GetActionQueuesDataController().OnActionQueueUpdated.add(
      this, [this](const ActionQueueInstance&) { RefreshBusyCharacters(); });
  services.userDataController->GetGeneratedMissionDataController().OnMissionDataUpdated.add(
      this, &StandardMissionSetupState::HandleMissionGenerated);
  // Only notes that a new destination has come. GetTransition() decides whether it concerns this
  // screen.
  services.goToController->OnGoToUpdated.add(this, [this] { _shouldForceTransition = true; });

  // Has to come before ShowView(), which hands the offer to the view. When the mission has none in
  // the store, the pointer stays null and a request for a free attempt does nothing.
  if (const auto* offer = services.storeController->GetStoreOffers().find(
          setup.GetSelectedMission()->freeAttemptStoreOfferId))
    _freeAttemptStoreOffer = *offer;

  ShowView();
  ListenToView();
}

void StandardMissionSetupState::OnExit() {
  GetServices().sessionUI->CloseView(_missionSetupView.get());
  MissionSetupController& setup = GetSetup();
  // Saved before the selection may be cleared below, as afterwards there would be no mission to
  // save it for.
  setup.SaveCurrentMissionSetupSelections();
  // The screen of the skipped mission still asks for it.
  if (GetTessarinStateMachine().GetTargetContext().Type != ContextType::SkipMissionState)
    setup.ClearSelectedMission();
}

Transition StandardMissionSetupState::GetTransition() {
  // Comes first, so a completed setup still launches when a new destination arrives at the same
  // time.
  if (_isMissionSetupCompleted) return Transition::InnerEntry<MissionLaunchSetupDoneState>();
  // Both conditions are needed. The target may still name this screen from the entry that led
  // here, and without the flag that alone would start the state over and over.
  if (_shouldForceTransition &&
      GetTessarinStateMachine().GetTargetContext().Type == ContextType::StandardMissionSetup)
    return Transition::Sibling<StandardMissionSetupState>();
  return Transition::None();
}

StateContext StandardMissionSetupState::GetBackStateData() const {
  const DataModels::Mission* mission = GetSetup().GetSelectedMission();
  return {ContextType::StandardMissionSetup, mission ? mission->identifier : Text()};
}

// ---- The screen

void StandardMissionSetupState::ShowView() {
  const SessionServices& services = GetServices();
  MissionSetupController& setup = GetSetup();
  setup.SelectDefaultCharacters();  // The mission before may have left some of them out.
  const DataModels::Mission& mission = *setup.GetSelectedMission();
  const DataModels::MissionDifficulty& difficulty = *setup.GetSelectedDifficulty();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const UserDataController& userData = *services.userDataController;
  const auto& databases = services.databaseController->GetDatabases();

  // The list is a member because CanPay() checks the same costs later that the view shows now.
  UserDataUtils::PopulateMissionCosts(mission.identifier, difficulty, userData, content, _missionCosts);
  SquadMissionUtils::FillBusyEndDatesByCharacterId(
      _busyEndDatesByCharacterId, SquadMissionUtils::GetDefaultActionQueue(userData), userData);

  StandardMissionSetupView::Parameters parameters;
  UserDataUtils::PopulateMissionRewards(mission, difficulty, userData, content, parameters.Rewards);
  parameters.SlotRequirements = difficulty.slotRequirements;
  parameters.BusyEndDatesByCharacterId = _busyEndDatesByCharacterId;
  parameters.Classes = databases->ClassDatabase;
  parameters.Characters = databases->CharacterDatabase;
  parameters.MissionFactionTag = setup.SelectedMissionFactionTag;
  // The view gets pointers to the selected mission and difficulty, not copies of them.
  parameters.Mission = &mission;
  parameters.Difficulty = &difficulty;
  parameters.MissionPowerLevel = setup.SelectedMissionPowerLevel;
  parameters.MainObjective = GetMainObjective(mission, content, *databases->ObjectivesDatabase);
  parameters.IsEventMission =
      GetOuterState<WorldMapState>()->GetMap().GetChapterSetupController()->IsInEventMode;
  parameters.Costs = _missionCosts;
  parameters.MissionBannerSpriteController = services.missionBannerSpriteController.get();
  // The view receives the check for adverts as a task, so the screen opens without waiting for it.
  // IsPaid is true when an earlier attempt was paid but not yet used; the offer is tested first
  // because the key is made from it.
  parameters.FreeAttempt = {
      .FreeAttemptStoreOffer = _freeAttemptStoreOffer,
      .AreAdsAvailableAsync = services.adManager->CheckIfRewardedVideoIsAvailableAsync(),
      .IsPaid = _freeAttemptStoreOffer && KeyValueStoreUtils::Exists(GetPaymentKey(*_freeAttemptStoreOffer))};
  _missionSetupView = services.sessionUI->ShowView<StandardMissionSetupView>(std::move(parameters));
  _missionSetupView->SetSelectedCompanions(setup.GetSelectedCompanions());
  _missionSetupView->SetSelectedHero(setup.GetSelectedHero());
  // Renewed with each showing, so the next update is compared with what the player sees now.
  _shownMission = Describe(mission, userData);
}

// Nobody is to start another mission than the one he sees. The backend also repeats missions that are still the same.
void StandardMissionSetupState::HandleMissionGenerated(const DataModels::Mission& mission) {
  MissionSetupController& setup = GetSetup();
  // The addresses are compared, so an update counts only for the selected object itself. After the
  // setup is completed the screen is left as it is, because the launch is already on its way.
  if (_isMissionSetupCompleted || &mission != setup.GetSelectedMission() ||
      Describe(mission, *GetServices().userDataController) == _shownMission)
    return;
  setup.SaveCurrentMissionSetupSelections();
  setup.SelectMissionAndChapter(mission.identifier, setup.GetSelectedChapter()->identifier);
  GetServices().sessionUI->CloseView(_missionSetupView.get());
  ShowView();
}

void StandardMissionSetupState::ListenToView() {
  StandardMissionSetupView& view = *_missionSetupView;
  view.OnBackRequested.add(this, &StandardMissionSetupState::GoBack);
  // The view is given what the controller holds after the change, not the list it asked for, so
  // both agree even if the controller keeps something else.
  view.OnSetSelectedCompanionsRequested.add(this, [this](const MissionSetupViewBase::Companions& companions) {
    GetSetup().SetSelectedCompanions(companions);
    GetSetup().SaveCompanionSelection();
    _missionSetupView->SetSelectedCompanions(GetSetup().GetSelectedCompanions());
  });
  view.OnSetSelectedHeroRequested.add(this, [this](Character hero) {
    GetSetup().SelectHero(hero);
    _missionSetupView->SetSelectedHero(GetSetup().GetSelectedHero());
  });
  view.OnSkipSquadMissionRequested.add(this, &StandardMissionSetupState::HandleSkipSquadMissionRequested);
  view.OnClaimSquadMissionRequested.add(this, [this](Character character) {
    // The squad mission may have ended since the view was drawn. Then there is no action and the
    // tap has no effect.
    if (const ActionInstance* action = FindActionOf(character))
      ClaimSquadMission(*action, SquadClaim::Completed);
  });
  view.OnPlayRequested.add(this, &StandardMissionSetupState::HandlePlayRequested);
  view.OnSkipRequested.add(this, &StandardMissionSetupState::HandleSkipRequested);
  view.OnFreeAttemptRequested.add(this, &StandardMissionSetupState::HandleFreeAttemptRequested);
}

void StandardMissionSetupState::RefreshBusyCharacters() {
  const UserDataController& userData = *GetServices().userDataController;
  SquadMissionUtils::FillBusyEndDatesByCharacterId(
      _busyEndDatesByCharacterId, SquadMissionUtils::GetDefaultActionQueue(userData), userData);
  _missionSetupView->UpdateBusyEndDates(_busyEndDatesByCharacterId);
}

// ---- Play

void StandardMissionSetupState::HandlePlayRequested() {
  // Busy characters are checked first, so the player gets one popup at a time and isn't offered
  // stamina for a squad that can't leave.
  if (HasBusyCharacters() || !CanPay()) return;
  // A free attempt may have set this and then stopped in CompleteSetup() for want of a hero. A
  // normal start mustn't inherit it.
  GetSetup().ShouldUseFreeAttempt = false;
  CompleteSetup();
}

// A mission can't begin without a hero.
void StandardMissionSetupState::CompleteSetup() {
  if (!GetSetup().TryGetLaunch()) return;
  GetSetup().SaveCompanionSelection();
  LogButton("StartMission");
  // Set last, when nothing can stop the start any more. Nothing here resets it: GetTransition()
  // reads it and leaves the screen.
  _isMissionSetupCompleted = true;
}

bool StandardMissionSetupState::HasBusyCharacters() {
  // A copy, so adding the hero doesn't change the companions in the setup. Empty slots are dropped
  // before their ids are read. With companions A, none and B, hero H, and only B in the map, the
  // popup is about B.
  MissionSetupController::Companions busy = GetSetup().GetSelectedCompanions();
  busy.push_back(GetSetup().GetSelectedHero());
  std::erase_if(
      busy, [this](Character each) { return !each || !_busyEndDatesByCharacterId.contains(each->objectId); });
  if (busy.empty()) return false;
  ShowBusyCharacterPopup("busyCharacter_desc", busy);
  return true;
}

bool StandardMissionSetupState::CanAfford(const List<Cost>& costs) const {
  const SessionServices& services = GetServices();
  Map<std::int32_t> missing;
  // Collects how much of each resource is missing, for one event per resource. Each call that
  // fails logs them again, so this isn't a check to repeat without need.
  if (UserDataUtils::CanAfford(costs, *services.userDataController, &missing)) return true;
  for (const auto& [resource, amount] : missing)
    services.analyticsDispatcher->LogEvent(
        MissingResourceEvent({.resource_name = resource, .missing_resource_qty = amount}));
  return false;
}

// Called for the events that CanAfford() logs; its answer isn't used.
void StandardMissionSetupState::HandleOfferTooDear(const IStoreOffer& offer) {
  (void)CanAfford(offer.GetCosts());
}

bool StandardMissionSetupState::CanPay() {
  if (CanAfford(_missionCosts)) return true;
  // The offer covers the first cost alone. Reading index 0 relies on an empty list counting as
  // affordable above. If no stamina can be offered, a floating text tells him instead. The result
  // is false in both cases, so he has to press again after buying.
  if (!TryOfferStamina({.StaminaId = _missionCosts[0].id,
                        .TitleKey = "missing_stamina_title",
                        .DescriptionKey = "missing_stamina_desc",
                        .RequiredStamina = _missionCosts[0].amount}))
    _missionSetupView->DisplayFloatingText("missing_stamina_title");
  return false;
}

void StandardMissionSetupState::LogButton(Text buttonName) const {
  _missionSetupView->LogAnalyticsEvent(
      Aldoran::UI::Analytics::ButtonInteractionEvent(std::move(buttonName), "MissionSetup", "Mission"));
}

// ---- Play for an advert

void StandardMissionSetupState::HandleFreeAttemptRequested() {
  // The price of the mission isn't checked, because the advert pays for this attempt. The offer is
  // tested first, since the check for busy characters may open a popup.
  if (_freeAttemptStoreOffer && !HasBusyCharacters()) forget(StartFreeAttemptAsync());
}

// What he has paid with an advert waits until a fight has begun with it.
Task<> StandardMissionSetupState::StartFreeAttemptAsync() {
  // Own shared pointer, so the offer stays alive through the waits below whatever happens to the
  // member.
  const std::shared_ptr<const IStoreOffer> offer = _freeAttemptStoreOffer;
  // Paid earlier and not yet used: he starts at once, without a second advert or purchase.
  if (KeyValueStoreUtils::Exists(GetPaymentKey(*offer))) {
    GetSetup().ShouldUseFreeAttempt = true;
    CompleteSetup();
    co_return;
  }
  // The first cost is read only when there is one. If he doesn't finish the advert, nothing is
  // stored and nothing bought.
  if (offer->GetCosts().empty() ||
      !co_await GetServices().adManager->TryShowAdAsync(offer->GetId(), offer->GetCosts()[0]))
    co_return;
  // The offer is looked up again because the store may have changed during the advert. One that
  // has gone or can't be bought now ends the attempt before anything is remembered.
  const auto* stored = GetServices().storeController->GetStoreOffers().find(offer->GetId());
  if (!stored || !GetServices().storeController->CanPurchaseStoreOffer(**stored)) co_return;
  // Remembered before, because the game may end before the answer comes. The start of the mission tells then.
  const auto boughtBefore = offer->GetPurchaseLimitCount();
  KeyValueStoreUtils::SetInt(GetPaymentKey(*offer), 1);
  StorePurchaseResult result;
  {
    // The block ends the waiting screen as soon as the answer is there, before the sound and the
    // start.
    const WaitingScreen waiting(*GetServices().sessionUI);
    result = co_await GetServices().storeController->PurchaseAsync(offer->GetId());
  }
  (void)GetServices();  // Ends it here when the session is over. It may have been bought all the same.
  // The player's data tells what a lost answer didn't.
  if (!result.Success && offer->GetPurchaseLimitCount() == boughtBefore)
    KeyValueStoreUtils::Delete(GetPaymentKey(*offer));
  PostPurchaseSound(result.Success);
  // A failure normally deletes the key. But if the count was 1 before and is 2 now, the purchase
  // went through without an answer: the key stays, and the next press starts the mission without
  // an advert.
  if (!result.Success) co_return;
  GetSetup().ShouldUseFreeAttempt = true;
  CompleteSetup();
}

// ---- Skip

void StandardMissionSetupState::HandleSkipRequested() {
  // The flag is tested first, so a second press during a running skip neither sends another
  // request nor opens the offer of stamina.
  if (_isSkipInProgress || !CanPay()) return;
  LogButton("SkipMission");
  forget(SkipMissionAsync());
}

Task<> StandardMissionSetupState::SkipMissionAsync() {
  _isSkipInProgress = true;
  // Resets the flag on every way out of the coroutine, also the early returns, so a failed skip
  // can be tried again.
  const engine::OnExit done([this] { _isSkipInProgress = false; });
  const WaitingScreen waiting(*GetServices().sessionUI);
  // The report of an earlier mission goes first. When this gives false, no skip is requested.
  if (!co_await MissionReport::SendBeforeNextAsync(&GetTessarinStateMachine())) co_return;
  const MissionSetupController& setup = GetSetup();
  // A copy of the whole data, because the answer changes the live data and
  // RemoveRewardsOfNewLevels() needs the levels from before.
  const PlayerServerData before = GetServices().userDataController->GetPlayerDataController().GetData();
  const auto request = GetServices().backendCore->CreateRequest<SkipMissionRequest>();
  request->data.body.chapterId = setup.GetSelectedChapter()->identifier.view();
  request->data.body.missionId = setup.GetSelectedMission()->identifier.view();
  request->data.body.difficultyId = setup.GetSelectedDifficulty()->id;
  co_await GetServices().backendCore->ManagedSend(request);
  const TessarinRequestResponse* answer = request->GetSuccess();
  if (!answer) GetServices().storeDisplayController->ShowWhatHasChanged();
  // Done with and without an answer, as a lost one may still have changed the player's data. That
  // is why the return for a failure comes after it.
  if (const auto& worldMap = GetOuterState<WorldMapState>()->GetMap().GetWorldMapController())
    worldMap->RefreshNodes();
  if (!answer) co_return;

  List<Reward> rewards = noItems;
  std::ranges::copy_if(answer->rewards, std::back_inserter(rewards),
                       RewardsUtils::IsSkippedMissionRewardShowable);
  RemoveRewardsOfNewLevels(rewards, before, GetServices());
  // The rewards are stored before the target is set, so they are ready for the next screen.
  // OnExit() sees that target and keeps the mission selected.
  GetSetup().CacheSkipRewards(rewards);
  GetTessarinStateMachine().SetTargetContext(ContextType::SkipMissionState);
}

// ---- Squad missions of characters in the squad

const ActionInstance* StandardMissionSetupState::FindActionOf(Character character) const {
  // The character is dereferenced, so it mustn't be null. The result can be null when he has no
  // squad mission, and the callers check for it.
  const UserDataController& userData = *GetServices().userDataController;
  return SquadMissionUtils::GetActionAssignedToCharacter(*character, userData,
                                                         SquadMissionUtils::GetDefaultActionQueue(userData));
}

void StandardMissionSetupState::HandleSkipSquadMissionRequested(Character character) {
  const SessionServices& services = GetServices();
  const GameDefinitions& definitions = *services.gameDefinitionDataController;
  const ActionInstance* action = FindActionOf(character);
  // Null in two cases: the action has ended since the view was drawn, or no active mission can be
  // made from its id. In both the request is dropped without a popup.
  auto mission = action ? SquadMissionUtils::MakeActiveSquadMission(action->customData.owner.id,
                                                                    *services.userDataController, definitions)
                        : nullptr;
  if (!mission) return;
  const auto popup = std::make_shared<SkipSquadMissionExtendedPopupData>();
  SkipSquadMissionPopup::FillData(*popup, *action, definitions);
  popup->ActiveSquadMission = std::move(mission);
  popup->CharacterDatabase = services.databaseController->GetDatabases()->CharacterDatabase;
  popup->CharacterId = character->data.definitionId;
  // The listeners are added before the popup is shown, so no answer is missed. If he agrees, it
  // comes back to ClaimSquadMission() below.
  ListenToSkipPopup(*popup);
  ShowPopup<SkipSquadMissionExtendedPopup>(popup);
}

void StandardMissionSetupState::ClaimSquadMission(const ActionInstance& action, SquadClaim claim) {
  // The rewards come first, because this notes the mission that SendClaimAsync() compares with
  // later. The coroutine then takes its own copy of the action, as the original may leave the
  // queue while it waits.
  ShowSquadMissionRewards(*_missionSetupView, action);
  forget(ClaimSquadMissionAsync(action, claim));
}

Task<> StandardMissionSetupState::ClaimSquadMissionAsync(ActionInstance action, SquadClaim claim) {
  // Its characters count as free before the backend has answered, or the player could claim it once more.
  const SessionServices& services = GetServices();
  // Has to run before the action is moved into the claim below, since it reads the action and its
  // mission id.
  for (const CharacterSplinteredState& each : SquadMissionUtils::GetCharactersAssignedToAction(
           &action, *services.userDataController, *services.gameDefinitionDataController,
           action.customData.owner.id))
    _busyEndDatesByCharacterId.erase(each.objectId);
  _missionSetupView->UpdateBusyEndDates(_busyEndDatesByCharacterId);
  const Task<Aldoran::Network::RequestState> request = SendClaimAsync(std::move(action), claim);
  co_await request.settled();
  // Needed after a failure as well: if the action is still in the queue, its characters, which
  // were freed ahead of the answer, are shown as busy again.
  RefreshBusyCharacters();
  (void)request.result();
}

}  // namespace Tessarin
