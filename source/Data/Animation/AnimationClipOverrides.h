#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "engine/animation/AnimationClip.h"

namespace Tessarin {

// A character's own clips, which replace those of the animator that all characters share.
// GetAnimationClipKeyName() gives the names of the shared clips.
class AnimationClipOverrides {
 public:
  struct Pair {
    Ref<AnimationClip> Original;
    Ref<AnimationClip> Override;
  };
  explicit AnimationClipOverrides(std::vector<Pair> pairs) : _pairs(std::move(pairs)) {}

  const Pair* Find(std::string_view keyName) const;             // Returns null when there is none.
  void Set(std::string_view keyName, Ref<AnimationClip> clip);  // Does nothing when there is no such key.

 private:
  std::vector<Pair> _pairs;
};

}  // namespace Tessarin
