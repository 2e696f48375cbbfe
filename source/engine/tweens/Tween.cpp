/*
 * Plays tweens from a list of shared playback states, which a loop hook advances by the frame's
 * time before it removes those that have ended. Time is spent first on the delay, then on the
 * parts in order, then on the tween's own length, and what a finished part leaves over goes to the
 * next one. append() moves a tween from the list into its sequence, so that it isn't advanced
 * twice. Handles share the state by pointer, and kill() and complete() work on it at once, outside
 * the frame's pass.
 */
#include "engine/tweens/Tween.h"

#include <deque>
#include <limits>

namespace engine {

// A sequence is a tween without a length that first plays its parts. A pause is a tween without a value.
class Tween::Playback {
 public:
  // Stays infinite when delays and lengths are subtracted, so one advance() can finish a sequence
  // of any length.
  static constexpr double toTheEnd = std::numeric_limits<double>::infinity();

  Ref<const Tracked> target;
  double delay = 0, duration = 0;
  std::variant<Ease, Curve> ease = Ease::OutQuad;
  std::function<Apply()> begin;
  Callback onUpdated, onCompleted, onKilled;
  std::deque<std::shared_ptr<Playback>> parts;
  bool isCall = false;

  bool active() const { return !ended_ && target; }
  double advance(double seconds);  // answers the time that it has not used
  void kill();

  static inline std::vector<std::shared_ptr<Playback>> running;  // parts of sequences are not listed

 private:
  double advanceParts(double seconds);
  void show(float time);
  static void advanceAll();
  static const LoopHook hooks[];

  double elapsed_ = 0;
  Apply apply_;
  bool ended_ = false;
};

const LoopHook Tween::Playback::hooks[] = {{LoopPlace::Tweens, &advanceAll},
                                           {LoopPlace::ShutDownTasks, [] { running.clear(); }}};

// The loop walks a copy, because callbacks may add to `running` or, through append(), erase from
// it.
void Tween::Playback::advanceAll() {
  // Tweens that callbacks start wait for the next frame.
  for (const std::shared_ptr<Playback>& each : std::vector(running)) {
    try {
      each->advance(Loop::delta());
    } catch (...) {
      // Ended, so that whatever threw isn't called again in the next frame. A failing part ends
      // its whole sequence, as the exception passes through it to here.
      each->ended_ = true;
      logError(std::current_exception(), "a tween failed", each->target.get());
    }
  }
  std::erase_if(running, [](const auto& each) { return !each->active(); });
}

double Tween::Playback::advance(double seconds) {
  if (!active()) return seconds;
  if (seconds < delay) {
    delay -= seconds;
    return 0;
  }
  // The exchange clears the delay so that it is subtracted once: 0.5 s against a delay of 0.3 s
  // leaves 0.2 s, and later calls keep all their time.
  seconds = advanceParts(seconds - std::exchange(delay, 0));
  if (!parts.empty() || !active()) return 0;

  elapsed_ += seconds;
  // Lengths and frame times are floats: five frames of 0.1 s are to end a tween of 0.5 s.
  const bool arrives = elapsed_ >= duration * (1 - 1e-6);
  // A duration of 0 arrives at once, so it is not divided by.
  show(arrives ? 1 : static_cast<float>(elapsed_ / duration));
  if (!arrives || !active()) return 0;
  // Set before the callback, so that kill() or complete() called from there does nothing.
  ended_ = true;
  if (onCompleted && !(isCall && seconds == toTheEnd)) onCompleted();
  // A part of 0.5 s that has run for 0.4 s and gets 0.2 s more returns 0.1 s.
  return std::max(elapsed_ - duration, 0.0);
}

double Tween::Playback::advanceParts(double seconds) {
  while (!parts.empty() && active()) {
    const std::shared_ptr<Playback> part = parts.front();
    seconds = part->advance(seconds);
    if (part->active()) break;
    // Erased by value, because a callback may have killed this sequence and emptied `parts`, and
    // pop_front() needs an element.
    std::erase(parts, part);
  }
  return seconds;
}

void Tween::Playback::show(float time) {
  if (begin) apply_ = std::exchange(begin, {})();
  // Sequences, pauses and calls have no `begin`, so they stop here and don't reach onUpdated.
  if (!apply_) return;
  const Curve* curve = std::get_if<Curve>(&ease);
  apply_(curve ? curve->at(time) : eased(std::get<Ease>(ease), time));
  if (onUpdated) onUpdated();
}

void Tween::Playback::kill() {
  if (!active()) return;
  ended_ = true;
  // The parts are told before the sequence itself. Those that have finished were already taken
  // out, so their onKilled isn't called.
  for (const std::shared_ptr<Playback>& part : std::exchange(parts, {})) part->kill();
  if (onKilled) onKilled();
}

Tween Tween::start(const Tracked& target, float seconds, std::function<Apply()> begin) {
  Tween tween;
  tween.playback_ = Playback::running.emplace_back(std::make_shared<Playback>());
  tween.playback_->target = &target;
  tween.playback_->duration = std::max(seconds, 0.0f);
  tween.playback_->begin = std::move(begin);
  return tween;
}

Tween Tween::sequence(const Tracked& target) { return start(target, 0, {}); }

Tween& Tween::append(const Tween& part) {
  if (!active() || !part.active()) return *this;
  std::erase(Playback::running, part.playback_);
  playback_->parts.push_back(part.playback_);
  return *this;
}

Tween& Tween::appendPause(float seconds) {
  return active() ? append(start(*playback_->target, seconds, {})) : *this;
}

Tween& Tween::appendCall(Callback call) {
  if (!active()) return *this;
  Tween part = start(*playback_->target, 0, {}).onCompleted(std::move(call));
  part.playback_->isCall = true;
  return append(part);
}

Tween& Tween::delay(float seconds) {
  if (playback_) playback_->delay = std::max(seconds, 0.0f);
  return *this;
}

Tween& Tween::ease(Ease ease) {
  if (playback_) playback_->ease = ease;
  return *this;
}

Tween& Tween::ease(Curve curve) {
  if (playback_) playback_->ease = std::move(curve);
  return *this;
}

Tween& Tween::onUpdated(Callback callback) {
  if (playback_) playback_->onUpdated = std::move(callback);
  return *this;
}

Tween& Tween::onCompleted(Callback callback) {
  if (playback_) playback_->onCompleted = std::move(callback);
  return *this;
}

Tween& Tween::onKilled(Callback callback) {
  if (playback_) playback_->onKilled = std::move(callback);
  return *this;
}

bool Tween::active() const { return playback_ && playback_->active(); }

// kill() and complete() hold a copy of the pointer, because a callback may overwrite this handle.
void Tween::kill() const {
  if (const auto playback = playback_) playback->kill();
}

void Tween::complete() const {
  if (const auto playback = playback_) playback->advance(Playback::toTheEnd);
}

}  // namespace engine
