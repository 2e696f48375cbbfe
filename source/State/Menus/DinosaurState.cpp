/*
 * Lets the player unlock creatures and raise their level or rank. The view's signals reach
 * handlers that first check the player's own data, and then send a request under the shared lock.
 * Unlocking waits for the answer before the view changes. Levels and ranks both go through
 * Raise(), which gives the base class a prediction and callbacks for the view, so the two differ
 * only in their limits, their request and the number that goes up.
 */
#include "State/Menus/DinosaurState.h"

#include "Core/AssetLoader/AssetController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sound/AudioController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Characters.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "GameData/GameContent.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Store/SalesFlowController.h"
#include "State/Store/UnlockDinoManager.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/Roster/DinosaurView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"

namespace Tessarin {

void DinosaurState::OnEnter() {
  ShowView();
  const SessionServices& services = GetServices();
  services.audioController->SetAudioListenerParent(_dinosaurView->GetCamera());
  GetServices().salesFlowController->TryOpenSalePopup("DinoRoster", SalesFlowController::State::Enter);
}

void DinosaurState::ShowView() {
  const SessionServices& services = GetServices();
  // This state has to run inside the world map's state, because the creatures' visuals and the
  // selected faction come from the loaded map.
  const LoadedWorldMap& map = GetOuterState<WorldMapState>()->GetMap();
  const Databases& databases = *services.databaseController->GetDatabases();
  const FTUEDatabase& tutorial = *databases.FTUEDatabase;
  const bool knowsRanks = services.ftueController->IsSequenceCompleted(tutorial.RankUpDinosaurSequence);

  DinosaurView::Parameters parameters;
  parameters.Characters = databases.CharacterDatabase;
  parameters.CharacterVisuals = map.GetCharacterVisualsContainer().get();
  parameters.AssetLoader = services.assetController->GetAssetLoaderController();
  parameters.CharacterIdToFocus = GetTessarinStateMachine().GetTargetContext().Focus;
  parameters.MissionFactionTag = map.GetStandardMissionSetupController()->SelectedMissionFactionTag;
  // The view is told of the tutorial's creature only until the sequence about ranks is completed.
  // After that the id is empty.
  parameters.RankUpFTUEDinosaurId = knowsRanks ? "" : tutorial.RankUpDinosaurId;
  _dinosaurView = services.sessionUI->ShowView<DinosaurView>(parameters);

  _dinosaurView->OnBackRequested.add(this, &DinosaurState::GoBack);
  _dinosaurView->OnBuyCharacterRequested.add(this, &DinosaurState::HandleBuyCharacterRequested);
  _dinosaurView->OnLevelUpRequested.add(this, &DinosaurState::HandleLevelUpRequested);
  _dinosaurView->OnRankUpRequested.add(this, &DinosaurState::HandleRankUpRequested);
  // The popup searches by currency, but the view knows only the creature, so its DNA currency is
  // looked up here. The goal may be absent.
  _dinosaurView->OnFindPopupRequested.add(
      this, [this](const Character& character, const std::optional<Cost>& goal) {
        ShowFindPopup(character.dnaCurrencyId, &character, goal);
      });
}

void DinosaurState::OnExit() {
  // The listener leaves the view's camera before the view is closed, so that it doesn't stay
  // attached to a camera that is going away.
  GetServices().audioController->SetAudioListenerOnUICamera();
  GetServices().sessionUI->CloseView(_dinosaurView.get());
}

RosterView* DinosaurState::GetView() const { return _dinosaurView.get(); }

void DinosaurState::HandleGoingToShop() { _dinosaurView->HideRosterWidgetPopup(); }

// ---- Unlocking

void DinosaurState::HandleBuyCharacterRequested(const Character& character) {
  if (GetServices().unlockDinoManager->IsBeingBought(character.id)) return;  // He comes by himself.
  const CostList* price =
      GetServices().gameDefinitionDataController->GetGameContent().Costs.find(character.costsArrayId);
  // A price that can't be paid stops the request without a word to the player. When the content
  // has no price under this id, the request is sent all the same.
  if (!price || CanPay(*price)) forget(UnlockAsync(character.id));
}

// Takes the id by value: the coroutine is still running after the handler has returned, and the
// request is built from a view of this text.
Task<> DinosaurState::UnlockAsync(Text characterId) {
  const auto request =
      CreateRequest<BuyCharacterRequest>(kCompanionLock, {.characterId = characterId.view()});
  {
    // The inner block ends the waiting screen as soon as the answer is there, before the view is
    // updated.
    const WaitingScreen waiting(*GetServices().sessionUI);
    co_await GetServices().backendCore->ManagedSend(request);
  }
  // The player may have left during the wait, and then there is no screen to update.
  if (IsActive() && request->GetSuccess()) _dinosaurView->UpdateUnlockedCharacters();
}

// ---- Levels and ranks

void DinosaurState::HandleLevelUpRequested(const Character& character, const CostList& costs) {
  const GameContent& content = GetServices().gameDefinitionDataController->GetGameContent();
  const CharacterSplinteredState* state = FindOwned(character);
  // There are two limits. With a maximum level of 30 and a rank that allows 10, a creature at
  // level 10 passes this line and gets the text about its rank below. At level 30 it stops here
  // silently, since no rank would help.
  if (!state || state->data.level >= UserDataUtils::GetMaxLevel(character, content)) return;
  if (state->data.level >= UserDataUtils::GetMaxLevelForCurrentRank(character, *state, content))
    return _dinosaurView->DisplayFloatingText("dinoRoster_NotEnough_Rank_desc");
  Raise<LevelUpRequest>(character, costs, &CharacterServerData::level, &DinosaurView::StartCompanionLevelUp,
                        &DinosaurView::CompleteCompanionLevelUp);
}

void DinosaurState::HandleRankUpRequested(const Character& character, const CostList& costs) {
  const GameContent& content = GetServices().gameDefinitionDataController->GetGameContent();
  const CharacterSplinteredState* state = FindOwned(character);
  if (!state || state->data.rank >= UserDataUtils::GetMaxRank(character, content)) return;
  // The counterpart of the check for levels: here the rank has to wait for the level, and the text
  // says so. The final rank is tested first, so that a finished creature doesn't get this hint.
  if (UserDataUtils::IsAtCurrentMaxRank(character, *state, content))
    return _dinosaurView->DisplayFloatingText("dinoRoster_NotEnough_Level_desc");
  Raise<RankUpCharacterRequest>(character, costs, &CharacterServerData::rank,
                                &DinosaurView::StartCompanionRankUp, &DinosaurView::CompleteCompanionRankUp);
}

const CharacterSplinteredState* DinosaurState::FindOwned(const Character& character) const {
  // Null when the player doesn't own the creature. Both handlers return in that case before they
  // read its data.
  return GetServices().userDataController->GetOwnedCharacters().find(character.id);
}

// The pointer to a member selects the number to raise, and the two pointers to methods select the
// view's matching animation. A new kind of upgrade needs only another request and other pointers,
// not another copy of these steps.
template <class TRequest>
void DinosaurState::Raise(const Character& character, const CostList& costs,
                          std::int32_t CharacterServerData::* number,
                          void (DinosaurView::*start)(const Character&),
                          void (DinosaurView::*complete)(const Character&, bool)) {
  // Checked before a request exists, so a lack of currency leads to the base class's answer and
  // nothing is predicted.
  if (!CanPay(costs)) return HandleCannotAffordCosts(costs);
  // The callbacks hold the view itself and not this state, so they don't read its field at a later
  // time.
  const Ref<DinosaurView> view = _dinosaurView;
  // The caller must have made sure that the creature is owned, because the result of FindOwned()
  // is used unchecked. The request carries the owned object's id, whereas the upgrade's data
  // carries the id from the game's content. The prediction adds exactly one: level 4 becomes 5.
  forget(RunUpgradeAsync(
      CreateRequest<TRequest>(kCompanionLock, {.characterId = FindOwned(character)->objectId}),
      {.CharacterId = character.id,
       .Costs = costs,
       .Predict = [number](CharacterServerData& data) { ++(data.*number); },
       .Start = [view, start, &character] { (view.get()->*start)(character); },
       .Complete = [view, complete,
                    &character](bool wasSuccessful) { (view.get()->*complete)(character, wasSuccessful); }}));
}

}  // namespace Tessarin
