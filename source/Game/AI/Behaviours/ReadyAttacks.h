#pragma once
#include "Game/Combat/CombatTypes.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class AttackBase;
class CharacterBase;
struct ProjectileTemplate;

// Attacks that a character places itself, without an ability: tremors and pillars. One of each kind is kept ready,
// and each that is taken is replaced from the pools.
class ReadyAttacks : public Service {
 public:
  ReadyAttacks(CharacterBase& attacker, const List<Ref<ProjectileTemplate>>& templates,
               ProjectileDataPtr projectileData);

  Task<> FillAsync();
  // One of a random kind, armed and at the attacker's position, but still switched off. Null when none has arrived yet.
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

// The data of an attack that stays where it is put, and hits everybody who touches it.
ProjectileDataPtr MakeStaticAttackData(float lifetime, std::vector<EffectDataPtr> onHitEffects);

}  // namespace Tessarin
