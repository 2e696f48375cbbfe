/*
 * Keeps inactive pooled attacks at hand, so that a caster can use one without waiting for it to
 * load. FillAsync loads one of each kind; TakeRandom hands one out and orders a replacement
 * through FetchAsync. ReturnAll gives back those that are still waiting, while attacks already
 * handed out are no longer tracked here.
 */
#include "Game/AI/Behaviours/ReadyAttacks.h"

#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Utilities/Pooling/Poolable.h"
#include "engine/maths/Random.h"

namespace Tessarin {

ReadyAttacks::ReadyAttacks(CharacterBase& attacker, const List<Ref<ProjectileTemplate>>& templates,
                           ProjectileDataPtr projectileData)
    : _attacker(&attacker), _projectileData(std::move(projectileData)) {
  // Null templates are left out, so _kinds may be empty, which TakeRandom answers with null.
  for (const Ref<ProjectileTemplate>& each : templates)
    if (each) _kinds.push_back({each});
}

Task<> ReadyAttacks::FillAsync() {
  for (std::size_t kind = 0; kind < _kinds.size(); ++kind) co_await FetchAsync(kind);
}

Task<> ReadyAttacks::FetchAsync(std::size_t kind) {
  if (!_attacker) co_return;
  const ProjectileTemplate& projectile = *_kinds[kind].Template;
  const Ref<SceneObject> instance =
      co_await _attacker->GetCharactersController()->GetAssetReferencePoolsController()->GetInstanceAsync(
          projectile.ProjectileAssetReference,
          {.InitialCount = projectile.InitialProjectilePoolCount, .IsActiveOnSpawn = false});
  if (auto* attack = instance ? instance->find<AttackBase>() : nullptr)
    _kinds[kind].Ready.emplace_back(attack);
  // The attacker may vanish during the wait. Nobody would then take the attack, so it goes back at
  // once.
  if (!_attacker) ReturnAll();
}

AttackBase* ReadyAttacks::TakeRandom() {
  if (_kinds.empty()) return nullptr;
  const auto kind = static_cast<std::size_t>(Random::global().intIn(0, static_cast<int>(_kinds.size())));
  // The order goes out even if nothing is ready, which gives a kind whose earlier load failed
  // another chance. The attacker must still exist here, as the lines below use it unchecked.
  forget(FetchAsync(kind));
  std::vector<Ref<AttackBase>>& ready = _kinds[kind].Ready;
  // Attacks that were destroyed while they waited are null by now.
  std::erase(ready, nullptr);
  if (ready.empty()) return nullptr;

  AttackBase& attack = *ready.back();
  ready.pop_back();
  attack.transform().setPosition(_attacker->transform().position());
  attack.SetSourceTransform(&_attacker->transform());
  attack.SetAttackData({.ProjectileTemplate = _kinds[kind].Template,
                        .ProjectileData = _projectileData,
                        .CharactersController = _attacker->GetCharactersController(),
                        .Attacker = _attacker,
                        .TargetingBehaviour = _attacker->GetTargetingBehaviour()});
  return &attack;
}

void ReadyAttacks::ReturnAll() {
  // Each list is emptied before its attacks are returned, so a second call can't return them
  // twice.
  for (Kind& kind : _kinds)
    for (const Ref<AttackBase>& attack : std::exchange(kind.Ready, {}))
      if (attack) ReturnToPoolOrDestroy(attack->object());
}

ProjectileDataPtr MakeStaticAttackData(float lifetime, std::vector<EffectDataPtr> onHitEffects) {
  auto data = std::make_shared<ActionModeProjectileData>();
  data->ProjectileFormation = AbilityProjectileFormation::Static;
  data->ProjectileModifiers = ProjectileModifier::AffectsMultipleTargets;
  data->Lifetime = lifetime;
  data->OnHitEffects = std::move(onHitEffects);
  return data;
}

}  // namespace Tessarin
