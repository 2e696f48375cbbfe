/*
 * Picks the ability tree that a character runs, and restores the character after an inserted tree.
 * The selector draws an ability at its start and takes the child index from the ability's data,
 * which its header functions then report to the tree. The subtree task acts mainly at its end,
 * where it returns the character's behaviours to neutral values.
 */
#include "Game/AI/Tasks/TreeSockets.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Missions/Room/Cover.h"

template struct reflect::Class<Tessarin::AbilitySelector, engine::CompositeTask,
                               Tessarin::AbilitySelectorFields>;
template struct reflect::Class<Tessarin::SubTree, engine::CompositeTask, Tessarin::SubTreeFields>;

namespace Tessarin {

void AbilitySelector::onAwake() {
  _character = object().find<AICharacter>();
  _previousAbilityId = {};
}

void AbilitySelector::onStart() {
  const AbilityDataPtr ability = _character->GetRandomAbilityByWeight(
      _shouldUseRange, _shouldIgnorePreviousAbility ? _previousAbilityId.view() : "",
      /*requiresAbilityTree=*/true);
  _canExecute = ability != nullptr;
  // The index and id of the earlier choice stay, so _canExecute alone keeps the old child from
  // running again.
  if (!ability) return;
  _currentAbilityTaskIndex = ability->BehaviourTreeIndex;
  _previousAbilityId = ability->Id;
  _character->SetSelectedAbility(ability);
}

void SubTree::onAwake() { _character = object().find<AICharacter>(); }

void SubTree::onEnd() {
  if (!_character || object().beingDestroyed()) return;
  AICharacter& character = *_character;
  character.GetTargetingBehaviour()->Unlock();
  if (const Ref<CoverArea>& area = character.GetCurrentCoverArea()) {
    // Leaves before the character's cover is cleared, since area is a reference and may turn null
    // with the next call.
    area->Leave();
    character.SetCurrentCoverArea(nullptr);
  }
  character.GetAnimationBehaviour()->SetAreAnimationsChained(false);
  character.GetAbilityBehaviour()->IsFriendlyFireEnabled = false;
  character.GetMovementBehaviour()->SetContextualSpeedModifier(0);
  character.GetAnimationBehaviour()->SetIsClipLooped(false);
}

}  // namespace Tessarin
