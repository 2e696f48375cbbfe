/*
 * Decides which tutorial sequence runs and when, and keeps the list of completed ones in step with
 * the backend. Create connects it with the director; Initialize then supplies the database and
 * starts listening to the game. A game event goes to the director first and is then compared with
 * the templates, and the one that fits is run by Play. Completions go through
 * SetSequenceCompleted, which needs a loaded state, notes each change in _sessionChanges and
 * starts the upload. That record lets a freshly loaded state take over what this session has done.
 */
#include "State/Tutorial/FTUEController.h"

#include "Data/Backend/SecondTry.h"
#include "Data/Requests/Player.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "State/Sequences/DialogManager.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/FTUEEventTrigger.h"
#include "State/Tutorial/TessarinBaseCondition.h"
#include "View/Tutorial/UICallToActionController.h"
#include "View/Tutorial/UISpotlightController.h"
#include "engine/device/Preferences.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/UserExperience/BaseStatement.h"
#include "framework/UserExperience/EventDirector.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/Utils/Async/TaskExtensions.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Tessarin {

namespace API = Aldoran::Vantor::API;
using Aldoran::UserExperience::Condition;
using Aldoran::UserExperience::ISaveProvider;
using Aldoran::UserExperience::ISequenceProvider;

// ---- Start and end

std::shared_ptr<FTUEController> FTUEController::Create(
    Container& container, std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
    std::shared_ptr<Aldoran::Vantor::Login::VantorLogin> vantorLogin) {
  const std::shared_ptr<FTUEController> controller(
      new FTUEController(std::move(vantorCore), std::move(vantorLogin)));
  // Both interfaces are registered before the director is requested, so a director that is built
  // at that moment can already find them.
  container.RegisterInstance<ISequenceProvider>(controller);
  container.RegisterInstance<ISaveProvider>(controller);
  controller->_director = container.GetInstance<Director>();
  controller->ListenToDirector();
  return controller;
}

FTUEController::FTUEController(std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
                               std::shared_ptr<Aldoran::Vantor::Login::VantorLogin> vantorLogin)
    : _vantorCore(std::move(vantorCore)), _vantorLogin(std::move(vantorLogin)) {}

void FTUEController::ListenToDirector() {
  _director->OnSequenceStartedPlaying.add(this, &FTUEController::HandlerSequenceStartedPlaying);
  _director->OnSequenceStoppedPlaying.add(this, &FTUEController::HandleSequenceStoppedPlaying);
  FTUEEventTrigger::OnFTUEEventTriggered->add(this, &FTUEController::FireDirectorEvent);
}

void FTUEController::Initialize(Ref<FTUEDatabase> ftueDatabase) {
  // A second call must not replace the database or add the handlers twice, which would handle each
  // event twice.
  if (IsInitialized()) return;
  _ftueDatabase = std::move(ftueDatabase);
  FTUEEvents::OnEventReceived.add(this, &FTUEController::HandleFTUEEventReceived);
  FTUEEvents::OnContextualEventReceived.add(this, &FTUEController::HandleContextualFTUEEventReceived);
  if (const auto spotlight = _director->GetDependency<UISpotlightController>())
    spotlight->OnPlayerStuck.add(this, &FTUEController::GiveUpRunningSequences);
}

void FTUEController::Dispose() {
  // These events don't belong to the controller and can still be raised after its end, so its
  // handlers have to be taken off.
  FTUEEvents::OnEventReceived.remove(this);
  FTUEEvents::OnContextualEventReceived.remove(this);
  _director->OnSequenceStartedPlaying.remove(this);
  _director->OnSequenceStoppedPlaying.remove(this);
  FTUEEventTrigger::OnFTUEEventTriggered->remove(this);
}

// ---- The player's state

Task<bool> FTUEController::GetPlayerStateAsync() {
  const auto request = _vantorCore->CreateRequest<GetPlayerStateRequest<FTUEPlayerState>>();
  if (!request) throw StateError("there is no backend");
  request->data.path.playerId = _vantorLogin->GetUserId();
  request->data.path.stateName = FTUEPlayerState::kPlayerStateName;
  co_await request->Send();
  const FTUEPlayerState* state = request->GetSuccess();
  // A failed request leaves the present state as it is.
  if (!state) co_return false;
  _playerState = *state;
  List<Text>& sequenceIds = _playerState->stateData.sequenceIds;
  // Puts this session's changes on top of the loaded list, or an answer from the backend would
  // undo what isn't saved yet. Each id is removed first, so that it can't end up twice. If the
  // backend sends a and b, and this session has reset b and completed c, the result is a and c.
  for (const auto& [id, isCompleted] : _sessionChanges) {
    sequenceIds.erase(std::remove(sequenceIds.begin(), sequenceIds.end(), id), sequenceIds.end());
    if (isCompleted) sequenceIds.push_back(id);
  }
  co_return true;
}

void FTUEController::LoadOfflinePlayerState() {
  _playerState.emplace();
  // The changes belong to the state that is being replaced; a later load must not apply them
  // again.
  _sessionChanges.clear();
}

bool FTUEController::IsSequenceCompleted(const std::string& sequenceId) const {
  // Without a loaded state nothing counts as completed.
  return _playerState && std::ranges::count(_playerState->stateData.sequenceIds, Text(sequenceId)) > 0;
}

Task<> FTUEController::SetSequenceCompleted(std::string sequenceId, bool completed,
                                            std::stop_token /*cancellation*/) {
  if (!_playerState) throw StateError("the player's tutorial state is not loaded");
  if (completed != IsSequenceCompleted(sequenceId)) {
    List<Text>& sequenceIds = _playerState->stateData.sequenceIds;
    // The id is surely in the list when it is to be removed, because this branch runs only if the
    // present status differs from the wanted one. So find can't return the end here.
    if (completed)
      sequenceIds.push_back(sequenceId);
    else
      sequenceIds.erase(std::ranges::find(sequenceIds, Text(sequenceId)));
    _sessionChanges[sequenceId] = completed;
    _isPlayerStateDirty = true;
  }
  // Also runs when nothing has changed now but an earlier change is still waiting, for example one
  // made while saving was disabled.
  if (_isPlayerStateDirty) co_await SavePlayerStateAsync();
}

// Only one save runs at a time. With force it uploads even if nothing has changed.
Task<> FTUEController::SavePlayerStateAsync(bool force) {
  if (_isSaving || !_isSaveEnabled) co_return;
  _isPlayerStateDirty |= force;
  // The flag is cleared before the upload, not after it. A change made while the upload is under
  // way sets it again, its own call returns at the first line, and this loop then makes another
  // round for it.
  while (std::exchange(_isPlayerStateDirty, false)) {
    if (!_playerState || !_playerState->version)
      throw StateError("a tutorial state that did not come from the backend can't be saved there");
    _isSaving = true;
    // Resets the flag even if a request throws; otherwise no later save would get past the first
    // line. After a conflict the newer state is loaded, this session's changes are put on it, and
    // it is uploaded once more. The result of that second upload isn't looked at.
    const OnExit done([this] { _isSaving = false; });
    // Another device may have saved its own progress, or this one an upload whose answer was lost.
    if (!co_await UploadPlayerStateAsync() && co_await GetPlayerStateAsync() && _playerState->version)
      co_await UploadPlayerStateAsync();
  }
}

// Returns false when the backend has another version than this session.
Task<bool> FTUEController::UploadPlayerStateAsync() {
  constexpr int conflict = 409;
  const auto request = _vantorCore->CreateRequest<API::Players::UploadState>();
  if (!request) throw StateError("there is no backend");
  if (_playerState->stateData.sequenceIds.empty()) _playerState->stateData.sequenceIds = {};
  request->data.path.playerId = _vantorLogin->GetUserId();
  // The previous version tells the backend which state this upload is based on, which is how a
  // conflict shows.
  request->data.body =
      API::Models::UploadPlayerStateBody{.prevVersion = *_playerState->version,
                                         .stateName = _playerState->stateName,
                                         .stateData = reflect::toValue(_playerState->stateData)};
  AllowSecondTry(*request);
  co_await request->Send();
  // The next upload has to name this new version, or it would be refused as a conflict with our
  // own save.
  if (const API::Models::PlayerStateMetaData* stored = request->GetSuccess())
    _playerState->version = stored->version;
  // Only a conflict gives false. Other failures give true, since loading the state again wouldn't
  // help against them.
  co_return !request->GetOperation() || request->GetOperation()->GetResponseCode() != conflict;
}

void FTUEController::Complete(const std::string& sequenceId) {
  // Nobody waits for the save; Catch takes the task and with it a possible error.
  Catch(SetSequenceCompleted(sequenceId, true, {}));
}

void FTUEController::SetFTUEEnabled(bool isEnabled) {
  // Only writes the preference; it doesn't stop sequences that are running.
  Device::preferences().setInt("FTUE_ENABLED", isEnabled ? 1 : 0);
}

// ---- Sequences

Ref<Aldoran::UserExperience::Sequence> FTUEController::GetSequence(const std::string& id) {
  // Null both for an unknown id and before the database has been set.
  const Ref<Sequence>* sequence = _ftueDatabase ? _ftueDatabase->GetSequences().find(id) : nullptr;
  return sequence ? *sequence : nullptr;
}

void FTUEController::HandlerSequenceStartedPlaying(SequencePlayer& player) {
  _sequencePlayers[player.GetSequenceId()] = &player;
}

void FTUEController::HandleSequenceStoppedPlaying(SequencePlayer& player) {
  const auto entry = _sequencePlayers.find(player.GetSequenceId());
  // The same sequence may have been started again with a new player. Comparing the player keeps a
  // late stop of the old one from removing the new one's entry.
  if (entry != _sequencePlayers.end() && entry->second == &player) _sequencePlayers.erase(entry);
}

void FTUEController::StartSequence(const std::string& sequenceId) {
  // A sequence that is playing isn't started a second time. An entry in another state doesn't
  // prevent a new start.
  const auto present = _sequencePlayers.find(sequenceId);
  if (present != _sequencePlayers.end() &&
      present->second->GetCurrentState() == SequencePlayer::State::Playing)
    return;
  if (const auto player = _director->GetSequencePlayer(sequenceId)) Catch(Play(player));
}

// After a failure it closes everything that the sequence has opened, because the later steps that should have
// done that won't run.
Task<> FTUEController::Play(std::shared_ptr<SequencePlayer> player) {
  const Task<> run = player->Execute();
  // Waits for the end without throwing, so that the cleaning up below also happens after a
  // failure. The last line awaits the same task again and passes the error on to the caller.
  co_await run.settled();
  if (!_director->IsValid()) co_return;  // The session is over, and its screens are gone.
  if (run.status() == TaskStatus::Failed) ClearScreen();
  // What the last step has pointed at may have gone with its screen, and would come back with the hand.
  if (const auto callToActions = _director->GetDependency<UICallToActionController>())
    callToActions->RemoveCallToActionsOf(player->GetSequenceId());
  co_await run;
}

void FTUEController::ClearScreen() {
  if (const auto spotlight = _director->GetDependency<UISpotlightController>())
    spotlight->DeactivateSpotlight();
  if (const auto machine = _director->GetDependency<TessarinStateMachine>())
    machine->GetServices().dialogManager->ForceRequestNextDialog();
}

void FTUEController::FireDirectorEvent(const std::string& eventId) {
  _director->GetEvent()->FireEvent(eventId);
}

// ---- Events of the game

void FTUEController::HandleFTUEEventReceived(std::string_view eventId,
                                             const FTUEEvents::Parameters& parameters) {
  // The director comes first, so that a running sequence waiting for this event gets it before a
  // new one is started.
  FireDirectorEvent(std::string(eventId));
  StartSequencesForEvent(eventId, parameters);
}

namespace {

bool EvaluateTrigger(const BaseFTUETemplate& ftueTemplate, std::string_view eventId,
                     const FTUEEvents::Parameters& parameters) {
  const TriggerInfo* trigger = ftueTemplate.GetTrigger();
  // An event without an id fits no template, even one whose trigger has an empty id.
  if (!trigger || eventId.empty() || trigger->EventId != eventId) return false;
  // Every expected parameter must be given with an equal value, while extra ones are ignored. A
  // trigger that expects mode 2 accepts an event with mode 2 and room 5, but not one with room 5
  // alone. A trigger without parameters accepts every event with its id.
  return std::ranges::all_of(trigger->Parameters, [&](const ParameterInfo& expected) {
    const auto given = parameters.find(expected.ParameterId);
    return given != parameters.end() && expected.Value == given->second;
  });
}

}  // namespace

// Logs the error of a condition, which must not reach the game state that has sent the event.
bool FTUEController::Holds(const Condition& condition, const BaseFTUETemplate& owner) const {
  try {
    const auto* gameCondition = dynamic_cast<const TessarinBaseCondition*>(condition.get());
    // Conditions of other kinds can't be evaluated outside a sequence. The error is caught below,
    // so the template counts as not startable.
    if (!gameCondition) throw StateError(condition->ToString() + " can only be asked by a running sequence");
    return gameCondition->Evaluate(*_director);
  } catch (const Error& error) {
    logError("The tutorial \"" + owner.Id + "\" can't be started: " + error.what());
    return false;
  }
}

bool FTUEController::MayPlay(const BaseFTUETemplate& ftueTemplate) const {
  // The completion is tested first, so the start condition of a finished sequence isn't evaluated
  // at all.
  if (!ftueTemplate.Sequence || IsSequenceCompleted(ftueTemplate.Sequence->GetId())) return false;
  return !ftueTemplate.StartCondition || Holds(ftueTemplate.StartCondition, ftueTemplate);
}

bool FTUEController::IsNeedless(const BaseFTUETemplate& ftueTemplate) const {
  // Without such a condition a sequence is never needless. An error in it also gives false, so a
  // sequence isn't marked as completed by mistake.
  return ftueTemplate.SetToCompletedCondition && Holds(ftueTemplate.SetToCompletedCondition, ftueTemplate);
}

// Only the first matching template counts, even if its sequence is playing already. The game may have been closed between
// what a sequence teaches and its completion, and then the sequence might not be able to start again.
void FTUEController::StartSequencesForEvent(std::string_view eventId,
                                            const FTUEEvents::Parameters& parameters) {
  if (IsTutorialOver()) return;
  for (const Template& each : _ftueDatabase->GetAllTemplates()) {
    if (!each || !each->Sequence || !EvaluateTrigger(*each, eventId, parameters)) continue;
    const std::string id = each->Sequence->GetId();
    // A running sequence isn't marked here, because the thing it teaches can make the condition
    // true before its last step is over. One that is marked fails MayPlay below, and the search
    // goes on with the next template.
    if (!IsSequenceCompleted(id) && !IsSequencePlaying(id) && IsNeedless(*each)) Complete(id);
    if (MayPlay(*each)) return StartSequence(id);
  }
}

void FTUEController::HandleContextualFTUEEventReceived(std::string_view eventId) {
  // Contextual lessons wait until the main tutorial is finished. Until then both events are
  // ignored.
  if (!IsLastMainFTUESequenceCompleted()) return;
  if (eventId == "queue-contextual") QueueTriggerableContextualSequences();
  if (eventId == "start-contextual") StartNextValidContextualSequence();
}

void FTUEController::QueueTriggerableContextualSequences() {
  if (IsTutorialOver()) return;
  // Each queueing replaces the former list, so lessons that didn't get their turn aren't carried
  // over.
  _contextualsToPlay.clear();
  for (const Template& each : _ftueDatabase->GetAllTemplates())
    if (auto* contextual = dynamic_cast<ContextualFTUETemplate*>(each.get());
        contextual && MayPlay(*contextual))
      _contextualsToPlay.emplace_back(contextual);
}

void FTUEController::StartNextValidContextualSequence() {
  if (IsTutorialOver()) return;
  // Equals stay in the order of the database.
  std::multimap<std::int32_t, Ref<ContextualFTUETemplate>, std::greater<>> queue;
  // The list is emptied at once, so one start event uses up the whole queue, although at most one
  // sequence starts. The highest priority comes first: 5, 10 and 5 are tried as 10, the first 5,
  // then the second 5.
  for (const auto& each : std::exchange(_contextualsToPlay, {})) queue.emplace(each->Priority, each);
  for (const auto& [priority, each] : queue) {
    // Asked again, because the player's progress may have changed since the queueing.
    if (!MayPlay(*each)) continue;
    const std::string id = each->Sequence->GetId();
    // A needless lesson is marked as completed and the next one gets its chance.
    if (!IsNeedless(*each)) return StartSequence(id);
    Complete(id);
  }
}

// ---- Forced control

void FTUEController::ForceStopAllSequences() {
  // Goes through a copy, because a cancelled player may stop at once, and its stop handler removes
  // it from _sequencePlayers during the loop.
  for (const auto& [id, player] : std::map(_sequencePlayers)) player->Cancel();
  ClearScreen();
  if (const auto callToActions = _director->GetDependency<UICallToActionController>())
    callToActions->RemoveCallToActions();
}

// A sequence that is given up also counts as completed, or it would lead the player into the same dark again.
void FTUEController::GiveUpRunningSequences() {
  List<Text> givenUp;
  for (const auto& [id, player] : _sequencePlayers) {
    // Already cancelled players aren't reported and don't count as given up.
    if (player->IsCancelled()) continue;
    const Ref<Aldoran::UserExperience::BaseStatement>& step = player->GetCurrentStatement();
    logError("The tutorial \"" + id + "\" is given up, because it has left the player in the dark at " +
             (step ? step->ToString() : "its end"));
    // The ids are collected before the stop, which can empty the map they come from.
    givenUp.push_back(id);
  }
  ForceStopAllSequences();
  ForceCompleteSequences(givenUp);
}

void FTUEController::ForceStartSequences(const List<Text>& sequenceIds) {
  for (const Text& id : sequenceIds) StartSequence(id);
}

void FTUEController::ForceCompleteSequences(const List<Text>& sequenceIds) {
  for (const Text& id : sequenceIds) {
    // Cancelled before it is marked, so that a completed sequence doesn't go on. The entry isn't
    // used after Cancel, which may remove it.
    if (const auto player = _sequencePlayers.find(id); player != _sequencePlayers.end())
      player->second->Cancel();
    Complete(id);
  }
}

void FTUEController::SetSequenceNotCompleted(const Text& sequenceId) {
  // Without the mark, the next fitting event can start the sequence again, if its conditions allow
  // it.
  Catch(SetSequenceCompleted(sequenceId, false, {}));
}

// ---- Functions for the rest of the game

bool FTUEController::IsCompleted(Text FTUEDatabaseFields::* sequenceId) const {
  // The argument selects which id of the database is meant, so the three functions below share one
  // test. Before Initialize all of them are false.
  return _ftueDatabase && IsSequenceCompleted((*_ftueDatabase).*sequenceId);
}

bool FTUEController::IsLastMainFTUESequenceCompleted() const {
  return IsCompleted(&FTUEDatabaseFields::LastMainFTUESequence);
}
bool FTUEController::IsSquadMissionLockSequenceCompleted() const {
  return IsCompleted(&FTUEDatabaseFields::SquadMissionLockSequence);
}
bool FTUEController::IsWaveEventLockSequenceCompleted() const {
  return IsCompleted(&FTUEDatabaseFields::WaveEventLockSequence);
}

bool FTUEController::IsAnyFTUEFlowSequencePlaying() const {
  if (!_ftueDatabase) return false;
  return std::ranges::any_of(_sequencePlayers, [&](const auto& running) {
    const auto& [id, player] = running;
    if (player->IsCancelled()) return false;  // Its last step may never end.
    // The first template with this sequence decides. A template that isn't an FTUETemplate counts
    // as part of the flow, and a sequence that no template uses doesn't count.
    for (const Template& each : _ftueDatabase->GetAllTemplates()) {
      if (!each || !each->Sequence || each->Sequence->GetId() != id) continue;
      const auto* step = dynamic_cast<const FTUETemplate*>(each.get());
      return !step || step->IsInTheFTUEFlow;
    }
    return false;
  });
}

bool FTUEController::IsFTUECallToActionShowing() const {
  const auto callToActions = _director->GetDependency<UICallToActionController>();
  // Without the controller there is nothing that could show one, so the answer is false.
  return callToActions && callToActions->IsAnyCallToActionShowing();
}

}  // namespace Tessarin
