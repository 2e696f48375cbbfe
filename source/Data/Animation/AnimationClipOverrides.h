#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "engine/animation/AnimationClip.h"

namespace Tessarin {

// A character's own clips in place of those of the animator that all characters share, which are called by
// GetAnimationClipKeyName.
class AnimationClipOverrides {
 public:
  struct Pair {
    Ref<AnimationClip> Original;
    Ref<AnimationClip> Override;
  };
  explicit AnimationClipOverrides(std::vector<Pair> pairs) : _pairs(std::move(pairs)) {}

  const Pair* Find(std::string_view keyName) const;             // Null when there is none.
  void Set(std::string_view keyName, Ref<AnimationClip> clip);  // Does nothing when there is no such key.

 private:
  std::vector<Pair> _pairs;
};

}  // namespace Tessarin
