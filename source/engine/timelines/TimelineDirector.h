#pragma once
#include "engine/scene/Component.h"
#include "engine/timelines/Timeline.h"

namespace engine {

class TimelinePlay;

struct DirectorFields {
  Ref<Asset> timeline;  // Anything else than a Timeline counts as none.
  bool playOnAwake = false;
  double initialTime = 0;  // Seconds into the timeline.
  double speed = 1;
  // What the timelines call by name: the objects of tracks, and those of the fields of clips.
  Map<Ref<SceneObject>> cast;
};

// Plays a timeline, one at a time, in game time. It follows every clip, however long a frame lasts: a step of time is cut
// where clips begin and end. Switching it off ends the play.
//
// A clip may do anything to its director from inside a callback: a jump, a pause and a hold count as soon as the clips of
// the same moment have had their turn, and a new play takes the place of this one at once.
class TimelineDirector : public Component, public DirectorFields {
 public:
  TimelineDirector();
  ~TimelineDirector() override;

  // Ends the present play, and begins at the initial time and with a speed of 1. The first clips are entered in the next
  // frame, so objects can be bound after this call. Without a timeline nothing plays.
  void play();
  void play(Ref<Asset> other);
  void pause();  // For good. The time stays where it is, until another play begins.

  bool isPlaying() const { return play_ && !isPaused_; }  // Also while it is held.
  bool isPaused() const { return play_ && isPaused_; }

  // The initial time when nothing plays. A jump leaves out the clips between.
  double time() const { return time_; }
  void setTime(double seconds);

  // Time stands still until every hold has been released; the clips at that moment go on. No further clip begins, unless
  // by a jump. A new play begins without holds.
  void hold();
  void release();

  // For this and later plays, and in place of the cast. Bindings may change at any time.
  void bind(const std::shared_ptr<Track>& track, Ref<SceneObject> object);
  SceneObject* boundTo(const std::shared_ptr<Track>& track) const;

  // Throws NotFoundError when a timeline's clips name somebody whom the cast lacks, or its markers an unknown function.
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
