#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/timelines/Timeline.h"

namespace engine {

struct AnimationPlayableFields {
  Ref<AnimationClip> clip;
};

// Moves the track's object, and those below it, with the tracks of an animation clip, whose events are not
// called. Whenever the play head leaves this clip, all objects get their pose at the end of the animation, so
// a jump doesn't stop a movement halfway.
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
  CastMember camera;  // An object with a RigCamera.
};

// Gives a camera the highest priority while the clip lasts.
class CameraShot : public ClipBehaviour, CameraShotFields {
 protected:
  void onClipStarted() override;
  void onClipPaused() override;

 private:
  Ref<class RigCamera> shown_;
};
class CameraTrack : public TrackOf<CameraShot> {};

}  // namespace engine
