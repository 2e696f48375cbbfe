#pragma once

namespace Tessarin {

class CharacterBase;
struct FXData;

// Effects that last until their owner removes them, such as a dust trail or the stars of a stunned character.
class OwnedFX {
 public:
  Task<> PlayAsync(const FXData& fxData, CharacterBase& character);
  Task<> PlayAsync(const FXData& fxData, Transform& place);  // For an effect that belongs to no character.
  std::vector<Ref<SceneObject>> GetObjects() const;          // Returns the objects that are loaded by now.

  // Returns each object to its pool, or destroys it if it has none. Objects that are still loading are
  // removed as soon as they arrive. Effects that have ended by themselves are left alone, because the pool
  // may have reused them.
  void Remove();
  void Forget();  // The objects are kept. They end by themselves or not at all.

 private:
  class Group;
  static Task<> HandOverAsync(std::shared_ptr<Group> group,
                              std::shared_ptr<std::vector<Ref<SceneObject>>> objects, Task<> playing);
  const std::shared_ptr<Group>& GetGroup();

  // The effects since the last call of Remove() or Forget(), including those that are still loading.
  std::shared_ptr<Group> _group;
};

}  // namespace Tessarin
