#pragma once
#include "engine/tasks/Service.h"
#include "engine/timelines/CastMember.h"

namespace engine {

class TimelineDirector;
class SceneObject;

// The behaviour of a clip while a timeline is played. Derive from it and override what you need. The fields
// that a file sets are a plain struct, as with components:
//
//   struct WalkToFields {
//     CastMember Destination;
//   };
//   class WalkToPlayableBehaviour : public ClipBehaviour, WalkToFields { void onClipStarted() override; };
//   template struct reflect::Class<Tessarin::WalkToPlayableBehaviour, engine::ClipBehaviour, Tessarin::WalkToFields>;
//
// Every play makes new behaviours. A coroutine that one has started may outlast the play, because it holds
// the behaviour. An error in a callback is logged, and the play goes on.
class ClipBehaviour : public Service {
 public:
  double length() const { return length_; }  // Seconds.

 protected:
  // Called once, when the play is made. Objects are bound to the tracks only after that.
  virtual void onGraphStart() {}
  // Called when the play head enters the clip. The first onFrame follows at once, with 0 seconds.
  virtual void onClipStarted() {}
  // Called once in each frame while the play head is inside, with the time since the last call. The object is
  // the one that is bound to the clip's track, or null.
  virtual void onFrame(float /*seconds*/, SceneObject* /*bound*/) {}
  // Called when the play head leaves the clip, or the play has ended or was paused. Every clip also gets one
  // call before any clip is entered.
  virtual void onClipPaused() {}

  // Returns null when the play has ended, so that late work doesn't disturb the next one.
  TimelineDirector* director() const { return director_.get(); }

 private:
  friend class TimelinePlay;
  Ref<TimelineDirector> director_;
  double length_ = 0;
};

}  // namespace engine
