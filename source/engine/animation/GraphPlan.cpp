/*
 * Turns an authored animator graph into the index-based plan that playback runs on. The
 * constructor works through parameters, slots and layers, and planLayer, planState and
 * planTransition descend from there to states, motions and conditions. States look up parameters,
 * and a following layer looks up earlier layers, so this order must stay. A name without a target
 * or a layer that can't be planned ends construction with NotFoundError.
 */
#include "engine/animation/GraphPlan.h"

#include "engine/animation/NameHash.h"

namespace engine {
namespace {

template <class Range, class Value, class Projection>
std::optional<std::size_t> positionOf(const Range& range, const Value& value, Projection projection) {
  const auto found = std::ranges::find(range, value, projection);
  if (found == range.end()) return std::nullopt;
  return static_cast<std::size_t>(found - range.begin());
}

}  // namespace

std::optional<std::size_t> GraphPlan::stateIndex(std::size_t layer, int id) const {
  return positionOf(statesOf(layer), id, &State::id);
}

std::optional<std::size_t> GraphPlan::parameterIndex(int id) const {
  return positionOf(parameters, id, &Parameter::id);
}

GraphPlan::GraphPlan(const AnimatorGraphFields& authored) {
  for (const AnimatorParameter& each : authored.parameters_)
    parameters.push_back({nameHash(each.name), each.kind, each.value});
  // Slots come before the layers, so they take the first clip indices in their authored order,
  // whether or not a state plays them.
  for (const Text& slot : authored.slots_) clipIndex(nullptr, slot);
  for (const AnimatorLayer& layer : authored.layers_) layers.push_back(planLayer(layer));
}

GraphPlan::Layer GraphPlan::planLayer(const AnimatorLayer& authored) {
  // The present layers.size() is the index this layer gets when the constructor appends it, so a
  // layer that follows none leads itself.
  Layer layer{.leader = authored.follows.value_or(layers.size()), .weight = authored.weight};
  if (authored.follows) {
    // A follower's own states stay empty, so this also refuses to follow a follower, and
    // statesOf() needs only one hop to the leader. Layer 2 may follow layer 0, but not itself,
    // since 2 >= 2.
    if (layer.leader >= layers.size() || layers[layer.leader].states.empty() || !authored.states.empty())
      throw NotFoundError("a layer that follows must have no states, and name an earlier one that has some");
    return layer;
  }
  if (authored.states.empty()) throw NotFoundError("a layer has no states");
  for (const AnimatorState& state : authored.states) layer.states.push_back(planState(state, authored));
  return layer;
}

GraphPlan::State GraphPlan::planState(const AnimatorState& authored, const AnimatorLayer& layer) {
  State state{.id = nameHash(authored.name), .authored = &authored};
  if (authored.speedParameter) state.speedParameter = requireParameter(authored.speedParameter);
  if (authored.clip || authored.slot) state.motions.push_back({0, clipIndex(authored.clip, authored.slot)});
  if (authored.blend.parameter) state.blendParameter = requireParameter(authored.blend.parameter);
  for (const BlendedClip& each : authored.blend.clips)
    state.motions.push_back({each.at, clipIndex(each.clip, each.slot)});

  // Without a trigger or an end to wait for, a transition would start its own state again in every frame.
  const auto isTrigger = [this](const Condition& each) {
    return parameters[each.parameter].kind == ParameterKind::Trigger;
  };
  // These go in first because takeTransition() takes the first open one, so they win over the
  // state's own.
  for (const AnimatorTransition& fromAny : layer.transitions) {
    Transition transition = planTransition(fromAny, layer);
    if (fromAny.to != authored.name || transition.atEnd || std::ranges::any_of(transition.when, isTrigger))
      state.transitions.push_back(std::move(transition));
  }
  for (const AnimatorTransition& own : authored.transitions)
    state.transitions.push_back(planTransition(own, layer));
  return state;
}

GraphPlan::Transition GraphPlan::planTransition(const AnimatorTransition& authored,
                                                const AnimatorLayer& layer) const {
  // Searches the authored states, not the planned ones, so a transition may lead to a state that
  // is planned later. Both lists have the same order, so the index fits both.
  const auto to = positionOf(layer.states, authored.to, &AnimatorState::name);
  if (!to) throw NotFoundError("there is no state \"" + authored.to + '"');
  Transition transition{.to = *to, .atEnd = authored.atEnd};
  for (const AnimatorCondition& each : authored.when)
    transition.when.push_back({requireParameter(each.parameter), &each});
  return transition;
}

std::size_t GraphPlan::requireParameter(const Text& name) const {
  const auto index = parameterIndex(nameHash(name));
  if (!index) throw NotFoundError("there is no parameter \"" + name + '"');
  return *index;
}

std::size_t GraphPlan::clipIndex(const Ref<AnimationClip>& clip, const Text& slot) {
  AnimationClip* wanted = clip.get();
  if (!wanted) {
    // A slot becomes an empty clip made once per name. States that name the same slot share it,
    // and slots_ owns it.
    const auto known = positionOf(slots_, slot.view(), [](const auto& each) { return each->name(); });
    wanted = known ? slots_[*known].get() : slots_.emplace_back(new AnimationClip).get();
    wanted->setName(slot);
  }
  // A clip object has one index, so an override set for it applies in every state that plays it.
  if (const auto known = positionOf(clips, wanted, &Ref<AnimationClip>::get)) return *known;
  clips.emplace_back(wanted);
  return clips.size() - 1;
}

}  // namespace engine
