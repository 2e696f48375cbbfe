/*
 * Sets one state of a sound switch when a collider of a chosen layer enters, and another when it
 * leaves.
 */
#include "Game/Presentation/Hooks/SwitchAudioTrigger.h"

#include "Core/Sound/AudioController.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"

template struct reflect::Class<Tessarin::SwitchAudioTrigger, engine::Component,
                               Tessarin::SwitchAudioTriggerFields>;

namespace Tessarin {
namespace {

// Goes from the collider's body to the animator's object. Without a body, an AnimationBehaviour or
// an animator it falls back to the collider's object.
SceneObject& GetAnimatedObject(const Collider& collider) {
  const Body* body = collider.body();
  const auto* animation = body ? body->object().find<AnimationBehaviour>() : nullptr;
  return animation && animation->GetAnimator() ? animation->GetAnimator()->object() : collider.object();
}

}  // namespace

void SwitchAudioTrigger::ProcessEvent(const Text& switchState, const Collider& collider) const {
  // With a blank state the switch keeps its value, so the enter state can outlast the visit.
  if (switchState.empty() || !GameObjectExtensions::IsPartOf(collider.object(), _collisionLayer)) return;
  AudioController::SetSwitch(_switchGroupName, switchState,
                             _isBindedToAnimator ? &GetAnimatedObject(collider) : &collider.object());
}

}  // namespace Tessarin
