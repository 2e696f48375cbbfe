/*
 * Chooses between the combat and relaxed stance in each update: activity switches to combat at
 * once, while relaxing waits for a deadline. The two counters override what GetStance returns and
 * suspend these updates, but leave the stored stance as it is.
 */
#include "Game/AI/Behaviours/StanceBehaviour.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Utilities/Scene/ComponentLinks.h"

template struct reflect::Class<Tessarin::StanceBehaviour, engine::Component, Tessarin::StanceBehaviourFields>;

namespace Tessarin {

void StanceBehaviour::validate() {
  LinkRequired(*this, _targetingBehaviour, "_targetingBehaviour");
  LinkIfPresent(*this, _shootingBehaviour);
}

void StanceBehaviour::onCreated() {
  DurationOfCombatToRelaxedTransition = ActionModeGameConstants::GetDurationOfCombatToRelaxedTransition();
}

CharacterStance StanceBehaviour::GetStance() const {
  if (_forceCombatStanceCounter > 0) return CharacterStance::Combat;
  if (_forceRelaxedStanceCounter > 0) return CharacterStance::Relaxed;
  return _characterStance;
}

void StanceBehaviour::SetStance(CharacterStance stance) {
  if (std::exchange(_characterStance, stance) != stance) OnStanceUpdated(stance);
}

bool StanceBehaviour::IsQuiet() const {
  return !_targetingBehaviour->HasTarget() && !(_shootingBehaviour && _shootingBehaviour->IsPressingShoot());
}

void StanceBehaviour::onUpdate() {
  // The deadline is kept while a counter is above 0. If it passes in the meantime, a character
  // that is still quiet relaxes in the next free update.
  if (_forceCombatStanceCounter > 0 || _forceRelaxedStanceCounter > 0) return;
  std::optional<float>& relaxesAt = _transitionFromCombatToRelaxedTimestamp;
  if (!IsQuiet()) {
    relaxesAt.reset();
    SetStance(CharacterStance::Combat);
  } else if (_characterStance == CharacterStance::Relaxed) {
    relaxesAt.reset();
  } else {
    // With a duration of 5, quiet from 10 sets the deadline to 15. Activity at 12 clears it, and
    // quiet from 13 sets it to 18.
    if (!relaxesAt) relaxesAt = Loop::gameTime() + DurationOfCombatToRelaxedTransition;
    if (Loop::gameTime() < *relaxesAt) return;
    relaxesAt.reset();
    SetStance(CharacterStance::Relaxed);
  }
}

}  // namespace Tessarin
