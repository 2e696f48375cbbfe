#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/animation/NameHash.h"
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

  bool holdsFor(float present) const;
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

struct AnimatorState {
  Text name;
  Ref<AnimationClip> clip;
  float length = 0;  // seconds; this and the events stand in for a clip
  List<AnimationEvent> events;
  bool loops = false;
  Text speedParameter;
  List<AnimatorTransition> transitions;
  List<AuthoredBehaviour> behaviours;

  float playedLength() const { return clip ? clip->length() : length; }
  const List<AnimationEvent>& playedEvents() const { return clip ? clip->events() : events; }
};

struct AnimatorLayer {
  List<AnimatorState> states;  // The layer begins in the first state.
  // These apply from any state, even their own target, and are tried before a state's own.
  List<AnimatorTransition> transitions;

  std::optional<std::size_t> indexOf(int stateHash) const;
};

struct AnimatorGraphFields {
  List<AnimatorParameter> parameters_;
  List<AnimatorLayer> layers_;
};

// The states of an Animator and the ways between them. Of the transitions that are open the first one is taken.
//
// Each state's name is also a trigger that leads there from everywhere, unless a condition names that trigger or
// the parameter of that name is of another kind.
class AnimatorGraph : public Asset, AnimatorGraphFields {
 public:
  const List<AnimatorParameter>& parameters() const { return parameters_; }
  const List<AnimatorLayer>& layers() const { return layers_; }

 protected:
  void validate() override;

 private:
  const AnimatorParameter* findParameter(const Text& name) const;
  void addStateTriggers();
  void check(const AnimatorLayer& layer) const;
};

}  // namespace engine
