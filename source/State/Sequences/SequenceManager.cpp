/*
 * Drives one director and tracks where the player may skip to. Init() has to run before anything
 * is played, since it fetches the director and reads the skip markers; StartPlaying() then rewinds
 * those markers for each play, and PlayAsync() polls once per frame until the play is over.
 * Separately, clips register "continue" handlers under an owner, and HandleContinue() runs them.
 */
#include "State/Sequences/SequenceManager.h"

#include "Utilities/Scene/ComponentLinks.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Callable.h"
#include "engine/scene/SceneObject.h"
#include "engine/timelines/TimelineDirector.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::SequenceManager, Tessarin::BridgedComponent,
                               Tessarin::SequenceManagerFields>;
template struct engine::Callable<&Tessarin::SequenceManager::PassSkipPoint>;
template struct engine::Callable<&Tessarin::SequenceManager::HandleContinue>;

namespace Tessarin {

void SequenceManager::validate() {
  if (!object().find<TimelineDirector>()) ThrowMissingPart(*this, "TimelineDirector");
}

void SequenceManager::Init() {
  _director = object().find<TimelineDirector>();
  _director->playOnAwake = false;
  _skipPoints.Read(*_director, _skipTrackName);
}

Task<> SequenceManager::PlayAsync(Ref<Asset> timeline) {
  StartPlaying(std::move(timeline));
  while (IsPlaying()) co_await nextFrame();
}

void SequenceManager::StartPlaying(Ref<Asset> timeline) {
  // Points passed in the last play would otherwise still count as passed in this one.
  _skipPoints.Restart();
  _director->play(std::move(timeline));
}

bool SequenceManager::IsSequencePlaying() const { return _director && _director->isPlaying(); }

bool SequenceManager::IsSequencePaused() const {
  // With an initial time of 0, a director paused at 3.5 is still in its sequence and PlayAsync()
  // goes on waiting, but one paused at 0 is over.
  return _director && _director->isPaused() && _director->time() > _director->initialTime;
}

void SequenceManager::Skip() {
  if (IsSequencePlaying()) _skipPoints.TrySkip(*_director);
}

void SequenceManager::PrepareWaitContinue(const Tracked& owner, std::function<Task<>()> onContinuePressed) {
  // The owner's address is the key, so EndWaitContinue() needs the same object.
  OnContinuePressed.add(&owner, std::move(onContinuePressed));
}

void SequenceManager::EndWaitContinue(const Tracked& owner) { OnContinuePressed.remove(&owner); }

void SequenceManager::PrepareWaitContinue(const Tracked& owner, std::function<Task<>()> onContinuePressed,
                                          const Button& continueButton) {
  // Not the override, which may call this function.
  SequenceManager::PrepareWaitContinue(owner, std::move(onContinuePressed));
  continueButton.object().setActive(true);
}

void SequenceManager::EndWaitContinue(const Tracked& owner, const Button& continueButton) {
  SequenceManager::EndWaitContinue(owner);
  continueButton.object().setActive(false);
}

void SequenceManager::HandleContinue() {
  // The tasks aren't awaited here, so no listener waits for another to finish.
  for (const Task<>& task : OnContinuePressed.askAll()) Catch(task);
}

void SequenceManager::ChangeObjectsActivation() {
  for (const Ref<SceneObject>& each : _objectsToActivate)
    if (each) each->setActive(true);
  for (const Ref<SceneObject>& each : _objectsToDeactivate)
    if (each) each->setActive(false);
  // The swap makes the next call the reverse: if A went on and B off, A now goes off and B on.
  std::swap(_objectsToActivate, _objectsToDeactivate);
}

}  // namespace Tessarin
