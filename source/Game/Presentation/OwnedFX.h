#pragma once

namespace Tessarin {

class CharacterBase;
struct FXData;

// Effects on a character that last until their owner removes them, such as a dust trail or the stars of a stun.
class OwnedFX {
 public:
  // An effect that has to be loaded first joins the others when it arrives.
  Task<> PlayAsync(const FXData& fxData, CharacterBase& character);
  void Remove();  // Each object goes back to its pool, or is destroyed when it has none.
  void Forget();  // The objects stay, and end by themselves or not at all.

 private:
  std::shared_ptr<std::vector<Ref<SceneObject>>> _objects;  // Made for the first effect.
};

}  // namespace Tessarin
