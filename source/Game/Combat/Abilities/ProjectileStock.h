#pragma once
#include "Game/Combat/CombatTypes.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class AssetReferencePoolsController;
class AttackBase;
struct ProjectileDatabase;
struct ProjectileTemplate;

// The attacks that an ability behaviour has taken from the pools in advance, by the ids of their projectile
// data, so that no volley has to wait for loading. They are inactive. An attack that is fired leaves the
// stock, and returns to its pool when it ends.
class ProjectileStock : public Service {
 public:
  ProjectileStock(std::shared_ptr<AssetReferencePoolsController> pools,
                  Ref<const ProjectileDatabase> database)
      : _pools(std::move(pools)), _database(std::move(database)) {}

  // Returns null and logs a warning if it is not in the database.
  const ProjectileTemplate* FindTemplate(const ActionModeProjectileData& projectileData) const;

  // Adds what is missing for one burst, and for one burst of each sub-projectile. Errors are logged.
  Task<> FillAsync(ProjectileDataPtr projectileData, Ref<const ProjectileTemplate> projectileTemplate);
  // Loads a new attack if the stock is empty. Returns null if that fails, or if the stock was never filled
  // for this projectile.
  Task<Ref<AttackBase>> TakeAsync(ProjectileDataPtr projectileData,
                                  Ref<const ProjectileTemplate> projectileTemplate);

  void ReturnAll();
  void Close();  // Also returns attacks that are still loading, and loads no more.

 private:
  Task<Ref<AttackBase>> FetchAsync(Ref<const ProjectileTemplate> projectileTemplate);

  std::shared_ptr<AssetReferencePoolsController> _pools;
  Ref<const ProjectileDatabase> _database;
  std::map<Text, std::vector<Ref<AttackBase>>> _pooledProjectiles;
  bool _isClosed = false;
};

}  // namespace Tessarin
