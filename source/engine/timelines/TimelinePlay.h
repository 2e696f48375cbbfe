#pragma once
#include "engine/timelines/TimelineDirector.h"

namespace engine {

// One play of a timeline: the behaviours of its clips, and how far it has got.
class TimelinePlay {
 public:
  TimelinePlay(TimelineDirector& director, const Timeline& timeline);
  void begin();
  void end();  // Clips no longer have a director when their onClipPaused is called.

  double length() const { return length_; }
  // Returns the next time at which a clip begins or ends or a marker stands, but at most `latest`.
  double nextStop(double after, double latest) const;

  void beginFrame();  // Until the next call, each clip gets at most one onFrame.
  void move(double seconds) { played_ += seconds; }
  // Moves the play head to a time. Calls the markers that it has reached, the clips that it has left, those
  // that it has entered, and then all clips at that time. A callback may end the play; the others are not
  // called then.
  void arrive(double time, bool hasJumped);
  void leaveClips();

 private:
  struct Cue {
    std::shared_ptr<Track> track;  // Keeps the clip alive when the timeline's file is released.
    const TimelineClip* clip;
    std::shared_ptr<ClipBehaviour> behaviour;
    bool isEntered = false;
    bool isCalled = false;  // Whether it has been called in this frame.
    double calledAt = 0;    // When it was last called, in seconds of playing.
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
  double played_ = 0;  // How many seconds have been played, without jumps.
  bool isOver_ = false;
};

}  // namespace engine
