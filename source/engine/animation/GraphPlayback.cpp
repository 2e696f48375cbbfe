/*
 * Moves the layers of a plan through their states and lists what happens for the caller. In
 * step(), a leading layer answers a pending play(), takes a transition or lets time pass, and a
 * following layer repeats its leader's entries. Queries read the leader's track through placeOf()
 * and stateOf(), so leader and followers agree on the state. The plan is only pointed to and must
 * outlive the playback.
 */
#include "engine/animation/GraphPlayback.h"

#include "engine/maths/Scalar.h"

namespace engine {

GraphPlayback::GraphPlayback(const GraphPlan& plan) : plan_(&plan), overrides_(plan.clips.size()) {
  restart();
}

void GraphPlayback::restart() {
  values_.clear();
  for (const GraphPlan::Parameter& parameter : plan_->parameters) values_.push_back(parameter.first);
  tracks_.clear();
  for (const GraphPlan::Layer& layer : plan_->layers) tracks_.push_back({.weight = layer.weight});
}

void GraphPlayback::set(int parameter, float value) {
  if (const auto index = plan_->parameterIndex(parameter)) values_[*index] = value;
}

float GraphPlayback::get(int parameter) const {
  const auto index = plan_->parameterIndex(parameter);
  return index ? values_[*index] : 0;
}

void GraphPlayback::play(std::size_t layer, std::size_t state, float normalizedTime) {
  // Only noted here: the next step() takes it up, and a second call before that replaces the
  // first. Asking a follower steers its leader.
  tracks_[plan_->layers[layer].leader].asked = Place{state, normalizedTime};
}

const AnimationClip* GraphPlayback::currentClip(std::size_t layer) const {
  const GraphPlan::State& state = stateOf(layer);
  if (state.motions.empty()) return nullptr;
  const float value = state.blendParameter ? values_[*state.blendParameter] : 0;
  const auto distance = [value](const GraphPlan::Motion& motion) { return std::abs(motion.at - value); };
  // The motion nearest to the blend value also gives the state its length in current(). On a tie
  // the one listed first wins.
  return clipOf(*std::ranges::min_element(state.motions, {}, distance));
}

GraphPlayback::Mixture GraphPlayback::mixture(std::size_t layer) const {
  const GraphPlan::State& state = stateOf(layer);
  if (!state.blendParameter) return {currentClip(layer)};
  const float value = values_[*state.blendParameter];
  const GraphPlan::Motion *below = nullptr, *above = nullptr;
  for (const GraphPlan::Motion& motion : state.motions) {
    if (motion.at <= value && (!below || motion.at > below->at)) below = &motion;
    if (motion.at > value && (!above || motion.at < above->at)) above = &motion;
  }
  // Outside the range of the motions, or exactly on one, a single clip is enough. Between motions
  // at 2 and 4, a value of 2.5 gives both clips and a share of 0.25.
  if (!below || !above || below->at == value) return {currentClip(layer)};
  return {clipOf(*below), clipOf(*above), inverseLerp(below->at, above->at, value)};
}

StateInfo GraphPlayback::current(std::size_t layer) const {
  const GraphPlan::State& state = stateOf(layer);
  const AnimationClip* clip = currentClip(layer);
  return {state.id, placeOf(layer).time, clip ? clip->length() : state.authored->length,
          state.authored->loops || (clip && clip->loops())};
}

void GraphPlayback::report(Happening::Kind kind, std::size_t layer, const AnimationEvent& event) {
  if (kind == Happening::Kind::ClipEvent || !stateOf(layer).authored->behaviours.empty())
    happenings_->push_back({kind, layer, placeOf(layer).state, current(layer), event});
}

void GraphPlayback::step(float seconds, bool wantsClipEvents, std::vector<Happening>& happenings) {
  happenings.clear();
  happenings_ = &happenings;
  wantsClipEvents_ = wantsClipEvents;
  for (std::size_t layer = 0; layer < tracks_.size(); ++layer)
    plan_->layers[layer].leader == layer ? stepLayer(layer, seconds) : repeatForFollower(layer);
  // Reset only after the last layer, and by index, so a trigger noted twice does no harm.
  for (const std::size_t trigger : usedTriggers_) values_[trigger] = 0;
  usedTriggers_.clear();
}

void GraphPlayback::stepLayer(std::size_t layer, float seconds) {
  Track& track = tracks_[layer];
  const bool begins = !std::exchange(track.begun, true);
  if (begins) report(Happening::Kind::Enter, layer);
  if (const auto asked = std::exchange(track.asked, std::nullopt)) {
    // Another state means Exit and Enter; the same state is only set to the asked time and gets an
    // Update.
    if (asked->state != track.place.state) return change(layer, *asked);
    track.place = *asked;
    return report(Happening::Kind::Update, layer);
  }
  if (takeTransition(layer) || begins) return;
  advance(layer, seconds);
  report(Happening::Kind::Update, layer);
  // The end may have been reached just now, so atEnd transitions needn't wait for the next step.
  // The earlier try returns if it takes one, so a layer takes at most one transition per step.
  if (track.place.time >= 1) takeTransition(layer);
}

void GraphPlayback::repeatForFollower(std::size_t layer) {
  const std::size_t leader = plan_->layers[layer].leader;
  // The count is fixed first because the loop appends to the list it reads. Clip events are left
  // out, or they would be reported twice.
  for (std::size_t i = 0, count = happenings_->size(); i < count; ++i) {
    const Happening& led = (*happenings_)[i];
    if (led.layer == leader && led.kind != Happening::Kind::ClipEvent)
      happenings_->push_back({led.kind, layer, led.state, led.info});
  }
}

bool GraphPlayback::takeTransition(std::size_t layer) {
  for (const GraphPlan::Transition& transition : stateOf(layer).transitions) {
    if (!isOpen(transition, tracks_[layer].place)) continue;
    for (const GraphPlan::Condition& condition : transition.when)
      if (plan_->parameters[condition.parameter].kind == ParameterKind::Trigger)
        usedTriggers_.push_back(condition.parameter);
    change(layer, {transition.to});
    return true;
  }
  return false;
}

bool GraphPlayback::isOpen(const GraphPlan::Transition& transition, const Place& from) const {
  if (transition.atEnd && from.time < 1) return false;
  for (const GraphPlan::Condition& condition : transition.when)
    if (!condition.test->holdsFor(values_[condition.parameter])) return false;
  return true;
}

void GraphPlayback::change(std::size_t layer, Place to) {
  // Exit must come before the new place is set and Enter after it, because report() reads the
  // state and its time from the track.
  report(Happening::Kind::Exit, layer);
  tracks_[layer].place = to;
  report(Happening::Kind::Enter, layer);
}

void GraphPlayback::advance(std::size_t layer, float seconds) {
  if (const auto speed = stateOf(layer).speedParameter) seconds *= values_[*speed];
  // Time never runs backwards: a speed of zero or below holds it still, and this form of the test
  // also stops NaN.
  if (!(seconds > 0)) return;
  Place& place = tracks_[layer].place;
  const Place before = place;
  const float length = current(layer).length;
  // Half a second of a two-second clip adds 0.25. A state without length gets 1 and is at its end
  // at once.
  place.time += length > 0 ? seconds / length : 1;
  place.moved = true;
  if (wantsClipEvents_) passEvents(layer, before, current(layer));
}

void GraphPlayback::passEvents(std::size_t layer, const Place& from, const StateInfo& now) {
  const AnimationClip* clip = currentClip(layer);
  const List<AnimationEvent>& events = clip ? clip->events() : stateOf(layer).authored->events;
  const float to = now.normalizedTime;
  const int firstPass = now.loops ? toInt(from.time) : 0, lastPass = now.loops ? toInt(to) : 0;
  std::multimap<float, const AnimationEvent*> passed;
  for (int pass = firstPass; pass <= lastPass; ++pass)
    for (const AnimationEvent& event : events) {
      // Event times are counted in passes: when a loop goes from 0.9 to 1.2, an event a tenth into
      // the clip lies at 1.1 in pass 1 and is found.
      const float time = static_cast<float>(pass) + inverseLerp(0, now.length, event.time);
      // Once time has moved, the start is left out, so an event on the border of two steps is
      // reported once. The first move includes it, or an event at time 0 would be lost.
      if ((from.moved ? time > from.time : time >= from.time) && time <= to) passed.emplace(time, &event);
    }
  for (const auto& [time, event] : passed) report(Happening::Kind::ClipEvent, layer, *event);
}

}  // namespace engine
