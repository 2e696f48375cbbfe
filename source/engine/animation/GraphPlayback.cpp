#include "engine/animation/GraphPlayback.h"

#include "engine/maths/Scalar.h"

namespace engine {

using enum GraphPlayback::Happening::Kind;

GraphPlayback::GraphPlayback(const AnimatorGraph& graph) : graph_(&graph), tracks_(graph.layers().size()) {
  for (const AnimatorParameter& parameter : graph.parameters())
    values_[nameHash(parameter.name)] = parameter.value;
}

void GraphPlayback::set(int parameter, float value) {
  if (values_.contains(parameter)) values_[parameter] = value;
}

float GraphPlayback::get(int parameter) const {
  return values_.contains(parameter) ? values_.at(parameter) : 0;
}

void GraphPlayback::play(std::size_t layer, std::size_t state, float normalizedTime) {
  tracks_[layer].asked = Place{state, normalizedTime};
}

const AnimatorState& GraphPlayback::stateOf(std::size_t layer) const {
  return graph_->layers()[layer].states[tracks_[layer].place.state];
}

StateInfo GraphPlayback::current(std::size_t layer) const {
  const AnimatorState& state = stateOf(layer);
  return {nameHash(state.name), tracks_[layer].place.time, state.playedLength(), state.loops};
}

void GraphPlayback::report(Happening::Kind kind, std::size_t layer, const AnimationEvent& event) {
  if (kind == ClipEvent || !stateOf(layer).behaviours.empty())
    happenings_.push_back({kind, layer, tracks_[layer].place.state, current(layer), event});
}

std::vector<GraphPlayback::Happening> GraphPlayback::step(float seconds) {
  for (std::size_t layer = 0; layer < tracks_.size(); ++layer) stepLayer(layer, seconds);
  for (const int used : std::exchange(usedParameters_, {}))
    for (const AnimatorParameter& parameter : graph_->parameters())
      if (parameter.kind == ParameterKind::Trigger && nameHash(parameter.name) == used) set(used, 0);
  return std::exchange(happenings_, {});
}

void GraphPlayback::stepLayer(std::size_t layer, float seconds) {
  Track& track = tracks_[layer];
  const bool begins = !std::exchange(track.begun, true);
  if (begins) report(Enter, layer);
  if (const auto asked = std::exchange(track.asked, std::nullopt)) {
    if (asked->state != track.place.state) return change(layer, *asked);
    track.place = *asked;
    return report(Update, layer);
  }
  if (takeTransition(layer) || begins) return;
  advance(layer, seconds);
  report(Update, layer);
  takeTransition(layer);  // it may have come to its end
}

bool GraphPlayback::takeTransition(std::size_t layer) {
  const AnimatorLayer& authored = graph_->layers()[layer];
  for (const auto* transitions : {&authored.transitions, &stateOf(layer).transitions})
    for (const AnimatorTransition& transition : *transitions) {
      if (!isOpen(transition, tracks_[layer].place)) continue;
      const auto to = authored.indexOf(nameHash(transition.to));
      if (!to) continue;
      for (const AnimatorCondition& condition : transition.when)
        usedParameters_.push_back(nameHash(condition.parameter));
      change(layer, {*to});
      return true;
    }
  return false;
}

bool GraphPlayback::isOpen(const AnimatorTransition& transition, const Place& from) const {
  const auto holds = [this](const AnimatorCondition& each) {
    return each.holdsFor(get(nameHash(each.parameter)));
  };
  return (!transition.atEnd || from.time >= 1) && std::ranges::all_of(transition.when, holds);
}

void GraphPlayback::change(std::size_t layer, Place to) {
  report(Exit, layer);
  tracks_[layer].place = to;
  report(Enter, layer);
}

void GraphPlayback::advance(std::size_t layer, float seconds) {
  const AnimatorState& state = stateOf(layer);
  if (state.speedParameter) seconds *= get(nameHash(state.speedParameter));
  if (seconds <= 0) return;
  Place& place = tracks_[layer].place;
  const Place before = place;
  place.time += state.playedLength() > 0 ? seconds / state.playedLength() : 1;
  place.moved = true;
  passEvents(layer, before, place.time);
}

void GraphPlayback::passEvents(std::size_t layer, const Place& from, float to) {
  const AnimatorState& state = stateOf(layer);
  const int firstPass = state.loops ? toInt(from.time) : 0, lastPass = state.loops ? toInt(to) : 0;
  std::multimap<float, const AnimationEvent*> passed;
  for (int pass = firstPass; pass <= lastPass; ++pass)
    for (const AnimationEvent& event : state.playedEvents()) {
      const float time = static_cast<float>(pass) + inverseLerp(0, state.playedLength(), event.time);
      if ((from.moved ? time > from.time : time >= from.time) && time <= to) passed.emplace(time, &event);
    }
  for (const auto& [time, event] : passed) report(ClipEvent, layer, *event);
}

}  // namespace engine
