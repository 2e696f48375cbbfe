// Tasks that remove objects or the character itself from the fight.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Combat/Attacks/ProjectileAttackBase.h"
#include "Game/Combat/EffectsController.h"
#include "Utilities/Pooling/Poolable.h"

namespace Tessarin {

struct DestroyFields {
  SharedObject GameObjectToDestroy;
  SharedObjects GameObjectsToDestroy;  // It is empty afterwards.
};

// Returns pooled objects to their pool. Removes only projectiles that are still held, not those in flight.
class Destroy : public ActionTask, DestroyFields {
  void onStart() override {
    Remove(GameObjectToDestroy.get().get());
    const List<Ref<SceneObject>> objects = GameObjectsToDestroy.get();
    for (const Ref<SceneObject>& each : objects | std::views::reverse) Remove(each.get());
    GameObjectsToDestroy.set({});
  }

  static void Remove(SceneObject* object) {
    if (!object) return;
    auto* projectile = object->find<ProjectileAttackBase>();
    if (!projectile)
      ReturnToPoolOrDestroy(*object);
    else if (projectile->IsFollowingTransform())
      projectile->Clear();
  }
};

struct RemovePoolableObjectFields {
  SharedObject PoolableGameObject;
};

// Returns the object to its pool, or destroys it if it has none. Fails without an object.
class RemovePoolableObject : public ActionTask, RemovePoolableObjectFields {
  TreeStatus onUpdate() override {
    if (!PoolableGameObject.get()) return TreeStatus::Failure;
    ReturnToPoolOrDestroy(*PoolableGameObject.get());
    return TreeStatus::Success;
  }
};

class Kill : public CharacterAction {
  void onStart() override { GetCharacter().Kill(); }
};

// Deals damage of the character's maximum health to itself. Unlike Kill, it also affects characters that are
// no valid target, and doesn't affect invincible ones.
class SelfDestruct : public CharacterAction {
  void onStart() override {
    _selfDestructDamage->Value = GetCharacter().GetMaxHealth();
    GetEffects().ApplyEffect(_selfDestructDamage);
  }

  const EffectDataPtr _selfDestructDamage = std::make_shared<ActionModeEffectData>(
      ActionModeEffectData{.EffectId = "SelfDestructDamage", .Mode = EffectMode::DirectDamage});
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::Destroy, engine::ActionTask, Tessarin::DestroyFields>;
template struct reflect::Class<Tessarin::RemovePoolableObject, engine::ActionTask,
                               Tessarin::RemovePoolableObjectFields>;
template struct reflect::Class<Tessarin::Kill, engine::ActionTask>;
template struct reflect::Class<Tessarin::SelfDestruct, engine::ActionTask>;
