/*
 * Moves the current clip of each enabled player forward once in every run of the loop hook, sets
 * its tracks and then calls the events it has passed. The time of a clip lives in seconds_ under
 * its index, and stopping erases it, which is the rewind. Tracks and events can call functions
 * that stop or change the clip in the middle of a step, so the step compares stops_ before it goes
 * on.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Callable.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::ClipPlayer, engine::Component, engine::ClipPlayerFields>;

namespace engine {
namespace {

EnabledList<ClipPlayer> clipPlayers;

std::string_view nameOfClip(const PlayerClip& each) {
  return each.name.empty() && each.clip ? std::string_view(each.clip->name()) : each.name.view();
}
float lengthOfClip(const PlayerClip& each) { return each.clip ? each.clip->length() : each.length; }
const List<AnimationEvent>& eventsOfClip(const PlayerClip& each) {
  return each.clip ? each.clip->events() : each.events;
}
const List<ClipTrack>& tracksOfClip(const PlayerClip& each) {
  return each.clip ? each.clip->tracks() : each.tracks;
}

}  // namespace

const LoopHook ClipPlayer::stepAll(LoopPlace::Animators, [] {
  clipPlayers.forEach([](ClipPlayer& player) {
    try {
      player.step();
    } catch (...) {
      // Without a current clip the next step returns at once, so a failing clip doesn't fail again
      // in every frame. The other players still get their step.
      player.stop();
      logError(std::current_exception(), "the clip player of \"" + player.object().name() + "\" failed",
               &player);
    }
  });
});

void ClipPlayer::validate() {
  for (const PlayerClip& clip : clips_) {
    for (const ClipTrack& track : tracksOfClip(clip)) track.check(object());
    for (const AnimationEvent& event : eventsOfClip(clip))
      if (!event.function.empty() && !CallableFunction::isOn(object(), event.function))
        throw NotFoundError("no component here has a Callable line for \"" + event.function + '"');
  }
}

void ClipPlayer::onEnabled() {
  clipPlayers.add(*this);
  // A clip that play() chose while the player was off is still in current_ and goes before the
  // default one.
  if (playsWhenEnabled_ && !current_) play();
}

void ClipPlayer::onDisabled() {
  clipPlayers.remove(*this);
  stop();
}

std::optional<std::size_t> ClipPlayer::find(std::string_view name) const {
  // When two clips share a name, the first one is found.
  for (std::size_t clip = 0; clip < clips_.size(); ++clip)
    if (nameOfClip(clips_[clip]) == name) return clip;
  return std::nullopt;
}

float ClipPlayer::length(std::string_view name) const {
  const auto clip = find(name);
  return clip ? lengthOfClip(clips_[*clip]) : 0;
}

void ClipPlayer::play(std::string_view name) {
  if (const auto clip = find(name)) play(*clip);
}

void ClipPlayer::play() {
  if (!clips_.empty()) play(std::size_t{0});
}

void ClipPlayer::play(std::size_t clip) {
  if (current_ == clip) return;
  stop();
  current_ = clip;
  moved_ = false;
  // Starts at 0, or at the time that setNormalizedTime() left for this clip, and shows that pose
  // before the first step.
  pose(clip, seconds_[clip]);
}

void ClipPlayer::stop() {
  if (!current_) return;
  seconds_.erase(*std::exchange(current_, std::nullopt));
  ++stops_;
}

void ClipPlayer::setSpeed(std::string_view name, float speed) {
  if (const auto clip = find(name)) clips_[*clip].speed = speed;
}

float ClipPlayer::normalizedTime(std::string_view name) const {
  const auto clip = find(name);
  return clip && seconds_.contains(*clip) ? inverseLerp(0, length(name), seconds_.at(*clip)) : 0;
}

void ClipPlayer::setNormalizedTime(std::string_view name, float time) {
  // Doesn't pose. A playing clip goes on from here in its next step, and the events between the
  // old and the new time are not called.
  if (const auto clip = find(name)) seconds_[*clip] = clamp01(time) * length(name);
}

void ClipPlayer::pose(std::string_view name, float normalizedTime) {
  if (const auto clip = find(name)) pose(*clip, normalizedTime * length(name));
}

void ClipPlayer::pose(std::size_t clip, float seconds) {
  for (const ClipTrack& track : tracksOfClip(clips_[clip])) track.apply(object(), seconds);
}

void ClipPlayer::step() {
  if (!current_) return;
  const std::size_t clip = *current_;
  const float way = (unscaled_ ? Loop::unscaledDelta() : Loop::delta()) * clips_[clip].speed;
  if (way == 0) return;
  const float length = lengthOfClip(clips_[clip]);
  // The end lies in the direction of play: the length when forwards, 0 when backwards. So a clip
  // without a loop that plays backwards from 0 ends in its first step, unless its time is set
  // first.
  const float from = seconds_[clip], end = way > 0 ? length : 0;
  const bool reachesEnd = std::abs(way) >= std::abs(end - from) || nearlyEqual(from + way, end);
  const bool wraps = reachesEnd && clips_[clip].loops;
  float to = reachesEnd ? end : from + way;
  // Carries what is left of the step into the next round. With length 1, going from 0.9 by 0.3
  // gives 0 + 0.2 = 0.2, and from 0.1 by -0.3 gives 1 - 0.2 = 0.8. The epsilon keeps fmod from
  // dividing by 0 when the clip has no length.
  if (wraps) to = length - end + std::fmod(from + way - end, std::max(length, epsilon));

  const int stopsBefore = stops_;
  seconds_[clip] = to;
  pose(clip, to);
  // The comparison must come first, because callEvents() reads current_, which a track's function
  // may have cleared. Only the first step after play() includes its starting time; later, that
  // moment was the end of the step before.
  if (stops_ != stopsBefore || !callEvents(from, wraps ? end : to, !std::exchange(moved_, true))) return;
  if (wraps)
    callEvents(length - end, to, true);
  else if (reachesEnd)
    stop();
}

bool ClipPlayer::callEvents(float from, float to, bool includingStart) {
  // Holds copies sorted by distance, so a backward step calls later times first: from 1 to 0.2,
  // the event at 0.9 comes before the one at 0.3.
  std::multimap<float, AnimationEvent> passed;  // by their distance from the start
  for (const AnimationEvent& event : eventsOfClip(clips_[*current_]))
    if (event.time == from ? includingStart
                           : std::min(from, to) <= event.time && event.time <= std::max(from, to))
      passed.emplace(std::abs(event.time - from), event);
  const int stopsBefore = stops_;
  for (const auto& [distance, event] : passed) {
    CallableFunction::callOn(object(), event.function,
                             {.object = event.object, .number = event.number, .text = event.text});
    if (stops_ != stopsBefore) return false;
  }
  return true;
}

}  // namespace engine
