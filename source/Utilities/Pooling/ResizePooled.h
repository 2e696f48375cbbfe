#pragma once
#include "Utilities/Pooling/GameObjectPoolerComponent.h"

namespace Tessarin {

// Changes the number of instances in a list: takes new ones from the pool, or returns the last ones. Each new
// one is set up once.
template <class T, std::invocable<T&> SetUp>
void ResizePooled(std::vector<Ref<T>>& shown, std::size_t count, GameObjectPoolerComponent& pool,
                  SceneObject& parent, SetUp setUp) {
  while (shown.size() > count) {
    pool.ReturnToPool(shown.back()->object());
    shown.pop_back();
  }
  while (shown.size() < count) {
    auto& added = pool.SpawnFromPool<T>(&parent, true, Vec3{}, Vec3{1, 1, 1});
    setUp(added);
    shown.emplace_back(&added);
  }
}
template <class T>
void ResizePooled(std::vector<Ref<T>>& shown, std::size_t count, GameObjectPoolerComponent& pool,
                  SceneObject& parent) {
  ResizePooled(shown, count, pool, parent, [](T&) {});
}

}  // namespace Tessarin
