#pragma once
#include "engine/animation/ClipTrack.h"
#include "engine/assets/Asset.h"
#include "engine/reflection/List.h"

namespace engine {

// Calls a function of a component when the clip gets there.
struct AnimationEvent {
  float time = 0;  // Seconds.
  Text function;
  // The type of the function's parameter decides whether it gets this asset, the number or the text.
  Ref<Asset> object;
  std::int32_t number = 0;
  Text text;
};

struct AnimationClipFields {
  float length_ = 0;
  bool loops_ = false;
  List<AnimationEvent> events_;
  List<ClipTrack> tracks_;
};

// A movement of a character, or of something on the screen.
class AnimationClip : public Asset, AnimationClipFields {
 public:
  float length() const { return length_; }  // Seconds.
  bool loops() const { return loops_; }     // Whether an animator repeats it.
  const List<AnimationEvent>& events() const { return events_; }
  void setEvents(List<AnimationEvent> events) { events_ = std::move(events); }
  const List<ClipTrack>& tracks() const { return tracks_; }
  // Returns this clip's own track that sets the same value, or null.
  const ClipTrack* trackLike(const ClipTrack& track) const;
};

}  // namespace engine
