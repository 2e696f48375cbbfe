/*
 * Runs a clip's work as a task and can hold the director at the clip's end until that work is
 * over. onFrame() looks for the character, StartProcessing() launches RunAsync(), and
 * onClipPaused() may place the hold that Resume() releases.
 */
#include "State/Sequences/Clips/PausePlayableBehaviour.h"

#include "Game/Characters/CharacterBase.h"
#include "engine/timelines/TimelineDirector.h"

template struct reflect::Class<Tessarin::PausePlayableBehaviour, engine::ClipBehaviour,
                               Tessarin::PausePlayableFields>;

namespace Tessarin {

void ScriptedPlayableBehaviour::onClipStarted() { _character = nullptr; }

void ScriptedPlayableBehaviour::onFrame(float, SceneObject* bound) {
  if (bound && !_character) FirstFrame(*bound);
}

void ScriptedPlayableBehaviour::FirstFrame(SceneObject& playerData) {
  _character = playerData.find<CharacterBase>();
}

void PausePlayableBehaviour::FirstFrame(SceneObject& playerData) {
  ScriptedPlayableBehaviour::FirstFrame(playerData);
  if (_character) StartProcessing();
}

void PausePlayableBehaviour::StartProcessing() {
  if (!std::exchange(_isPlaying, true)) forget(RunAsync());
}

Task<> PausePlayableBehaviour::RunAsync() {
  // Runs on failure too, so a held director doesn't stay held.
  const OnExit resume([this] { Resume(); });
  co_await ProcessingAsync();
  co_await nextFrame();
}

void PausePlayableBehaviour::onClipPaused() {
  // The exchange comes first, so that leaving the clip clears _isPlaying even when no hold
  // follows.
  if (!std::exchange(_isPlaying, false) || !ShouldPauseAndResume || !director()) return;
  director()->hold();
  _isHolding = true;
}

void PausePlayableBehaviour::Resume() {
  _isPlaying = false;
  if (std::exchange(_isHolding, false) && director()) director()->release();
}

}  // namespace Tessarin
