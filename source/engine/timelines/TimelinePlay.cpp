/*
 * Turns the tracks that aren't muted into cues with their own copies of the behaviours, and calls
 * these as time moves. The director calls beginFrame() first in a step, and then alternates
 * arrive() with move(). Two clocks run side by side: the play head given to arrive() decides which
 * clips are entered, while played_ yields the seconds that clips are told. The flags of cues and
 * markers change before the callback that they guard, because a callback may end the play in the
 * middle of a loop.
 */
#include "engine/timelines/TimelinePlay.h"

#include "engine/core/TypeName.h"
#include "engine/scene/Callable.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

struct DirectorsCast final : Cast {
  explicit DirectorsCast(const TimelineDirector& it) : director(it) {}
  SceneObject* find(const Text& name) const override {
    const Ref<SceneObject>* member = director.cast.find(name);
    return member ? member->get() : nullptr;
  }
  const TimelineDirector& director;
};

// The end is excluded: of two clips from 1 to 2 and from 2 to 3, only the second covers 2.
bool covers(const TimelineClip& clip, double time) { return clip.start <= time && time < clip.end(); }

}  // namespace

TimelinePlay::TimelinePlay(TimelineDirector& director, const Timeline& timeline)
    : director_(&director), length_(timeline.length()) {
  addCues(director, timeline.rootTracks());
}

void TimelinePlay::addCues(TimelineDirector& director, const List<std::shared_ptr<Track>>& tracks) {
  DirectorsCast cast(director);
  for (const std::shared_ptr<Track>& track : tracks) {
    if (track->muted) continue;
    for (const TimelineMarker& marker : track->markers) markers_.push_back({marker});
    for (const TimelineClip& clip : track->clips) {
      // The cue points into the track's own list of clips, so that list must not change while the
      // play lasts.
      const Cue& cue = cues_.emplace_back(track, &clip, clip.copyBehaviour(cast));
      cue.behaviour->director_ = &director;
      cue.behaviour->length_ = clip.length;
    }
    addCues(director, track->tracks);
  }
}

template <class Callback, class... A>
void TimelinePlay::call(const Cue& cue, Callback callback, A... arguments) const {
  ClipBehaviour& clip = *cue.behaviour;
  // Failures are logged here, so one clip that throws doesn't keep the others from being called.
  try {
    (clip.*callback)(arguments...);
  } catch (...) {
    logError(std::current_exception(),
             "a " + typeName(typeid(clip)) + " of the track \"" + cue.track->name() + "\" failed",
             director_.get());
  }
}

void TimelinePlay::begin() {
  for (const Cue& cue : cues_) call(cue, &ClipBehaviour::onGraphStart);
  // Puts the clips into their state of not being played before any is entered. An onClipPaused
  // therefore has to cope with coming before the first onClipStarted.
  for (const Cue& cue : cues_) call(cue, &ClipBehaviour::onClipPaused);
}

void TimelinePlay::end() {
  // Stops the loops of an arrive() that may still be running further up the stack.
  isOver_ = true;
  for (const Cue& cue : cues_) cue.behaviour->director_ = nullptr;
  leaveClips();
}

double TimelinePlay::nextStop(double after, double latest) const {
  const auto consider = [&](double time) {
    // Strictly later, or step() would never get past a border on which it stands. From 1 with a
    // latest of 1.5, a clip from 0.8 to 1.2 gives 1.2.
    if (time > after) latest = std::min(latest, time);
  };
  for (const Cue& cue : cues_) {
    consider(cue.clip->start);
    consider(cue.clip->end());
  }
  for (const Marker& each : markers_) consider(each.marker.time);
  return latest;
}

void TimelinePlay::beginFrame() {
  for (Cue& cue : cues_) cue.isCalled = false;
}

void TimelinePlay::passMarkers(double time) {
  for (Marker& each : markers_) {
    if (isOver_) return;
    // A jump from 1 to 5 also calls the markers between, in the order of the tracks rather than of
    // time. A marker once passed stays so after a jump back.
    if (time < each.marker.time || std::exchange(each.isPassed, true) || each.marker.function.empty())
      continue;
    try {
      CallableFunction::callOn(director_->object(), each.marker.function, {});
    } catch (...) { logError(std::current_exception(), "a timeline's marker failed", director_.get()); }
  }
}

void TimelinePlay::arrive(double time, bool hasJumped) {
  passMarkers(time);
  // Clips that are over are left before new ones are entered, so the cleanup of the old comes
  // before the start of the new.
  for (Cue& cue : cues_)
    if (!covers(*cue.clip, time)) leave(cue);
  if (isOver_) return;

  const bool entersClips = hasJumped || !director_->isHeld();  // A clip that was just left may hold the time.
  for (Cue& cue : cues_) {
    if (isOver_) return;
    // A jump within a clip that is already entered doesn't start it again.
    if (!entersClips || cue.isEntered || !covers(*cue.clip, time)) continue;
    cue.isEntered = true;
    cue.isCalled = false;
    cue.calledAt = played_;
    call(cue, &ClipBehaviour::onClipStarted);
  }
  for (Cue& cue : cues_) {
    if (isOver_) return;
    if (!cue.isEntered || std::exchange(cue.isCalled, true)) continue;
    // A clip entered when played_ is 1.2 gets 0 seconds at once. If that frame goes on to 1.5, its
    // call in the next frame gets 0.3.
    const auto seconds = static_cast<float>(played_ - std::exchange(cue.calledAt, played_));
    call(cue, &ClipBehaviour::onFrame, seconds, director_->boundTo(cue.track));
  }
}

void TimelinePlay::leave(Cue& cue) {
  // Clearing the flag first limits onClipPaused to one call for each entry, even if that call ends
  // the play.
  if (std::exchange(cue.isEntered, false)) call(cue, &ClipBehaviour::onClipPaused);
}

void TimelinePlay::leaveClips() {
  for (Cue& cue : cues_) leave(cue);
}

}  // namespace engine
