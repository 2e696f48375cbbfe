#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/animation/StateBehaviour.h"

namespace engine {

enum class ParameterKind : std::uint8_t { Float, Int, Bool, Trigger };

struct AnimatorParameter {
  Text name;
  ParameterKind kind = ParameterKind::Trigger;
  float value = 0;  // The initial value; 1 stands for true.
};

struct AnimatorCondition {
  enum class Test : std::uint8_t { Set, Clear, Greater, Less, Equal, NotEqual };
  Text parameter;
  Test is = Test::Set;
  float value = 0;  // What Greater, Less, Equal and NotEqual compare the parameter with.

  bool holdsFor(float present) const {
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
};

struct AnimatorTransition {
  Text to;
  bool atEnd = false;            // The transition waits until the state has played once.
  List<AnimatorCondition> when;  // All of these conditions must hold.
};

// A StateBehaviour as a file spells it: {"type": …} and the fields of that class.
class AuthoredBehaviour {
 public:
  std::unique_ptr<StateBehaviour> copy() const;  // Every animator works with a copy of its own.

  struct FieldType final : reflect::CustomType {
    void read(void* value, const Json& from, reflect::Context* context) const override;
    Json write(const void*, reflect::Context*) const override { return nullptr; }
    void copy(void* to, const void* from, reflect::Context*) const override;
  };

 private:
  std::shared_ptr<const StateBehaviour> original_;
};
inline constexpr AuthoredBehaviour::FieldType authoredBehaviourType;
constexpr reflect::Type describe(reflect::Tag<AuthoredBehaviour>) {
  return reflect::customType<AuthoredBehaviour>(authoredBehaviourType);
}

struct BlendedClip {
  float at = 0;
  Ref<AnimationClip> clip;
  Text slot;
};

// Plays the clip whose `at` is nearest to the parameter. When that is another clip than before, the state's
// time goes on. The pose of a figure is a mixture of the clips below and above the parameter.
struct AnimatorBlend {
  Text parameter;
  List<BlendedClip> clips;
};

// A state plays a clip, a slot or a blend. Without any of them, `length` and `events` stand in for a clip.
struct AnimatorState {
  Text name;
  Ref<AnimationClip> clip;
  Text slot;  // The name of an empty clip that the graph makes, for animators to override.
  AnimatorBlend blend;
  float length = 0;  // Seconds.
  List<AnimationEvent> events;
  bool loops = false;  // A state whose clip loops always loops, too.
  Text speedParameter;
  List<AnimatorTransition> transitions;
  List<AuthoredBehaviour> behaviours;
};

struct AnimatorLayer {
  List<AnimatorState> states;  // The layer begins in the first state.
  // These apply from any state and are tried before a state's own. One of them starts its own target again only if it
  // waits for a trigger or for the end.
  List<AnimatorTransition> transitions;
  float weight = 1;  // The initial weight.
  // An earlier layer whose states and times this one shares, in place of states of its own. It has its own
  // copies of their behaviours, which are told this layer's number.
  std::optional<std::uint32_t> follows;
};

struct AnimatorGraphFields {
  List<AnimatorParameter> parameters_;
  List<Text> slots_;  // Only slots that no state names have to be listed here.
  List<AnimatorLayer> layers_;
};

struct GraphPlan;

// The states of an Animator and the transitions between them. When several transitions are possible, the
// first one is taken.
//
// The name of each state is also a trigger that leads there from everywhere, unless a condition names that
// trigger or the parameter of that name is of another kind.
class AnimatorGraph : public Asset, AnimatorGraphFields {
 public:
  AnimatorGraph();
  ~AnimatorGraph() override;
  const GraphPlan& plan() const { return *plan_; }  // Has no layers when the file has errors.

 protected:
  void validate() override;

 private:
  const AnimatorParameter* findParameter(const Text& name) const;
  void addStateTriggers();

  std::unique_ptr<GraphPlan> plan_;
};

}  // namespace engine
