/*
 * Filters the contacts of a trigger zone by layer and turns them into two events, of which the
 * exit is raised by a delayed routine.
 */
#include "Game/Presentation/Hooks/AudioProximityTrigger.h"

#include "Utilities/Scene/GameObjectExtensions.h"

template struct reflect::Class<Tessarin::AudioProximityTrigger, engine::Component,
                               Tessarin::AudioProximityTriggerFields>;

namespace Tessarin {

void AudioProximityTrigger::onStart() {
  _audioTriggerZone->OnEnter.add(this, &AudioProximityTrigger::HandleEnter);
  _audioTriggerZone->OnExit.add(this, &AudioProximityTrigger::HandleExit);
}

void AudioProximityTrigger::HandleEnter(Collider& collider) {
  if (!GameObjectExtensions::IsPartOf(collider.object(), _triggerers)) return;
  // If the hero returns after 2 of 3 seconds, the pending exit is dropped, but entering is
  // reported again.
  stopRoutine(std::exchange(_transitionRoutine, nullptr));
  OnAudioTriggerEntered();
}

void AudioProximityTrigger::HandleExit(Collider& collider) {
  if (GameObjectExtensions::IsPartOf(collider.object(), _triggerers) && _transitionDelayOnExit >= 0)
    _transitionRoutine = startRoutine(ReportExitLater());
}

Steps AudioProximityTrigger::ReportExitLater() {
  co_yield realSeconds(_transitionDelayOnExit);
  OnAudioTriggerExited();
  // The routine is over, so the next entry has nothing to stop.
  _transitionRoutine = nullptr;
}

}  // namespace Tessarin
