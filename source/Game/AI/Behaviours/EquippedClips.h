#pragma once
#include "Data/Animation/AnimationClipTypes.h"

namespace engine {
class AnimationClip;
class Animator;
}  // namespace engine

namespace Tessarin {

struct AnimationClipInfo;

// Stores which of the character's clips is in each slot of its animator. There is a slot for each combination
// of stance and clip type; GetAnimationClipKeyName returns its name. A graph only needs the slots that it
// plays.
class EquippedClips {
 public:
  void Attach(Animator& animator);

  const AnimationClipInfo* Get(CharacterStance stance, AnimationClipType type) const {
    return At(stance, type).Info;
  }
  // Null empties the slot.
  void Equip(CharacterStance stance, AnimationClipType type, const AnimationClipInfo* info);
  // Lets the animator play the clip, although the slot still counts as empty.
  void Substitute(CharacterStance stance, AnimationClipType type, const AnimationClipInfo* info);

 private:
  struct Slot {
    const AnimationClipInfo* Info = nullptr;
    Ref<AnimationClip> Placeholder;
  };
  static constexpr std::size_t kTypes = static_cast<std::size_t>(AnimationClipType::Sprint) + 1;

  static std::size_t IndexOf(CharacterStance stance, AnimationClipType type) {
    return static_cast<std::size_t>(stance) * kTypes + static_cast<std::size_t>(type);
  }
  const Slot& At(CharacterStance stance, AnimationClipType type) const {
    return _slots[IndexOf(stance, type)];
  }

  Ref<Animator> _animator;
  std::array<Slot, 2 * kTypes> _slots;
};

}  // namespace Tessarin
