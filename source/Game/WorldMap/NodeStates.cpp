/*
 * Shows and hides what belongs to a mission node's state. A locked node's text runs through one
 * routine: ToggleRequirementsText() shows it at full opacity, then FadeOut() waits, fades it,
 * hides it and raises OnRequirementsTextFadedOut. Disabling the component hides the text without
 * raising that event.
 */
#include "Game/WorldMap/NodeStates.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/tasks/Routine.h"

template struct reflect::Class<Tessarin::NodeStateBehaviour, engine::Component,
                               Tessarin::NodeStateBehaviourFields>;
template struct reflect::Class<Tessarin::LockedNode, Tessarin::NodeStateBehaviour,
                               Tessarin::LockedNodeFields>;
template struct reflect::Class<Tessarin::UnlockedNode, Tessarin::NodeStateBehaviour,
                               Tessarin::UnlockedNodeFields>;
template struct reflect::Class<Tessarin::CompletedNode, Tessarin::NodeStateBehaviour>;

namespace Tessarin {

void NodeStateBehaviour::SetDefaultInAnimationEnabled(bool isEnabled) {
  if (_defaultInAnimation) _defaultInAnimation->setEnabled(isEnabled);
}

void LockedNode::onEnabled() { ShowRequirements(false); }

void LockedNode::onDisabled() {
  ShowRequirements(false);
  _fade.reset();  // It has ended with this component.
}

void LockedNode::ShowRequirements(bool shouldShow) const {
  // A finished fade leaves both at 0, so the next showing would be invisible without this.
  _requirementsText->setAlpha(1);
  _requirementsPlate->setAlpha(1);
  _requirementsPlate->object().setActive(shouldShow);
}

void LockedNode::SetRequirementsText(const Text& text) { _requirementsText->setText(text); }

void LockedNode::ToggleRequirementsText(bool shouldShow) {
  // Showing it again starts the wait afresh. With two routines at once, the older one would hide
  // the text too early.
  if (_fade) std::exchange(_fade, nullptr)->stop();
  ShowRequirements(shouldShow);
  if (shouldShow) _fade = startRoutine(FadeOut());
}

Steps LockedNode::FadeOut() {
  co_yield seconds(_config->TriggerRequirementsFadeAfterSeconds);
  _requirementsText->crossFadeAlpha(0, _config->RequirementsTextFadeDurationSeconds);
  _requirementsPlate->crossFadeAlpha(0, _config->RequirementsTextFadeDurationSeconds);
  co_yield seconds(_config->RequirementsTextFadeDurationSeconds);
  ShowRequirements(false);
  // Cleared before the event, so that a listener that toggles the text again finds no routine to
  // stop.
  _fade.reset();
  OnRequirementsTextFadedOut();
}

void UnlockedNode::ToggleFocus(bool isFocused) {
  _isFocused = isFocused;
  if (_focusVFX) _focusVFX->setActive(isFocused);
}

}  // namespace Tessarin
