#pragma once

namespace Tessarin {

class CharacterBase;
struct FXData;

// Effects that last until their owner removes them, such as a dust trail or the stars of a stun.
class OwnedFX {
 public:
  Task<> PlayAsync(const FXData& fxData, CharacterBase& character);
  Task<> PlayAsync(const FXData& fxData, Transform& place);  // For one that belongs to no character.
  std::vector<Ref<SceneObject>> GetObjects() const;          // Those that have arrived by now.

  // Each object goes back to its pool, or is destroyed when it has none. One that is still loading goes when it
  // arrives. One that has ended by itself is left alone, because its pool may have lent it to somebody else.
  void Remove();
  void Forget();  // The objects stay, and end by themselves or not at all.

 private:
  class Group;
  static Task<> HandOverAsync(std::shared_ptr<Group> group,
                              std::shared_ptr<std::vector<Ref<SceneObject>>> objects, Task<> playing);
  const std::shared_ptr<Group>& GetGroup();

  std::shared_ptr<Group> _group;  // What was played since the last Remove or Forget. Pending loads share it.
};

}  // namespace Tessarin
