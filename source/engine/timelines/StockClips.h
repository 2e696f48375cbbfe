#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/timelines/Timeline.h"

namespace engine {

struct AnimationPlayableFields {
  Ref<AnimationClip> clip;
};

// Moves the track's object, and those below it, by the tracks of an animation clip. Its events are not called. Whenever the
// play head leaves it, all stand as at the clip's end, so a jump doesn't freeze a movement halfway.
class AnimationPlayable : public ClipBehaviour, public AnimationPlayableFields {
 protected:
  void onClipStarted() override { time_ = 0; }
  void onFrame(float seconds, SceneObject* bound) override;
  void onClipPaused() override;

 private:
  void pose(float time) const;

  Ref<SceneObject> moved_;
  float time_ = 0;
};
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
