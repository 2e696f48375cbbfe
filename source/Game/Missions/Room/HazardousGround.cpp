/*
 * Applies effects at intervals to characters that stay in the trigger. Each contact leads from the
 * collider's body to its character and on to that character's entry in the victim list. The time
 * in that entry decides whether the effects are due.
 */
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace Tessarin {

struct HazardousGroundFields {
  Text _effectsArrayId;  // What it does to them.
  float _secondsBetweenEffects = 1;
};

// Damages all characters in its trigger, except those that fly.
class HazardousGround : public Component, HazardousGroundFields {
  struct Victim {
    Ref<CharacterBase> Character;
    float NextEffectTime = 0;
  };

  void onContactStay(Collider& other) override {
    // The character is looked up on the body's object, so several colliders of one body share a
    // single timer.
    const Body* body = other.body();
    auto* character = body ? body->object().find<CharacterBase>() : nullptr;
    if (!character || !IsAtRisk(*character)) return;
    Victim& victim = FindVictim(*character);
    if (Loop::gameTime() < victim.NextEffectTime) return;
    // With the default of 1 second, a hit at 5.0 blocks further ones until 6.0. Leaving the
    // trigger doesn't reset this.
    victim.NextEffectTime = Loop::gameTime() + _secondsBetweenEffects;
    character->GetCharactersController()->GetActionModeDataLoader().ApplyEffectsArrayId(
        _effectsArrayId, *character->GetEffectsController(), character->GetCharacterData().get());
  }

  static bool IsAtRisk(const CharacterBase& character) {
    return character.IsActive() && character.IsAlive() && !character.IsControlledByScriptedSequence() &&
           character.GetMovementBehaviour()->GetAgent()->agentKind !=
               static_cast<std::int32_t>(NavMeshAgentId::FlyingCharacter);
  }

  // Drops entries whose character is gone, then finds or adds one. A new entry starts at time 0,
  // so the first contact takes effect at once. Use the reference only until the next call, which
  // may move the entries.
  Victim& FindVictim(CharacterBase& character) {
    std::erase_if(_victims, [](const Victim& each) { return !each.Character; });
    const auto found =
        std::ranges::find(_victims, &character, [](const Victim& each) { return each.Character.get(); });
    return found != _victims.end() ? *found : _victims.emplace_back(&character);
  }

  std::vector<Victim> _victims;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::HazardousGround, engine::Component, Tessarin::HazardousGroundFields>;
