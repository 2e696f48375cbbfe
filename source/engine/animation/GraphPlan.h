#pragma once
#include "engine/animation/AnimatorGraph.h"

namespace engine {

// An AnimatorGraph as it is played: every name has been turned into an index, so a frame hashes and searches nothing.
// It points into the graph, which owns it.
struct GraphPlan {
  struct Parameter {
    int id = 0;
    ParameterKind kind = ParameterKind::Float;
    float first = 0;
  };
  struct Condition {
    std::size_t parameter = 0;
    const AnimatorCondition* test = nullptr;
  };
  struct Transition {
    std::size_t to = 0;
    bool atEnd = false;
    std::vector<Condition> when;
  };
  struct Motion {
    float at = 0;  // The value of the blend parameter at which it plays.
    std::size_t clip = 0;
  };
  struct State {
    int id = 0;
    const AnimatorState* authored = nullptr;
    std::optional<std::size_t> speedParameter, blendParameter;
    std::vector<Motion> motions;
    std::vector<Transition> transitions;  // Transitions from any state come first, then the state's own.
  };
  struct Layer {
    std::size_t leader = 0;  // The layer whose states this one plays: itself, or the one that it follows.
    float weight = 1;
    std::vector<State> states;
  };

  GraphPlan() = default;
  // Throws NotFoundError for a name that leads nowhere.
  explicit GraphPlan(const AnimatorGraphFields& authored);
  std::optional<std::size_t> parameterIndex(int id) const;
  std::optional<std::size_t> stateIndex(std::size_t layer, int id) const;
  const std::vector<State>& statesOf(std::size_t layer) const { return layers[layers[layer].leader].states; }

  std::vector<Parameter> parameters;
  std::vector<Layer> layers;
  std::vector<Ref<AnimationClip>> clips;  // Each clip and slot of the graph, once.

 private:
  Layer planLayer(const AnimatorLayer& authored);
  State planState(const AnimatorState& authored, const AnimatorLayer& layer);
  Transition planTransition(const AnimatorTransition& authored, const AnimatorLayer& layer) const;
  std::size_t requireParameter(const Text& name) const;
  std::size_t clipIndex(const Ref<AnimationClip>& clip, const Text& slot);

  std::vector<Owned<AnimationClip>> slots_;
};

}  // namespace engine
