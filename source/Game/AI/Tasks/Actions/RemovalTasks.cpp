// Tasks that take objects, or the character itself, out of the fight.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Combat/Attacks/ProjectileAttackBase.h"
#include "Game/Combat/EffectsController.h"
#include "Utilities/Pooling/Poolable.h"

namespace Tessarin {

struct DestroyFields {
  SharedObject GameObjectToDestroy;
  SharedObjects GameObjectsToDestroy;  // It is empty afterwards.
};

// What came from a pool goes back there. Of projectiles it only ends those that are still held: the others fly on.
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

// Gives the object back to its pool, or destroys it when it has none. It fails without an object.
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

// Deals the character its maximum health as damage. Unlike Kill, it reaches one that is no valid target, and spares one
// that is invincible.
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
