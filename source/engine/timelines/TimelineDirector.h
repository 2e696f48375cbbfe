#pragma once
#include "engine/scene/Component.h"
#include "engine/timelines/Timeline.h"

namespace engine {

class TimelinePlay;

struct DirectorFields {
  Ref<Asset> timeline;  // An asset that isn't a Timeline counts as null.
  bool playOnAwake = false;
  double initialTime = 0;  // Seconds into the timeline.
  double speed = 1;
  // The objects that timelines refer to by name, in tracks and in the fields of clips.
  Map<Ref<SceneObject>> cast;
};

// Plays one timeline at a time, in game time. It never misses a clip, however long a frame lasts, because it
// splits a step of time where clips begin and end. Switching it off ends the play.
//
// A clip's callback may call any function of its director. A jump, a pause and a hold take effect when all
// clips of the same moment have been called; a new play replaces this one at once.
class TimelineDirector : public Component, public DirectorFields {
 public:
  TimelineDirector();
  ~TimelineDirector() override;

  // Ends the present play, and begins a new one at the initial time with a speed of 1. The first clips are
  // entered in the next frame, so objects can be bound after this call. Does nothing without a timeline.
  void play();
  void play(Ref<Asset> other);
  void pause();  // Ends the play, but keeps the time until another play begins.

  bool isPlaying() const { return play_ && !isPaused_; }  // Also true while it is held.
  bool isPaused() const { return play_ && isPaused_; }

  // Returns the initial time when nothing plays. Setting the time skips the clips between.
  double time() const { return time_; }
  void setTime(double seconds);

  // Stops time until every hold has been released. Clips at the present moment go on, and no other clip
  // begins, except after a jump. A new play begins without holds.
  void hold();
  void release();

  // Replaces the object from the cast, for this and all later plays. It may be called at any time.
  void bind(const std::shared_ptr<Track>& track, Ref<SceneObject> object);
  SceneObject* boundTo(const std::shared_ptr<Track>& track) const;

  // Throws NotFoundError when a clip names an object that the cast lacks, or a marker names an unknown
  // function.
  void check(const Timeline& timeline) const;

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class TimelinePlay;
  struct Binding {
    std::shared_ptr<Track> track;
    Ref<SceneObject> object;
  };
  void step(double seconds);
  bool isHeld() const { return holds_ > 0 || speed <= 0; }
  void end();

  static const LoopHook stepAll_;
  std::shared_ptr<TimelinePlay> play_;
  std::vector<Binding> bindings_;
  double time_ = 0;
  int holds_ = 0;
  bool isPaused_ = false;
  bool hasJumped_ = false;
};

}  // namespace engine
