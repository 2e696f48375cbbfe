/*
 * Completes an authored graph and builds the plan that plan() hands out, and reads and copies the
 * behaviours written in its states. Validation first adds the triggers named after states and
 * their transitions, then makes the plan, which therefore contains them too. Behaviours are kept
 * as constant originals, from which copy() makes new ones.
 */
#include "engine/animation/AnimatorGraph.h"

#include <set>

#include "engine/animation/GraphPlan.h"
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

std::unique_ptr<StateBehaviour> AuthoredBehaviour::copy() const {
  auto made = reflect::create<StateBehaviour>(reflect::classOf(*original_));
  reflect::copyFields(*made, *original_);
  return made;
}

void AuthoredBehaviour::FieldType::read(void* value, const Json& from, reflect::Context* context) const {
  auto behaviour = reflect::create<StateBehaviour>(reflect::classNamed(from["type"].text()));
  // "type" picks the class and is no field of it, so it leaves a copy of the JSON before the
  // strict fill.
  Json fields = from;
  fields.object().erase("type");
  reflect::fillFields(*behaviour, fields, {.strict = true, .context = context});
  static_cast<AuthoredBehaviour*>(value)->original_ = std::move(behaviour);
}

void AuthoredBehaviour::FieldType::copy(void* to, const void* from, reflect::Context*) const {
  *static_cast<AuthoredBehaviour*>(to) = *static_cast<const AuthoredBehaviour*>(from);
}

AnimatorGraph::AnimatorGraph() : plan_(std::make_unique<GraphPlan>()) {}
// Defined here because deleting the plan needs the whole GraphPlan, which the header only
// declares.
AnimatorGraph::~AnimatorGraph() = default;

void AnimatorGraph::validate() {
  addStateTriggers();
  *plan_ = GraphPlan(static_cast<const AnimatorGraphFields&>(*this));
}

const AnimatorParameter* AnimatorGraph::findParameter(const Text& name) const {
  const auto* found = std::ranges::find(parameters_, name, &AnimatorParameter::name);
  return found == parameters_.end() ? nullptr : found;
}

void AnimatorGraph::addStateTriggers() {
  // Collected before anything is added. A second run over the same lists finds its own transitions
  // here and adds no more.
  std::set<Text> inConditions;
  for (const AnimatorLayer& layer : layers_)
    for (const AnimatorTransition& transition : allTransitions(layer))
      for (const AnimatorCondition& condition : transition.when) inConditions.insert(condition.parameter);

  for (AnimatorLayer& layer : layers_)
    for (const AnimatorState& state : layer.states) {
      if (!findParameter(state.name)) parameters_.push_back({state.name});
      // Looks the parameter up again, since push_back may have moved the list.
      if (findParameter(state.name)->kind == ParameterKind::Trigger && !inConditions.contains(state.name))
        layer.transitions.push_back({.to = state.name, .when = {AnimatorCondition{state.name}}});
    }
}

}  // namespace engine
