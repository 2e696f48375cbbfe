#pragma once
#include "engine/timelines/TimelineDirector.h"

namespace engine {

// One run of a director through a timeline: the behaviours of its clips, and what has been reached.
class TimelinePlay {
 public:
  TimelinePlay(TimelineDirector& director, const Timeline& timeline);
  void begin();
  void end();  // The clips lose their director before they are left.

  double length() const { return length_; }
  // The next time at which a clip begins or ends or a marker stands, or else the latest that is asked for.
  double nextStop(double after, double latest) const;

  void beginFrame();  // Until the next call each clip gets at most one onFrame.
  void move(double seconds) { played_ += seconds; }
  // The play head stands at a time: calls the markers that it has reached, the clips that it has left, those that it has
  // entered, and then all in which it stands. A callback may end the play, and then the others hear no more.
  void arrive(double time, bool hasJumped);
  void leaveClips();

 private:
  struct Cue {
    std::shared_ptr<Track> track;  // Keeps the clip, also when the timeline's file is released.
    const TimelineClip* clip;
    std::shared_ptr<ClipBehaviour> behaviour;
    bool isEntered = false;
    bool isCalled = false;  // In this frame.
    double calledAt = 0;    // In played seconds.
  };
  struct Marker {
    TimelineMarker marker;
    bool isPassed = false;
  };

  void addCues(TimelineDirector& director, const List<std::shared_ptr<Track>>& tracks);
  void passMarkers(double time);
  void leave(Cue& cue);
  template <class Callback, class... A>
  void call(const Cue& cue, Callback callback, A... arguments) const;

  Ref<TimelineDirector> director_;
  std::vector<Cue> cues_;
  std::vector<Marker> markers_;
  double length_;
  double played_ = 0;  // How far the play head has gone by playing.
  bool isOver_ = false;
};

}  // namespace engine
