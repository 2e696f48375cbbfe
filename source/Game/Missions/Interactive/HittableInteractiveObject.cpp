/*
 * Counts hits by projectile weight and reports each accepted contact through OnHit, with the
 * weight provider or null. Separately, preparation puts the object and its colliders on one layer
 * and gives its navigation volumes one area. Both choices follow _isHeavyDestructible, so physics
 * and navigation treat the obstacle as the same kind. PrepareForBuild() combines the answers of
 * both steps into one: whether anything differed from the wanted setup.
 */
#include "Game/Missions/Interactive/HittableInteractiveObject.h"

#include <fmt/format.h>

#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/navigation/NavVolume.h"
#include "engine/physics/Body.h"

template struct reflect::Class<Tessarin::HittableInteractiveObject, Tessarin::InteractiveObject,
                               Tessarin::HittableInteractiveObjectFields>;

namespace Tessarin {

void HittableInteractiveObject::onContactEnter(Collider& other) {
  // The attack is sought on the object of the collider's body, while the hitter layer and the
  // weight come from the collider's own object. A collider without a body skips only the test of
  // ignored layers.
  const AttackBase* attack = other.body() ? other.body()->object().find<AttackBase>() : nullptr;
  if (attack && GameObjectExtensions::IsPartOf(object(), attack->GetLayersToIgnore())) return;
  if (!GameObjectExtensions::IsPartOf(other.object(), _hitters)) return;

  const auto* provider = other.object().find<IProjectileWeightProvider>();
  if (provider) {
    const ProjectileWeight weight = provider->GetProjectileWeight();
    if (weight == ProjectileWeight::Heavy)
      ++_numberOfHeavyHits;
    else if (weight == ProjectileWeight::Medium)
      ++_numberOfMediumHits;
    else
      ++_numberOfLightHits;
  }
  // The counters are raised before the event, so a listener that reads them already sees this hit.
  OnHit(provider);
}

bool HittableInteractiveObject::PrepareForBuild() {
  bool hasChanged = InteractiveObject::PrepareForBuild();
  if (!_isUsingPrefabsUpdater) return hasChanged;
  // |= evaluates its right side even if hasChanged is already true, so neither step is skipped.
  hasChanged |= PrepareColliders();
  hasChanged |= PrepareNavVolumes();
  return hasChanged;
}

bool HittableInteractiveObject::PrepareColliders() {
  const int layer = _isHeavyDestructible ? LayerIds::HeavyDestructible : LayerIds::LightDestructible;
  bool hasChanged = false;
  const auto putOnLayer = [&](SceneObject& part) {
    // The comparison must come before the assignment, or no change would ever be noticed.
    hasChanged |= part.layer() != layer;
    part.setLayer(layer);
  };
  putOnLayer(object());
  const auto colliders = object().findAllBelow<Collider>(Search::All);
  for (const Collider* collider : colliders) putOnLayer(collider->object());
  if (colliders.empty())
    logError(fmt::format("HittableInteractiveObject '{}' requires at least 1 collider to work.",
                         GameObjectExtensions::GetPath(object())));
  return hasChanged;
}

// Flying characters pass over it, so their navigation mesh stays unchanged.
bool HittableInteractiveObject::PrepareNavVolumes() {
  const int area = static_cast<int>(_isHeavyDestructible ? NavMeshArea::HeavyDestructible
                                                         : NavMeshArea::LightDestructible);
  const List<std::int32_t> affectedAgents{static_cast<std::int32_t>(NavMeshAgentId::MediumCharacter),
                                          static_cast<std::int32_t>(NavMeshAgentId::LargeCharacter)};
  bool hasChanged = false;
  const auto volumes = object().findAllBelow<NavVolume>(Search::All);
  for (NavVolume* volume : volumes) {
    // The order of the agents doesn't matter: a volume with large before medium counts as
    // unchanged.
    hasChanged |= volume->area != area || !std::ranges::is_permutation(volume->agentKinds, affectedAgents);
    volume->area = area;
    volume->agentKinds = affectedAgents;
  }
  if (volumes.empty())
    logWarning(fmt::format("HittableInteractiveObject '{}' usually requires at least 1 NavVolume to work.",
                           GameObjectExtensions::GetPath(object())));
  return hasChanged;
}

}  // namespace Tessarin
