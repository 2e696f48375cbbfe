#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/timelines/Timeline.h"

namespace engine {

struct AnimationPlayableFields {
  Ref<AnimationClip> clip;
};

// Names an animation clip, for whoever prepares the clips of a timeline. It has no effect of its own.
class AnimationPlayable : public ClipBehaviour, public AnimationPlayableFields {};
class AnimationTrack : public TrackOf<AnimationPlayable> {};

struct CameraShotFields {
  CastMember camera;  // With a RigCamera.
};

// Lets a camera win over all others while the clip lasts.
class CameraShot : public ClipBehaviour, CameraShotFields {
 protected:
  void onClipStarted() override;
  void onClipPaused() override;

 private:
  Ref<class RigCamera> shown_;
};
class CameraTrack : public TrackOf<CameraShot> {};

}  // namespace engine
