#pragma once
#include "engine/tasks/Service.h"
#include "engine/timelines/CastMember.h"

namespace engine {

class TimelineDirector;
class SceneObject;

// A clip of a timeline at work. Derive, override what you need; what a file sets is a plain struct, as with components:
//
//   struct WalkToFields {
//     CastMember Destination;
//   };
//   class WalkToPlayableBehaviour : public ClipBehaviour, WalkToFields { void onClipStarted() override; };
//   template struct reflect::Class<Tessarin::WalkToPlayableBehaviour, engine::ClipBehaviour, Tessarin::WalkToFields>;
//
// Every play makes new behaviours. Work that one has started may outlast the play, because its coroutines hold it. An
// error in a callback is logged, and the play goes on.
class ClipBehaviour : public Service {
 public:
  double length() const { return length_; }  // Seconds.

 protected:
  // Once, when the play is made. Objects are bound to the tracks only after that.
  virtual void onGraphStart() {}
  // The play head has entered the clip. The first onFrame follows at once, with 0 seconds.
  virtual void onClipStarted() {}
  // Once in each frame while the play head is inside, with how far it has gone on since the last call. The object is the
  // one that is bound to the clip's track, or null.
  virtual void onFrame(float /*seconds*/, SceneObject* /*bound*/) {}
  // The play head has left the clip, or the play has ended or was paused. Every clip also hears this once before any clip
  // is entered.
  virtual void onClipPaused() {}

  // None as soon as the play has ended, so that late work doesn't disturb the next one.
  TimelineDirector* director() const { return director_.get(); }

 private:
  friend class TimelinePlay;
  Ref<TimelineDirector> director_;
  double length_ = 0;
};

}  // namespace engine
