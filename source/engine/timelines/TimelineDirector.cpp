/*
 * Steps the enabled directors in the loop's timeline phase, and carries each play from one stop to
 * the next. play() makes a TimelinePlay, step() moves its time, and end() lets go of it. Clips can
 * call back into the director at any point, so pause(), setTime() and hold() only change state
 * that step() checks after each arrival. Functions that call into a play hold a shared pointer of
 * their own, since play_ may change meanwhile.
 */
#include "engine/timelines/TimelineDirector.h"

#include "engine/scene/Callable.h"
#include "engine/scene/EnabledList.h"
#include "engine/timelines/TimelinePlay.h"

template struct reflect::Class<engine::TimelineDirector, engine::Component, engine::DirectorFields>;

namespace engine {
namespace {

EnabledList<TimelineDirector> enabledDirectors;

// A cast for checking whether clips find the objects that they name.
struct CompleteCast final : Cast {
  explicit CompleteCast(const TimelineDirector& it) : director(it) {}
  // Returns null even for a known name, as check() throws its copies away; only the exception
  // matters.
  SceneObject* find(const Text& name) const override {
    if (!director.cast.contains(name)) throw NotFoundError("nobody in the cast is called \"" + name + '"');
    return nullptr;
  }
  const TimelineDirector& director;
};

}  // namespace

const LoopHook TimelineDirector::stepAll_(LoopPlace::Timelines, [] {
  enabledDirectors.forEach([](TimelineDirector& director) { director.step(Loop::delta()); });
});

TimelineDirector::TimelineDirector() = default;
TimelineDirector::~TimelineDirector() = default;

void TimelineDirector::validate() {
  if (const auto* authored = dynamic_cast<const Timeline*>(timeline.get())) check(*authored);
}

void TimelineDirector::check(const Timeline& authored) const {
  CompleteCast members(*this);
  // Muted tracks are checked as well, since allTracks() doesn't leave them out.
  for (const std::shared_ptr<Track>& track : authored.allTracks()) {
    for (const TimelineClip& clip : track->clips) clip.copyBehaviour(members);
    for (const TimelineMarker& marker : track->markers)
      if (!marker.function.empty() && !CallableFunction::isOn(object(), marker.function))
        throw NotFoundError("no component here has a Callable line for \"" + marker.function + '"');
  }
}

void TimelineDirector::onEnabled() {
  enabledDirectors.add(*this);
  if (playOnAwake) play();
}

void TimelineDirector::onDisabled() {
  enabledDirectors.remove(*this);
  end();
}

void TimelineDirector::play(Ref<Asset> other) {
  timeline = std::move(other);
  play();
}

void TimelineDirector::play() {
  // Comes before the test for a script, so even without one the old play is over and the time is
  // back at the start.
  end();
  const auto* script = dynamic_cast<const Timeline*>(timeline.get());
  if (!script || !activeAndEnabled()) return;
  speed = 1;
  holds_ = 0;
  hasJumped_ = isPaused_ = false;
  const auto begun = play_ = std::make_shared<TimelinePlay>(*this, *script);
  // play_ is already set, so a clip that starts another play from here replaces this one, and
  // begun keeps this one alive until the call returns.
  begun->begin();
}

void TimelineDirector::end() {
  time_ = initialTime;
  // Empties play_ before the clips are called, so code that runs in their onClipPaused finds no
  // play here and can't end it twice.
  if (const auto ended = std::exchange(play_, nullptr)) ended->end();
}

void TimelineDirector::pause() { isPaused_ = true; }

void TimelineDirector::setTime(double seconds) {
  time_ = seconds;
  hasJumped_ = true;
}

void TimelineDirector::hold() { ++holds_; }
// Stops at 0, so one release too many doesn't cancel a later hold.
void TimelineDirector::release() { holds_ = std::max(holds_ - 1, 0); }

void TimelineDirector::bind(const std::shared_ptr<Track>& track, Ref<SceneObject> object) {
  std::erase_if(bindings_, [&](const Binding& each) { return each.track == track; });
  bindings_.push_back({track, std::move(object)});
}

SceneObject* TimelineDirector::boundTo(const std::shared_ptr<Track>& track) const {
  const auto bound = std::ranges::find(bindings_, track, &Binding::track);
  // A binding wins even if its object is null; the cast is asked only for tracks without a
  // binding.
  if (bound != bindings_.end()) return bound->object.get();
  const Ref<SceneObject>* member = cast.find(track->name());
  return member ? member->get() : nullptr;
}

// With a time_ of 1, a goal of 1.5 and a clip that ends at 1.2, this arrives at 1, 1.2 and 1.5.
// While held it arrives once without moving, so the entered clips are still called.
void TimelineDirector::step(double seconds) {
  const std::shared_ptr<TimelinePlay> present = play_;  // A clip may end it or start another one.
  if (!present) return;
  const auto goesOn = [&] { return play_ == present && !isPaused_ && !hasJumped_ && !isHeld(); };
  const double goal = time_ + seconds * speed;
  present->beginFrame();
  while (!isPaused_) {
    present->arrive(time_, std::exchange(hasJumped_, false));
    // After a jump time_ is already the new time. Leaving here keeps it from being overwritten,
    // and the next frame arrives there.
    if (!goesOn() || time_ >= goal) break;
    const double stop = present->nextStop(time_, goal);
    present->move(stop - time_);
    // Takes over the stop itself instead of adding to time_, so rounding can't put the time just
    // beside a clip's border.
    time_ = stop;
  }
  // A hold at the very end keeps the play alive until it is released.
  if (goesOn() && time_ >= present->length()) end();
  if (play_ == present && isPaused_) present->leaveClips();
}

}  // namespace engine
