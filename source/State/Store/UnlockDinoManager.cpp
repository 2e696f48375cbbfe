/*
 * Buys creatures once their currency is unfrozen and covers the price, and presents them in a
 * popup. An unfreeze event becomes a list of ids, which are bought one after the other, and a
 * single popup then shows the new creatures of that run. OnDinoUnlocked reports the end of a run
 * even if nothing was unlocked, unless the manager has been disposed by then. _beingBought keeps
 * overlapping runs from buying the same creature, while _popups lets WaitForPresentationAsync()
 * wait until the player has seen them.
 */
#include "State/Store/UnlockDinoManager.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sound/AudioController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Requests/Characters.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Templates/Databases.h"
#include "GameData/GameContent.h"
#include "State/Menus/DinosaurState.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/MainMenuState.h"
#include "View/Popups/PopupController.h"
#include "View/Roster/DinosaurView.h"
#include "View/Roster/UnlockDinoPopup.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"
#include "engine/camera/RigCamera.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

UnlockDinoManager::UnlockDinoManager(TessarinStateMachine& stateMachine,
                                     std::shared_ptr<SpritesContainer> spritesContainer)
    : _tessarinStateMachine(&stateMachine), _spritesContainer(std::move(spritesContainer)) {
  const SessionServices& services = stateMachine.GetServices();
  services.frozenCurrenciesManager->OnUnfrozenCurrencies.add(this,
                                                             &UnlockDinoManager::HandleUnfrozenCurrencies);
  services.popupController->OnPopupOpened.add(this, &UnlockDinoManager::HandlePopupOpenRequested);
  services.popupController->OnPopupClosed.add(this, &UnlockDinoManager::HandlePopupCloseRequested);
}

// A second call does nothing, because the null pointer marks the manager as disposed. It is
// cleared last, since the services are reached through it.
void UnlockDinoManager::Dispose() {
  if (!_tessarinStateMachine) return;
  const SessionServices& services = _tessarinStateMachine->GetServices();
  services.frozenCurrenciesManager->OnUnfrozenCurrencies.remove(this);
  services.popupController->OnPopupOpened.remove(this);
  services.popupController->OnPopupClosed.remove(this);
  _tessarinStateMachine = nullptr;
}

// Meant for code that resumes after a co_await, when the session may have ended. The exception
// then stops the coroutine before it touches the services, which is why callers ask again after a
// wait instead of keeping an old reference.
TessarinStateMachine& UnlockDinoManager::GetStateMachine() const {
  if (!_tessarinStateMachine || _tessarinStateMachine->IsDisposed()) throw TaskCancelled();
  return *_tessarinStateMachine;
}

// ---- Creatures that can be unlocked

void UnlockDinoManager::HandleUnfrozenCurrencies(const std::vector<CurrencyAmount>& unfrozenCurrencies,
                                                 bool skipSequence, bool isReturningFromMission) {
  // Raises the event even for an empty release, so that a screen that waits for it can go on.
  if (unfrozenCurrencies.empty()) return OnDinoUnlocked({}, true);
  Catch(UnfrozenCurrenciesAsync({.completed = GetUnlockedDinoIds(unfrozenCurrencies),
                                 .skipSequence = skipSequence,
                                 .isReturningFromMission = isReturningFromMission}));
}

// A creature qualifies if it isn't owned, listed or being bought, and the amount released with its
// dnaCurrencyId covers the first cost. For a cost of 50, an amount of 50 is enough and 49 is not.
// Without a price or an amount, it doesn't qualify.
std::vector<Text> UnlockDinoManager::GetUnlockedDinoIds(
    const std::vector<CurrencyAmount>& unfrozenCurrencies) const {
  const SessionServices& services = GetStateMachine().GetServices();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const Map<CharacterSplinteredState>& owned = services.userDataController->GetOwnedCharacters();
  std::vector<Text> ids;
  for (const auto& [currency, amount] : unfrozenCurrencies) {
    for (const auto& [id, character] : content.Characters) {
      if (owned.contains(id) || currency->GetId() != character.dnaCurrencyId ||
          std::ranges::count(ids, id) > 0 || _beingBought.contains(id))
        continue;
      const CostList* price = content.Costs.find(character.costsArrayId);
      if (price && !price->costs.empty() && amount && *amount >= price->costs.front().amount)
        ids.push_back(id);
    }
  }
  return ids;
}

Task<> UnlockDinoManager::UnfrozenCurrenciesAsync(Release release) {
  // Both lists are declared before the exit handler that uses them, because locals are destroyed
  // in reverse order.
  std::vector<UnlockDino> presented;
  Characters unlocked;
  ++_decisionsInProgress;
  // Reserved before the first co_await, so that another release during the purchases doesn't list
  // the same creatures again.
  for (const Text& id : release.completed) _beingBought.insert(id);
  // Screens wait for this event, so it comes on every way out.
  const engine::OnExit end([&] {
    --_decisionsInProgress;
    for (const Text& id : release.completed) _beingBought.erase(id);
    if (!_tessarinStateMachine) return;
    const bool isShown =
        !presented.empty() && ShowUnlockPopup(std::move(presented), release.isReturningFromMission);
    // The second argument is true when there is no presentation to wait for: the sequence was
    // skipped, or creatures were unlocked but no popup could be shown. If nothing was unlocked, it
    // is just skipSequence.
    OnDinoUnlocked.callAll(unlocked, release.skipSequence || (!unlocked.empty() && !isShown));
  });

  for (const Text& id : release.completed) {
    const Task<bool> purchase = HandleCharacterUnlockAsync(id);
    Catch(purchase);
    co_await purchase.settled();  // The others may come all the same.
    if (!CompletedSuccessfully(purchase) || !purchase.result()) continue;
    unlocked.push_back(
        GetStateMachine().GetServices().gameDefinitionDataController->GetGameContent().Characters.find(id));
    if (!release.skipSequence) presented.push_back(co_await GetUnlockSequenceElementsAsync(id));
    // An open roster is renewed after each purchase, without waiting for the remaining ones.
    auto* creatures = GetStateMachine().GetServices().sessionUI->FindView<DinosaurView>();
    if (creatures && creatures->IsOpen()) creatures->UpdateUnlockedCharacters();
  }
  co_await nextFrame();
}

// ---- Buying

// Returns true when the player has the creature now.
Task<bool> UnlockDinoManager::HandleCharacterUnlockAsync(Text characterId) {
  const SessionServices& services = GetStateMachine().GetServices();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const Character* character = content.Characters.find(characterId);
  if (!character) co_return false;
  const CostList* price = content.Costs.find(character->costsArrayId);
  // Checks the whole price against the current balance, where GetUnlockedDinoIds() compared only
  // the first cost with the released amount. This matters when two creatures share a currency: if
  // a balance of 60 falls to 10 after the first purchase at 50, a second creature at 50 is turned
  // away here. A missing price skips the check.
  if (price && !UserDataUtils::CanAfford(*price, *services.userDataController)) co_return false;
  co_await DoUnlockCharacterAsync(characterId);
  // Ownership decides, not the answer to the request.
  co_return GetStateMachine().GetServices().userDataController->GetOwnedCharacters().contains(characterId);
}

Task<> UnlockDinoManager::DoUnlockCharacterAsync(Text characterId) {
  const std::shared_ptr<BackendCore> backend = GetStateMachine().GetServices().backendCore;
  const auto request = backend->CreateRequest<BuyCharacterRequest>();
  request->data.body.characterId = characterId.view();
  request->RegisterLock(DinosaurState::kCompanionLock);
  co_await backend->ManagedSend(request);
}

// ---- Showing them

// Requires the menus, because the creature's model belongs to the world map. Without the model, the popup
// shows everything else.
Task<UnlockDino> UnlockDinoManager::GetUnlockSequenceElementsAsync(Text id) {
  while (!GetStateMachine().IsInState<MainMenuState>()) co_await nextFrame();
  // Fetched after the wait for the menus, not before it. The lookup with at() below relies on
  // HandleCharacterUnlockAsync() having confirmed that the player owns the creature.
  const SessionServices& services = GetStateMachine().GetServices();
  UnlockDino dinosaur{
      .Character = services.gameDefinitionDataController->GetGameContent().Characters.find(id),
      .CharacterSplinteredState = services.userDataController->GetOwnedCharacters().at(id),
      .CharacterTemplate =
          services.databaseController->GetDatabases()->CharacterDatabase->GetTemplateById(id)};
  // Holds the container while the model loads. The release function of PrefabUse takes its own
  // share, so the container also outlasts the model's use.
  const auto visuals = CharacterVisualsContainer.lock();
  if (!visuals || !dinosaur.CharacterTemplate) co_return dinosaur;

  const WaitingScreen waiting(*services.sessionUI);
  const Task<Ref<SceneObject>> load = visuals->GetPreviewPrefabAsync(*dinosaur.CharacterTemplate);
  Catch(load);
  co_await load.settled();
  if (!CompletedSuccessfully(load) || !load.result()) co_return dinosaur;
  dinosaur.CharacterPrefab = load.result();
  // Ties the release of the model to the lifetime of PrefabUse. Resetting it, as
  // HandlePopupCloseRequested() does, gives up this use of the model while the rest of the record
  // stays readable.
  dinosaur.PrefabUse = {dinosaur.CharacterPrefab.get(),
                        [visuals, character = dinosaur.CharacterTemplate](const void*) {
                          if (character) visuals->ReleasePreviewPrefab(*character);
                        }};
  co_return dinosaur;
}

Task<> UnlockDinoManager::WaitForPresentationAsync() {
  while (IsDinoUnlockInProgress() || IsPopupPending()) co_await nextFrame();
}

// The entries are weak, so they don't keep a popup's record alive. Each call first drops those
// that have expired or are neither shown nor waiting, and the polling in
// WaitForPresentationAsync() thereby ends once the list is empty.
bool UnlockDinoManager::IsPopupPending() {
  const PopupController& popups = *GetStateMachine().GetServices().popupController;
  std::erase_if(_popups, [&popups](const std::weak_ptr<PopupData>& each) {
    const std::shared_ptr<PopupData> popup = each.lock();
    return !popup || !popups.IsShownOrWaiting(*popup);
  });
  return !_popups.empty();
}

// Returns false when there is no popup, so that nobody waits for its end.
bool UnlockDinoManager::ShowUnlockPopup(std::vector<UnlockDino> unlocked, bool isReturningFromMission) {
  // Needs a state machine that is still set. The exit handler of UnfrozenCurrenciesAsync() checks
  // that before it calls.
  const SessionServices& services = _tessarinStateMachine->GetServices();
  if (!services.sessionUI->FindView<UnlockDinoPopup>()) return false;
  const auto data = std::make_shared<UnlockDinoPopupData>();
  data->Priority = kUnLockDinoPopupPriority;
  data->ListType = isReturningFromMission ? PopupListType::ReturnToWorldMap : PopupListType::General;
  data->UnlockableCharacters = std::move(unlocked);
  data->SpritesContainer = _spritesContainer;
  data->Currencies = &services.gameDefinitionDataController->GetCurrencies();
  data->Masteries = &services.userDataController->GetPlayerDataController().GetMasteries();
  data->ShowDinosaurButton = services.ftueController->IsLastMainFTUESequenceCompleted();
  // The record may outlive Dispose(), so the handler tests the pointer again.
  data->OnDinosaursRequested.add(this, [this](const Text& dinosaurId) {
    if (_tessarinStateMachine) _tessarinStateMachine->SetTargetContext(ContextType::Dinosaur, dinosaurId);
  });
  // Entered before the popup is requested, so that it counts as pending from the start.
  _popups.emplace_back(data);
  services.popupController->ShowPopup<UnlockDinoPopup>(data);
  return true;
}

void UnlockDinoManager::HandlePopupOpenRequested(const std::shared_ptr<PopupData>& popupData) {
  // The event comes for other kinds of popups too, and those are left alone.
  if (!std::dynamic_pointer_cast<UnlockDinoPopupData>(popupData)) return;
  const SessionServices& services = _tessarinStateMachine->GetServices();
  // The popup and the waiting view are spared, since the popup has to stay active and a waiting
  // screen may lie over it. The sound listener moves to the popup's camera until it closes.
  services.sessionUI->DeactivateCurrentlyActiveViews(
      {ViewType::Of<UnlockDinoPopup>(), ViewType::Of<WaitingView>()});
  services.audioController->SetAudioListenerParent(
      services.sessionUI->FindView<UnlockDinoPopup>()->GetCamera()->object());
}

void UnlockDinoManager::HandlePopupCloseRequested(const std::shared_ptr<PopupData>& popupData) {
  const auto data = std::dynamic_pointer_cast<UnlockDinoPopupData>(popupData);
  if (!data) return;
  const SessionServices& services = _tessarinStateMachine->GetServices();
  // Undone on every close, even if the popup will come back, because its next opening deactivates
  // the views and moves the listener again.
  services.audioController->SetAudioListenerOnUICamera();
  services.sessionUI->ActivateDeactivatedViews();
  // It has only made way for a more urgent one, unless it has nothing left to present.
  if (services.popupController->WillComeBack(*data) && !data->UnlockableCharacters.empty()) return;
  // The popup keeps its record, but the models of those that the player has skipped may go.
  for (UnlockDino& skipped : data->UnlockableCharacters) skipped.PrefabUse = nullptr;
  if (!services.ftueController->IsLastMainFTUESequenceCompleted())
    SendTutorialStep(services.sessionUI->FindView<UnlockDinoPopup>()->GetCurrentDinosaurId());
  // Comes only when the presentation is over, not when the popup is merely displaced for a while.
  OnDinoUnlockPopupClosed();
}

// Uses "Raptor" for "Dino_Raptor".
void UnlockDinoManager::SendTutorialStep(const Text& dinosaurId) const {
  // The last underscore of "Dino_Raptor" is at index 4, so the name starts at 5. Without an
  // underscore, rfind() returns npos, and adding 1 wraps to 0, which keeps the whole id.
  const std::string_view id = dinosaurId;
  std::string name(id.substr(id.rfind('_') + 1));
  // Drops digits and signs, so "Dino_Raptor2" also gives "Raptor". The cast is needed because
  // std::isalpha() is undefined for negative char values.
  std::erase_if(name, [](char letter) { return !std::isalpha(static_cast<unsigned char>(letter)); });
  _tessarinStateMachine->GetServices().analyticsDispatcher->LogEvent(FTUEStepEvent(
      {.step_name = format("Receive {0}", name), .ftue_sequence = format("Unlock {0} Meta", name)}));
}

}  // namespace Tessarin
