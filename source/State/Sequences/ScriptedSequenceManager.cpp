/*
 * Runs a room's timelines and takes the game over while they play. Init() must come first: it
 * stores the mission's controllers and, if an intro is due, hides the interface at once. The
 * public play methods look a timeline up by id or take the intro, and all end in the private
 * PlayAsync(), which takes the characters, hides the interface, sets the camera tracks and then
 * binds elements every frame until the play is over. Scope guards undo the takeover, while
 * EndIntro() separately undoes the early hide from Init().
 */
#include "State/Sequences/ScriptedSequenceManager.h"

#include "Core/Analytics/GameEvents.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "State/Sequences/DialogManager.h"
#include "State/Sequences/ScriptedSequenceHiddenBase.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Tutorial/DialogView.h"
#include "engine/text/Unicode.h"
#include "engine/timelines/StockClips.h"
#include "engine/timelines/TimelineDirector.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"

template struct reflect::Class<Tessarin::ScriptedSequenceManager, Tessarin::SequenceManager,
                               Tessarin::ScriptedSequenceManagerFields>;

namespace Tessarin {

void ScriptedSequenceManager::validate() {
  // The base check must come first, because it rejects an object without a director, and the next
  // line dereferences the director unchecked.
  SequenceManager::validate();
  const TimelineDirector& director = *object().find<TimelineDirector>();
  if (const auto* intro = dynamic_cast<const Timeline*>(_enterMissionTimeline.get())) director.check(*intro);
  for (const auto* list : {&_encounterEndTimelines, &_triggerZoneTimelines, &_dialogEndTimeline})
    for (const TimelineWithId& entry : *list)
      if (entry.Timeline) director.check(*entry.Timeline);
}

void ScriptedSequenceManager::Init(const Setup& setup) {
  _charactersController = setup.charactersController;
  _dialogManager = setup.dialogManager;
  _scriptedSequenceUICollection = setup.scriptedSequenceUICollection;
  // These two point at the room's own collections instead of copying them, so BindElements() also
  // finds elements that join later.
  _elements = &setup.room.SequenceElements;
  _cameras = &setup.room.SequenceCameras;
  _exitController = setup.exitController;
  _objectivesController = setup.objectivesController;
  _dialogOverrides = setup.dialogOverrides;
  _analyticsDispatcher = setup.analyticsDispatcher;
  _ftueController = setup.ftueController;

  if (_shouldPlayIntroSequence) {
    // With the override set, the objectives controller isn't asked, so the timeline set on this
    // component stays, or PlayIntroAsync() falls back on the one in the director.
    if (!_overridePrimaryObjectiveTimeline)
      _enterMissionTimeline = _objectivesController->GetPrimaryObjectiveIntroSequence();
    if (_enterMissionTimeline || _overridePrimaryObjectiveTimeline) {
      _setGameViewsActive = setup.setGameViewsActive;
      _hiddenForIntro = HideInterface();
      _alreadyHidden = true;
    }
  }
  SequenceManager::Init();
}

// Shows the hidden parts again, because some of them outlive the mission.
void ScriptedSequenceManager::onDestroyed() {
  SequenceManager::onDestroyed();
  // Cleared before EndIntro(), so that destroying the manager shows the parts again but doesn't
  // switch the game views on.
  _setGameViewsActive = nullptr;
  EndIntro();
}

// ---- Timelines

Task<> ScriptedSequenceManager::PlayEnterRoomSequenceAsync() {
  // The task is awaited twice. The first wait only lets it finish, so that the interface returns
  // and the event is raised even after a failure; the last one passes the error on to the caller.
  const Task<> intro = PlayIntroAsync();
  co_await intro.settled();
  EndIntro();  // In case that there was nothing to play.
  OnRoomEnterSequenceCompleted(*this);
  co_await intro;
}

Task<> ScriptedSequenceManager::PlayIntroAsync() {
  if (_enterMissionTimeline)
    co_await PlayAsync(_enterMissionTimeline);
  else if (_overridePrimaryObjectiveTimeline && GetDirector()->timeline)
    co_await PlayAsync(GetDirector()->timeline);
}

Task<> ScriptedSequenceManager::PlayEncounterEndTimelineAsync(Text id) {
  return FindAndPlayTimelineAsync(_encounterEndTimelines, id, /*waitsForDialogs=*/true);
}

Task<> ScriptedSequenceManager::PlayTriggerZoneTimelineAsync(Text id) {
  return FindAndPlayTimelineAsync(_triggerZoneTimelines, id, /*waitsForDialogs=*/true);
}

// The dialogue waits for this play, so the play must not wait for the dialogue.
Task<> ScriptedSequenceManager::PlayDialogEndTimelineAsync(Text id) {
  return FindAndPlayTimelineAsync(_dialogEndTimeline, id, /*waitsForDialogs=*/false);
}

Task<> ScriptedSequenceManager::FindAndPlayTimelineAsync(List<TimelineWithId> timelines, Text id,
                                                         bool waitsForDialogs) {
  // The first entry with the id wins when there are duplicates. The parameters are values because
  // they must live in the coroutine while it is suspended.
  const auto entry = std::ranges::find(timelines, id, &TimelineWithId::Id);
  if (entry == timelines.end()) co_return;
  if (!entry->Timeline) {
    logError("Timeline " + id + " is null", this);
    co_return;
  }
  co_await PlayAsync(entry->Timeline, entry->SelectedSettings, waitsForDialogs);
}

Task<> ScriptedSequenceManager::PlayAsync(Ref<Asset> timeline) {
  return PlayAsync(std::move(timeline), TimelineWithId::Settings::Everything, /*waitsForDialogs=*/true);
}

Task<> ScriptedSequenceManager::PlayAsync(Ref<Asset> timeline, TimelineWithId::Settings settings,
                                          bool waitsForDialogs) {
  using enum TimelineWithId::Settings;
  // Tests one bit of the settings. For example, 5 is 1 + 4, so characters and interface are taken,
  // but 5 & 2 is 0 and the camera isn't. Everything is -1, which has all bits set and passes each
  // test.
  const auto has = [settings](TimelineWithId::Settings part) {
    return (static_cast<int>(settings) & static_cast<int>(part)) != 0;
  };
  OnSequenceStarted();

  std::vector<Ref<CharacterBase>> controlled;
  // Both guards also run when the play fails. They run in reverse order, so the interface comes
  // back before the characters are freed.
  const OnExit freeCharacters([&] {
    for (const Ref<CharacterBase>& character : controlled)
      if (character && !character->object().beingDestroyed()) character->RemoveScriptedSequenceTaker();
  });
  if (has(TakesControlOfCharacters)) {
    // A snapshot: characters that appear during the play are neither taken nor released, which
    // keeps the calls in pairs.
    controlled = _charactersController->GetAllCharacters();
    for (const Ref<CharacterBase>& character : controlled)
      if (character) character->AddScriptedSequenceTaker();
  }

  HiddenParts hidden;
  const OnExit showInterface([&] {
    ShowInterface(hidden);
    EndIntro();
  });
  // While the hide from Init() still holds, this list stays empty and EndIntro() does the showing
  // in the guard above.
  if (!_alreadyHidden && has(HidesGameUI)) hidden = HideInterface();

  if (!isBlank(_ftueAnalyticsEventStepName) && !isBlank(_ftueAnalyticsEventSequence))
    _analyticsDispatcher->LogEvent(FTUEStepEvent(
        {.step_name = _ftueAnalyticsEventStepName, .ftue_sequence = _ftueAnalyticsEventSequence}));

  // The flag is written both ways, since it stays on the track and an earlier play with other
  // settings may have left it muted.
  if (const auto* script = dynamic_cast<const Timeline*>(timeline.get()))
    for (const std::shared_ptr<Track>& track : script->allTracks())
      if (dynamic_cast<const CameraTrack*>(track.get())) track->muted = !has(TakesControlOfCamera);

  StartPlaying(timeline);
  // Binding works on the director's current timeline, so it follows StartPlaying(), and it runs
  // once before the first wait. With waitsForDialogs, an open dialogue keeps the characters and
  // the interface taken after the timeline itself has ended.
  do {
    BindElements();
    co_await nextFrame();
  } while (IsPlaying() || (waitsForDialogs && IsDialogViewVisible()));
}

// Called in each frame, because a mob for a track may appear only during the timeline.
void ScriptedSequenceManager::BindElements() {
  const auto* timeline = dynamic_cast<const Timeline*>(GetDirector()->timeline.get());
  if (!timeline) return;
  for (const Ref<ScriptedSequenceElement>& element : _elements->GetItems()) {
    // Only root tracks are compared, so a track nested in a group isn't bound. Several tracks may
    // match the same element.
    for (const std::shared_ptr<Track>& track : timeline->rootTracks())
      if (equalsIgnoringCase(track->name(), element->GetTrackId()))
        GetDirector()->bind(track, &element->object());
    for (const Ref<ScriptedSequenceTargetedCamera>& camera : _cameras->GetItems())
      if (equalsIgnoringCase(camera->GetTargetId(), element->GetTrackId())) camera->SetTarget(*element);
  }
}

bool ScriptedSequenceManager::IsDialogViewVisible() const {
  const auto* view = _dialogManager ? _dialogManager->GetSessionUI()->FindView<DialogView>() : nullptr;
  return view && view->IsVisible();
}

// ---- The interface

// Takes a copy of the parts, because one may create others when it is switched.
ScriptedSequenceManager::HiddenParts ScriptedSequenceManager::HideInterface() const {
  const HiddenParts parts = _scriptedSequenceUICollection->GetItems();
  for (const Ref<ScriptedSequenceHiddenBase>& part : parts)
    if (part) part->Hide();
  // The caller keeps this list and shows exactly these parts, so each Hide() is matched by one
  // Show() even if the collection changes meanwhile.
  return parts;
}

void ScriptedSequenceManager::ShowInterface(const HiddenParts& parts) {
  for (const Ref<ScriptedSequenceHiddenBase>& part : parts)
    if (part) part->Show();
}

void ScriptedSequenceManager::EndIntro() {
  // Several paths call this for the same intro: the end of a play, the end of room entry and
  // destruction. Clearing the flag first makes every call after the first do nothing.
  if (!std::exchange(_alreadyHidden, false)) return;
  ShowInterface(std::exchange(_hiddenForIntro, {}));
  if (_setGameViewsActive) _setGameViewsActive(true);
}

const DataModels::DialogOverride* ScriptedSequenceManager::GetDialogOverride(const Text& type) const {
  if (isBlank(type)) return nullptr;
  const auto found = std::ranges::find(_dialogOverrides, type, &DataModels::DialogOverride::type);
  // The pointer leads into this manager's own list, so don't keep it longer than the manager.
  return found == _dialogOverrides.end() ? nullptr : found;
}

}  // namespace Tessarin
