/*
 * Instantiates the reflection of clips and matches the tracks of two clips.
 */
#include "engine/animation/AnimationClip.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::AnimationClip, engine::Asset, engine::AnimationClipFields>;

namespace engine {

const ClipTrack* AnimationClip::trackLike(const ClipTrack& track) const {
  const auto same =
      std::ranges::find_if(tracks_, [&](const ClipTrack& own) { return own.setsTheSameAs(track); });
  // Points into tracks_, so don't keep it beyond the clip.
  return same == tracks_.end() ? nullptr : &*same;
}

}  // namespace engine
