#pragma once
#include "Game/Combat/CombatTypes.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class AttackBase;
class CharacterBase;
struct ProjectileTemplate;

// Attacks that a character places without an ability, such as tremors and pillars. One attack of each kind is
// always loaded, and is replaced from the pools when it is taken.
class ReadyAttacks : public Service {
 public:
  ReadyAttacks(CharacterBase& attacker, const List<Ref<ProjectileTemplate>>& templates,
               ProjectileDataPtr projectileData);

  Task<> FillAsync();
  // Returns a random kind, armed and at the attacker's position but inactive. Returns null while none is
  // loaded.
  AttackBase* TakeRandom();
  void ReturnAll();

 private:
  struct Kind {
    Ref<ProjectileTemplate> Template;
    std::vector<Ref<AttackBase>> Ready;
  };
  Task<> FetchAsync(std::size_t kind);

  Ref<CharacterBase> _attacker;
  ProjectileDataPtr _projectileData;
  std::vector<Kind> _kinds;
};

// Returns the data of an attack that doesn't move, and hits everybody who touches it.
ProjectileDataPtr MakeStaticAttackData(float lifetime, std::vector<EffectDataPtr> onHitEffects);

}  // namespace Tessarin
