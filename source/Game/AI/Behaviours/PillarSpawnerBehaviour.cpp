/*
 * Places pillars near anchors in two stages, a crack in the ground and later the eruption.
 * ActivatePillar finds a spot, reserves an anchor and queues an entry in _activationList; onUpdate
 * shows the crack and moves due entries to _activePillars. Pillars that expire and pillars that
 * are cancelled both go through HandlePillarExpired, which frees the anchor. Initialize must run
 * first, because it creates the ReadyAttacks that supply the pillars.
 */
#include "Game/AI/Behaviours/PillarSpawnerBehaviour.h"

#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ReadyAttacks.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/Attacks/PillarProjectile.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavAgent.h"

template struct reflect::Class<Tessarin::PillarSpawnerBehaviour, engine::Component,
                               Tessarin::PillarSpawnerBehaviourFields>;

namespace Tessarin {

void PillarSpawnerBehaviour::validate() { LinkRequired(*this, _aiCharacter, "_aiCharacter"); }

void PillarSpawnerBehaviour::Initialize() {
  // The attack value is read once, so a later change of the character's Attack counts only after
  // another Initialize.
  const auto attack = std::make_shared<ActionModeEffectData>(
      ActionModeEffectData{.EffectId = "Pillar_Attack",
                           .Mode = EffectMode::AttackDamage,
                           .MaxStack = 1,
                           .Cycles = 1,
                           .Value = static_cast<float>(_aiCharacter->GetCharacterData()->Attack),
                           .AttackDamageCoefficient = 1});
  const auto push = std::make_shared<ActionModeEffectData>(ActionModeEffectData{.EffectId = "Pillar_Push",
                                                                                .Mode = EffectMode::Push,
                                                                                .MaxStack = 1,
                                                                                .Cycles = 1,
                                                                                .Duration = 1,
                                                                                .Value = 3});
  constexpr float kPillarsOwnLifetime = -1;

  // On a repeated call the anchors stay as they are: those in use come back through
  // HandlePillarExpired, and filling the list anew would offer them twice.
  if (_pillars)
    _pillars->ReturnAll();
  else
    _availableAnchors.assign(_spawnAnchors.begin(), _spawnAnchors.end());
  _pillars = std::make_shared<ReadyAttacks>(*_aiCharacter, _pillarTemplates,
                                            MakeStaticAttackData(kPillarsOwnLifetime, {attack, push}));
  forget(_pillars->FillAsync());
}

void PillarSpawnerBehaviour::ActivateMultiplePillars(int pillarsCount, float delayBetweenActivations) {
  // With 3 pillars, a delay of 0.5 and a foreshadow time of 1, the cracks open after 0, 0.5 and 1
  // seconds, and the eruptions follow after 1, 1.5 and 2. The extra onUpdate shows the first crack
  // at once.
  for (int i = 0; i < pillarsCount; ++i) ActivatePillar(static_cast<float>(i) * delayBetweenActivations);
  onUpdate();
}

void PillarSpawnerBehaviour::ActivatePillar(float delay) {
  if (!_pillars || std::ssize(_activePillars) == _maxConcurrentPillars ||
      !_aiCharacter->GetTargetingBehaviour()->HasTarget())
    return;
  for (int attempt = 0; attempt < _maxSpawnAttempts && !_availableAnchors.empty(); ++attempt) {
    const auto anchor =
        _availableAnchors.begin() + Random::global().intIn(0, static_cast<int>(_availableAnchors.size()));
    const std::optional<Vec3> spot = TryFindSpotNear(**anchor);
    if (!spot) continue;
    auto* pillar = dynamic_cast<PillarProjectile*>(_pillars->TakeRandom());
    if (!pillar) return;

    // The crack lies halfway: for a caster at the origin and a spot at (6, 0, 0), it is shown at
    // (3, 0, 0) with the direction (1, 0, 0).
    const Vec3 way = MathUtils::X0Z(*spot - transform().position());
    _activationList.push_back({.Pillar = pillar,
                               .ForeshadowStartTime = Loop::gameTime() + delay,
                               .ActivationTime = Loop::gameTime() + delay + _foreshadowTimePerPillar,
                               .SpawnPosition = *spot,
                               .Direction = way.normalized(),
                               .ForeshadowPosition = transform().position() + way / 2,
                               .Anchor = *anchor});
    // The anchor may be erased only now, because the entry above copies it through the iterator.
    _availableAnchors.erase(anchor);
    pillar->OnLifetimeExpired.add(this, &PillarSpawnerBehaviour::HandlePillarExpired);
    return;
  }
}

// Picks a random point within _spawnRadius of the anchor, at height 0, and pushes it away from the
// caster. It counts only if a cast of the caster's agent to it isn't stopped and no character is
// within _clearanceRadius.
std::optional<Vec3> PillarSpawnerBehaviour::TryFindSpotNear(const Transform& anchor) const {
  Vec3 spot = MathUtils::X0Y(MathUtils::XZ(anchor.position()) + Random::global().inUnitDisc() * _spawnRadius);
  spot += MathUtils::X0Z(spot - transform().position()).normalized() *
          Random::global().floatIn(0, _maxProjectionDistance);
  const bool isFree =
      !_aiCharacter->GetMovementBehaviour()->GetAgent()->cast(spot).stopped &&
      !TargetingUtils::OverlapSphere(spot, _clearanceRadius, ShiftedLayerIds::Characters).HasHit();
  return isFree ? std::optional(spot) : std::nullopt;
}

void PillarSpawnerBehaviour::onUpdate() {
  // From the last to the first, and by index, because an eruption may end the caster.
  for (std::size_t i = _activationList.size(); i-- > 0;) {
    if (i >= _activationList.size()) break;
    PillarActivation& activation = _activationList[i];
    if (activation.Pillar && Loop::gameTime() >= activation.ForeshadowStartTime &&
        !std::exchange(activation.IsForeshadowShown, true))
      activation.Pillar->ShowGroundRupture(activation.ForeshadowPosition, activation.Direction);
    if (Loop::gameTime() < activation.ActivationTime) continue;

    // Copied and taken off the list before the eruption, because Spawn may end the caster.
    // CancelActivations would then empty the list and treat this pillar as one still to come. As
    // it is already in _activePillars, onDestroyed finds it there.
    const PillarActivation due = activation;
    _activationList.erase(_activationList.begin() + static_cast<std::ptrdiff_t>(i));
    if (!due.Pillar) continue;
    _activePillars.push_back(due.Pillar);
    due.Pillar->Spawn(due.SpawnPosition, due.Direction, due.Anchor);
  }
}

void PillarSpawnerBehaviour::FracturePillars() {
  // Walks a copy, because a pillar that expires during the loop is erased from the list.
  for (const Ref<PillarProjectile>& pillar : std::vector(_activePillars))
    if (pillar) pillar->Fracture();
}

void PillarSpawnerBehaviour::HandlePillarExpired(PillarProjectile& pillar) {
  // ActivatePillar adds this listener at each activation, so it has to go at each end. For a
  // pillar that hasn't erupted, the erase below finds nothing.
  pillar.OnLifetimeExpired.remove(this);
  pillar.HideGroundRupture();
  std::erase(_activePillars, &pillar);
  _availableAnchors.push_back(pillar.Anchor);
  pillar.Clear();
}

// If the caster is gone, the cracks in the ground must disappear, and their pillars must not erupt when the
// caster returns.
void PillarSpawnerBehaviour::CancelActivations() {
  for (const PillarActivation& activation : std::exchange(_activationList, {})) {
    if (!activation.Pillar) continue;
    // HandlePillarExpired reads the anchor from the pillar, which would otherwise get it in Spawn,
    // and that hasn't run yet.
    activation.Pillar->Anchor = activation.Anchor;
    HandlePillarExpired(*activation.Pillar);
  }
}

// Removes the pillars, which nothing else would do.
void PillarSpawnerBehaviour::onDestroyed() {
  // The queued pillars go first, then the standing ones, then those that are loaded but not taken.
  // Deactivation does only the first step, so standing pillars outlast it.
  CancelActivations();
  for (const Ref<PillarProjectile>& pillar : std::vector(_activePillars))
    if (pillar) HandlePillarExpired(*pillar);
  if (_pillars) _pillars->ReturnAll();
}

}  // namespace Tessarin
