#include "engine/animation/AnimatorGraph.h"

#include <set>

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::AnimatorGraph, engine::Asset, engine::AnimatorGraphFields>;

namespace engine {
namespace {

List<AnimatorTransition> allTransitions(const AnimatorLayer& layer) {
  List<AnimatorTransition> all = layer.transitions;
  for (const AnimatorState& state : layer.states)
    std::ranges::copy(state.transitions, std::back_inserter(all));
  return all;
}

}  // namespace

bool AnimatorCondition::holdsFor(float present) const {
  switch (is) {
    case Test::Set: return present != 0;
    case Test::Clear: return present == 0;
    case Test::Greater: return present > value;
    case Test::Less: return present < value;
    case Test::Equal: return present == value;
    case Test::NotEqual: return present != value;
  }
  return false;
}

std::unique_ptr<StateBehaviour> AuthoredBehaviour::copy() const {
  auto made = reflect::create<StateBehaviour>(reflect::classOf(*original_));
  reflect::copyFields(*made, *original_);
  return made;
}

void AuthoredBehaviour::FieldType::read(void* value, const Json& from, reflect::Context* context) const {
  auto behaviour = reflect::create<StateBehaviour>(reflect::classNamed(from["type"].text()));
  Json fields = from;
  fields.object().erase("type");
  reflect::fillFields(*behaviour, fields, {.strict = true, .context = context});
  static_cast<AuthoredBehaviour*>(value)->original_ = std::move(behaviour);
}

void AuthoredBehaviour::FieldType::copy(void* to, const void* from, reflect::Context*) const {
  *static_cast<AuthoredBehaviour*>(to) = *static_cast<const AuthoredBehaviour*>(from);
}

std::optional<std::size_t> AnimatorLayer::indexOf(int stateHash) const {
  for (std::size_t i = 0; i < states.size(); ++i)
    if (nameHash(states[i].name) == stateHash) return i;
  return std::nullopt;
}

void AnimatorGraph::validate() {
  addStateTriggers();
  for (const AnimatorLayer& layer : layers_) check(layer);
}

const AnimatorParameter* AnimatorGraph::findParameter(const Text& name) const {
  const auto* found = std::ranges::find(parameters_, name, &AnimatorParameter::name);
  return found == parameters_.end() ? nullptr : found;
}

void AnimatorGraph::addStateTriggers() {
  std::set<Text> inConditions;
  for (const AnimatorLayer& layer : layers_)
    for (const AnimatorTransition& transition : allTransitions(layer))
      for (const AnimatorCondition& condition : transition.when) inConditions.insert(condition.parameter);

  for (AnimatorLayer& layer : layers_)
    for (const AnimatorState& state : layer.states) {
      if (!findParameter(state.name)) parameters_.push_back({state.name});
      if (findParameter(state.name)->kind == ParameterKind::Trigger && !inConditions.contains(state.name))
        layer.transitions.push_back({.to = state.name, .when = {AnimatorCondition{state.name}}});
    }
}

void AnimatorGraph::check(const AnimatorLayer& layer) const {
  const auto checkParameter = [this](const Text& name) {
    if (!findParameter(name)) throw NotFoundError("there is no parameter \"" + name + '"');
  };
  if (layer.states.empty()) throw NotFoundError("a layer has no states");
  for (const AnimatorState& state : layer.states)
    if (state.speedParameter) checkParameter(state.speedParameter);
  for (const AnimatorTransition& transition : allTransitions(layer)) {
    if (!layer.indexOf(nameHash(transition.to)))
      throw NotFoundError("there is no state \"" + transition.to + '"');
    for (const AnimatorCondition& condition : transition.when) checkParameter(condition.parameter);
  }
}

}  // namespace engine
