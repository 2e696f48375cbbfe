/*
 * Keeps projectiles that were fetched ahead of use, grouped by the id of their data. FillAsync()
 * tops up a group and TakeAsync() draws from it, fetching a new one when nothing usable is left.
 * Both go through FetchAsync(), which hands out nothing once Close() has set the flag.
 */
#include "Game/Combat/Abilities/ProjectileStock.h"

#include "Data/Combat/ProjectileTemplate.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Presentation/AssetReferencePoolsController.h"

namespace Tessarin {

const ProjectileTemplate* ProjectileStock::FindTemplate(
    const ActionModeProjectileData& projectileData) const {
  const Text& id = projectileData.ProjectileTemplateId;
  const ProjectileTemplate* found = _database ? _database->GetTemplateById(id) : nullptr;
  if (!found)
    logError("The projectile \"" + projectileData.Id + "\" is skipped: there is no template \"" + id + "\".");
  return found;
}

Task<> ProjectileStock::FillAsync(ProjectileDataPtr projectileData,
                                  Ref<const ProjectileTemplate> projectileTemplate) {
  // This lookup also creates the group. TakeAsync() depends on that: it returns null for an id
  // without a group, but fetches for an empty one.
  const auto inStock = static_cast<int>(_pooledProjectiles[projectileData->Id].size());
  // Fetches only the shortfall: 3 volleys of 2 projectiles with 4 in stock leave 3 * 2 - 4 = 2. A
  // surplus makes the number negative and skips the loop.
  for (int missing = projectileData->GetAmmoCount() * projectileData->ProjectileCount - inStock; missing > 0;
       --missing) {
    Ref<AttackBase> attack = co_await FetchAsync(projectileTemplate);
    if (!attack) break;
    _pooledProjectiles[projectileData->Id].push_back(std::move(attack));
  }
  for (std::size_t index = 0; index < projectileData->SubProjectiles.size(); ++index) {
    const ProjectileDataPtr subProjectile = projectileData->SubProjectiles[index];
    if (const Ref<const ProjectileTemplate> subTemplate = FindTemplate(*subProjectile))
      co_await FillAsync(subProjectile, subTemplate);
  }
}

Task<Ref<AttackBase>> ProjectileStock::TakeAsync(ProjectileDataPtr projectileData,
                                                 Ref<const ProjectileTemplate> projectileTemplate) {
  const auto entry = _pooledProjectiles.find(projectileData->Id);
  if (entry == _pooledProjectiles.end()) co_return nullptr;
  for (std::vector<Ref<AttackBase>>& attacks = entry->second; !attacks.empty();) {
    Ref<AttackBase> attack = std::move(attacks.back());
    attacks.pop_back();
    // FillAsync() stores no null, so a reference that is null here has become so since, and is
    // dropped.
    if (attack) co_return attack;
  }
  co_return co_await FetchAsync(projectileTemplate);
}

Task<Ref<AttackBase>> ProjectileStock::FetchAsync(Ref<const ProjectileTemplate> projectileTemplate) {
  if (_isClosed || !projectileTemplate) co_return nullptr;
  const Text id = projectileTemplate->Id;
  Ref<SceneObject> instance;
  try {
    const InstanceOptions options{.InitialCount = projectileTemplate->InitialProjectilePoolCount,
                                  .IsActiveOnSpawn = false};
    instance = co_await _pools->GetInstanceAsync(projectileTemplate->ProjectileAssetReference, options);
  } catch (const Error&) { logError(std::current_exception(), "the projectile \"" + id + "\" is skipped"); }
  if (!instance) co_return nullptr;

  AttackBase* attack = instance->find<AttackBase>();
  if (!attack || !attack->GetCollider() || !attack->GetRigidbody()) {
    logError("The projectile \"" + id + "\" is skipped: its object needs an attack, a collider and a body.");
    instance->destroy();
    co_return nullptr;
  }
  // The stock was closed during the wait, after ReturnAll() had emptied the groups, so this
  // projectile has to be cleared here.
  if (_isClosed) attack->Clear();
  co_return _isClosed ? nullptr : attack;
}

void ProjectileStock::ReturnAll() {
  // Each group is emptied before its attacks are cleared, so the loop doesn't depend on a list
  // that could change meanwhile. The groups themselves remain, so TakeAsync() can still fetch
  // unless the stock is closed.
  for (auto& [id, attacks] : _pooledProjectiles)
    for (const Ref<AttackBase>& attack : std::exchange(attacks, {}))
      if (attack) attack->Clear();
}

void ProjectileStock::Close() {
  _isClosed = true;
  ReturnAll();
}

}  // namespace Tessarin
