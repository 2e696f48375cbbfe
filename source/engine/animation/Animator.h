#pragma once
#include "engine/animation/GraphPlayback.h"
#include "engine/scene/Component.h"

namespace engine {

struct AnimatorFields {
  Ref<AnimatorGraph> graph;  // not to be changed once it is in use
  float speed = 1;
  bool unscaled = false;  // it plays in real time, also while the game is paused
  // Whether the events of clips call the Callable functions of the components on its object.
  bool clipEvents = true;
};

// Plays the states of an authored graph, once in each frame. States and parameters are known by nameHash(); a
// parameter that the graph lacks is ignored. Nothing is posed or moved: it keeps the time, and calls behaviours and
// clip events.
//
// While it is disabled it stands still. When its object is switched off it goes back to the first states and the
// parameters' first values.
class Animator : public Component, public AnimatorFields {
 public:
  struct Parameter {
    int id = 0;
    ParameterKind kind = ParameterKind::Float;
  };
  std::vector<Parameter> parameters() const;
  void setFloat(int id, float value);
  void setInt(int id, int value) { setFloat(id, static_cast<float>(value)); }
  void setBool(int id, bool value) { setInt(id, value); }
  void setTrigger(int id) { setBool(id, true); }  // The trigger stays set until a transition uses it.
  void resetTrigger(int id) { setBool(id, false); }

  int layerCount() const;
  bool hasState(int layer, int state) const;
  StateInfo current(int layer) const;  // all zero for a layer that it lacks
  // At its next step, without a transition. The state that is playing is not entered again.
  void play(int state, int layer, float normalizedTime);

  // Its own copies of the graph's behaviours of a class. They live as long as it does.
  template <std::derived_from<StateBehaviour> T>
  std::vector<T*> behaviours() {
    std::vector<T*> found;
    for (const Behaviour& each : ownBehaviours())
      if (auto* match = dynamic_cast<T*>(each.behaviour.get())) found.push_back(match);
    return found;
  }

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;
  void onDeactivated() override { playback_.reset(); }

 private:
  struct Behaviour {
    std::size_t layer, state;
    std::unique_ptr<StateBehaviour> behaviour;
  };
  const std::vector<Behaviour>& ownBehaviours();
  bool hasLayer(int layer) const { return layer >= 0 && layer < layerCount(); }
  GraphPlayback& playback() const;
  void step();
  void tellBehaviours(const GraphPlayback::Happening& happening);
  void callFunction(const AnimationEvent& event);
  std::vector<Component*> receiversOf(const AnimationEvent& event) const;  // throws when there are none

  static const LoopHook stepAll;
  mutable std::optional<GraphPlayback> playback_;  // Created when the animator is first used.
  std::optional<std::vector<Behaviour>> behaviours_;
};

}  // namespace engine
