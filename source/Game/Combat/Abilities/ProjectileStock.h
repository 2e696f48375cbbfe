#pragma once
#include "Game/Combat/CombatTypes.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class AssetReferencePoolsController;
class AttackBase;
struct ProjectileDatabase;
struct ProjectileTemplate;

// The attacks that one ability behaviour has taken out of the pools in advance, by the id of their projectile data,
// so that a volley never waits for a load. They are switched off. One that is fired leaves the stock for good, and
// goes back to its pool when it ends.
class ProjectileStock : public Service {
 public:
  ProjectileStock(std::shared_ptr<AssetReferencePoolsController> pools,
                  Ref<const ProjectileDatabase> database)
      : _pools(std::move(pools)), _database(std::move(database)) {}

  // Null when the database lacks it, which is logged.
  const ProjectileTemplate* FindTemplate(const ActionModeProjectileData& projectileData) const;

  // Fetches what is missing for one burst, and for one burst of each sub-projectile. Failures are logged.
  Task<> FillAsync(ProjectileDataPtr projectileData, Ref<const ProjectileTemplate> projectileTemplate);
  // Fetches a new one when the stock has run out. None when that fails, or when the stock was never filled for it.
  Task<Ref<AttackBase>> TakeAsync(ProjectileDataPtr projectileData,
                                  Ref<const ProjectileTemplate> projectileTemplate);

  void ReturnAll();
  void Close();  // Also returns what is still being loaded, and fetches no more.

 private:
  Task<Ref<AttackBase>> FetchAsync(Ref<const ProjectileTemplate> projectileTemplate);

  std::shared_ptr<AssetReferencePoolsController> _pools;
  Ref<const ProjectileDatabase> _database;
  std::map<Text, std::vector<Ref<AttackBase>>> _pooledProjectiles;
  bool _isClosed = false;
};

}  // namespace Tessarin
