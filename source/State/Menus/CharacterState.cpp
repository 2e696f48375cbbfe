/*
 * Runs the screen on which heroes are levelled up, equipped and unlocked. The view raises
 * requests, and the handlers check the price before anything is sent. Upgrades go to
 * RunUpgradeAsync with functions that predict the new data and drive the view. An unlock passes
 * through a confirmation popup if it has a price, and then through DoUnlockCharacterAsync, which
 * tells the view the outcome. The requests created here share one lock.
 */
#include "State/Menus/CharacterState.h"

#include "Core/AssetLoader/AssetController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sound/AudioController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Requests/Characters.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Templates/Databases.h"
#include "GameData/GameContent.h"
#include "State/Menus/MissingCurrency.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Store/SalesFlowController.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/Roster/CharacterView.h"
#include "View/Shop/ConfirmPaymentPopup.h"
#include "View/Shop/NotEnoughCurrencyPopup.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {
namespace {

const Aldoran::Network::Lock kHandlerLock{"HandlerLock"};  // One request of this screen at a time.

}  // namespace

void CharacterState::OnEnter() {
  const SessionServices& services = GetServices();
  // The outer state is used without a check, so this state can only be entered inside
  // WorldMapState.
  const LoadedWorldMap& map = GetOuterState<WorldMapState>()->GetMap();
  const auto& databases = services.databaseController->GetDatabases();
  CharacterView::Parameters parameters;
  parameters.Characters = databases->CharacterDatabase;
  parameters.Equipments = databases->EquipmentDatabase;
  // A raw pointer: the container belongs to the map, which has to outlive the view.
  parameters.CharacterVisuals = map.GetCharacterVisualsContainer().get();
  parameters.AssetLoader = services.assetController->GetAssetLoaderController();
  parameters.CharacterIdToFocus = GetTessarinStateMachine().GetTargetContext().Focus;
  parameters.MissionFactionTag = map.GetStandardMissionSetupController()->SelectedMissionFactionTag;
  _characterView = services.sessionUI->ShowView<CharacterView>(std::move(parameters));

  // The view has to be shown first, because ShowView returns the object to which these handlers
  // are added.
  _characterView->OnBackRequested.add(this, &CharacterState::GoBack);
  _characterView->OnCharacterUnlockRequested.add(this, &CharacterState::HandleCharacterUnlockRequested);
  _characterView->OnEquipmentUpgradeRequested.add(this, &CharacterState::HandleUpgradeEquipmentRequested);
  _characterView->OnLevelUpRequested.add(this, &CharacterState::HandleLevelUpRequested);
  services.audioController->SetAudioListenerParent(_characterView->GetCamera());
  services.salesFlowController->TryOpenSalePopup("HandlerRoster", SalesFlowController::State::Enter);
}

void CharacterState::OnExit() {
  // OnEnter has attached the listener to the view's camera, so it moves away before that view
  // closes.
  GetServices().audioController->SetAudioListenerOnUICamera();
  GetServices().sessionUI->CloseView(_characterView.get());
}

RosterView* CharacterState::GetView() const { return _characterView.get(); }

// ---- Upgrades

void CharacterState::HandleLevelUpRequested(const Character& character, const CharacterSplinteredState& state,
                                            const CostList& costs) {
  // Ends here when the player can't pay, so neither a prediction nor a request is made.
  if (!CanPay(costs)) return HandleCannotAffordCosts(costs);
  // The functions hold the view itself and not this state. The character is held by reference, so
  // its definition must last until Complete has been called. Predict raises the level by one, for
  // example from 4 to 5.
  forget(RunUpgradeAsync(
      CreateRequest<LevelUpRequest>(kHandlerLock, {.characterId = state.objectId}),
      {.CharacterId = character.id,
       .Costs = costs,
       .Predict = [](CharacterServerData& data) { ++data.level; },
       .Start = [view = _characterView, &character] { view->StartLevelUp(character); },
       .Complete = [view = _characterView,
                    &character](bool wasSuccessful) { view->CompleteLevelUp(character, wasSuccessful); }}));
}

void CharacterState::HandleUpgradeEquipmentRequested(const CharacterSplinteredState& state,
                                                     const Text& equipmentId, const CostList& costs) {
  if (!CanPay(costs)) return HandleCannotAffordCosts(costs);
  // Captures the id by value, because the caller's reference may be gone when this is called.
  const auto predict = [equipmentId](CharacterServerData& data) {
    CharacterEquipmentData* piece =
        std::ranges::find(data.equipments, equipmentId, &CharacterEquipmentData::id);
    // A piece missing from the data counts as level 1, so its first upgrade gives 2, while a piece
    // at 3 becomes 4. The pointer is taken anew from emplace_back, since the old one is only the
    // end of the list.
    if (piece == data.equipments.end())
      piece = &data.equipments.emplace_back(CharacterEquipmentData{equipmentId, 1});
    ++piece->level;
  };
  // Two ids are in play: the request names the player's own hero by objectId, while CharacterId is
  // the id of the definition, as in the level-up.
  forget(RunUpgradeAsync(
      CreateRequest<UpgradeEquipmentRequest>(kHandlerLock,
                                             {.characterId = state.objectId, .equipmentId = equipmentId}),
      {.CharacterId = state.data.definitionId,
       .Costs = costs,
       .Predict = predict,
       .Start = [view = _characterView, equipmentId] { view->StartEquipmentUpgrade(equipmentId); },
       .Complete = [view = _characterView, equipmentId](
                       bool wasSuccessful) { view->CompleteEquipmentUpgrade(equipmentId, wasSuccessful); }}));
}

// ---- Unlocking

void CharacterState::HandleCharacterUnlockRequested(const Character& character,
                                                    const CharacterSplinteredState* state) {
  // A state means that the hero is already in the player's data, so there is nothing to unlock.
  if (state) return;
  const CostList* price =
      GetServices().gameDefinitionDataController->GetGameContent().Costs.find(character.costsArrayId);
  // No cost list, or an empty one, means that the hero is free, and he is unlocked without a
  // question. This also ensures that costs[0] exists below.
  if (!price || price->costs.empty())
    UnlockCharacter(character.id);
  else if (CanPay(*price))
    ConfirmUnlock(character, price->costs[0]);
  else
    TellWhatIsMissing(*price);
}

// Must be called only when something is missing, because the result of the search is used without
// a check.
void CharacterState::TellWhatIsMissing(const CostList& price) {
  Map<std::int32_t> missing;
  // Called for the map that it fills, not for its answer. The first missing cost in the order of
  // the price is the one named: if the second and third of three are missing, the popup is about
  // the second.
  UserDataUtils::CanAfford(price, *GetServices().userDataController, &missing);
  const Text& currencyId = std::ranges::find_if(price.costs, [&missing](const Cost& cost) {
                             return missing.contains(cost.id);
                           })->id;
  // Null when the currency has no entry. Then, as with a blank storeOfferFocusId, the popup is
  // told that the currency can't be purchased.
  const auto* currency =
      GetServices().gameDefinitionDataController->GetGameContent().CurrenciesGameSpecificData.find(
          currencyId);
  const auto popup = MakeCurrencyOffer(GetTessarinStateMachine(), currencyId, price.costs);
  // The shop doesn't sell the letters of heroes.
  popup->CanPurchaseCurrency = currency && !isBlank(currency->storeOfferFocusId);
  ShowPopup<NotEnoughCurrencyPopup>(popup);
}

void CharacterState::ConfirmUnlock(const Character& character, const Cost& cost) {
  const auto popup = std::make_shared<ConfirmPaymentPopupData>();
  popup->Priority = kPopupPriority;
  popup->CostData = cost;
  popup->TitleLocalizationKey = "characterScreen_HandlerUnlock_title";
  popup->DescriptionLocalizationKey = "characterScreen_HandlerUnlock_desc";
  // The key of the name is built from the id: "knight" would give "knight_name".
  popup->DescriptionLocalizationArguments = {
      GetServices().localizationProvider->GetText(format("{0}_name", character.id))};
  // Carries the id to the handler below, which therefore needs no reference to the character after
  // this method has returned.
  popup->ItemId = character.id;
  // Only this click leads to the unlock. If the popup closes in another way, nothing is sent from
  // here.
  popup->OnPurchaseClicked.add(
      this, [this](const ConfirmPaymentPopupData& confirmed) { UnlockCharacter(confirmed.ItemId); });
  ShowPopup<ConfirmPaymentPopup>(popup);
}

// Doesn't check the price, so callers must have done so. The view starts its part without waiting
// for the backend and learns the result later through CompleteCharacterUnlock.
void CharacterState::UnlockCharacter(const Text& characterId) {
  forget(DoUnlockCharacterAsync(characterId));
  _characterView->UnlockCharacter();
}

// Takes a copy of the id, because the caller's text may belong to popup data that is gone before
// the request ends.
Task<> CharacterState::DoUnlockCharacterAsync(Text characterId) {
  const auto request = CreateRequest<BuyCharacterRequest>(kHandlerLock, {.characterId = characterId.view()});
  {
    // The block ends the waiting screen before the view is told the result.
    const WaitingScreen waiting(*GetServices().sessionUI);
    co_await GetServices().backendCore->ManagedSend(request);
  }
  (void)GetServices();  // Ends it here when the player has left.
  // Any state other than Succeeded counts as a failure, so the view gets an end to its unlocking
  // in either case.
  _characterView->CompleteCharacterUnlock(request->GetState() == Aldoran::Network::RequestState::Succeeded);
}

}  // namespace Tessarin
