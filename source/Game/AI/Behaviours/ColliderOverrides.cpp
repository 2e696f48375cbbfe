/*
 * Turns extra colliders of a character into triggers and puts them on the layer that decides what
 * they meet. The base class does the common setup at the start and calls the virtual
 * UpdateGameObjectLayer, through which each derived class chooses its own layer. That method also
 * finds the projectile owner in the base version, so it has to run again if the object moves to
 * another character.
 */
#include "Game/AI/Behaviours/ColliderOverrides.h"

#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Target.h"
#include "Utilities/Scene/Layers.h"
#include "engine/physics/Physics.h"

template struct reflect::Class<Tessarin::BaseColliderOverride, engine::Component,
                               Tessarin::BaseColliderOverrideFields>;
template struct reflect::Class<Tessarin::BreakableColliderOverride, Tessarin::BaseColliderOverride>;
template struct reflect::Class<Tessarin::ChargeColliderOverride, Tessarin::BaseColliderOverride>;
template struct reflect::Class<Tessarin::HideoutColliderOverride, Tessarin::ChargeColliderOverride>;

namespace Tessarin {

void BaseColliderOverride::onStart() {
  if (auto* body = object().find<Body>()) body->kinematic = true;
  if (auto* target = object().find<Target>()) target->SetIsValid(false);
  UpdateGameObjectLayer();
}

void BaseColliderOverride::UpdateGameObjectLayer() {
  auto* collider = object().find<Collider>();
  if (collider) collider->setTrigger(true);
  const Body* body = collider ? collider->body() : nullptr;
  // Without a body there is no character to look for, so the object becomes its own owner and
  // takes no side.
  if (!body) {
    _projectileOwner = &object();
    return object().setLayer(LayerIds::ProjectileNeutral);
  }
  const auto* character = body->object().findAbove<CharacterBase>();
  const bool isPlayers = dynamic_cast<const Hero*>(character) || dynamic_cast<const Companion*>(character);
  // A body that belongs to no character is itself the owner, and gets the mob layer below.
  _projectileOwner = character ? &character->object() : &body->object();
  object().setLayer(isPlayers ? LayerIds::ProjectilePlayer : LayerIds::ProjectileMob);
}

void BreakableColliderOverride::UpdateGameObjectLayer() {
  // The base version is still needed for the trigger and the owner; only its layer is replaced.
  BaseColliderOverride::UpdateGameObjectLayer();
  object().setLayer(LayerIds::ProjectileNeutral);
}

void ChargeColliderOverride::onStart() {
  BaseColliderOverride::onStart();
  // The deactivation comes last, after the base class has set up the body, target and layer.
  object().setActive(false);
}

// The base version isn't called, so this leaves the trigger setting and the projectile owner as
// they are.
void HideoutColliderOverride::UpdateGameObjectLayer() {
  object().setLayer(dynamic_cast<Companion*>(object().findAbove<CharacterBase>()) ? LayerIds::Companion
                                                                                  : LayerIds::Mob);
}

}  // namespace Tessarin
