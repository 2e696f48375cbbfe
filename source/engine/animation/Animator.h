#pragma once
#include "engine/animation/GraphPlayback.h"
#include "engine/animation/NameHash.h"
#include "engine/animation/RestPose.h"
#include "engine/scene/Component.h"

namespace engine {

struct AnimatorFields {
  Ref<AnimatorGraph> graph;  // Once the animator is in use, only setGraph() may change it.
  float speed = 1;
  bool unscaled = false;  // It plays in real time, also while the game is paused.
  // Whether the events of clips call the Callable functions of the components on its object.
  bool clipEvents = true;
  // For figures: what a clip has moved goes back to where it stood when the next clip begins, and passes from one pose
  // to the next within a tenth of a second. Otherwise it stays as it was left, and clips begin at once.
  bool restoresPose = false;
};

// Plays the states of an authored graph, once in each frame. States and parameters are known by nameHash(); a
// parameter that the graph lacks is ignored. It calls behaviours and clip events, and then lets the tracks of the playing
// clips move the objects below it: layer after layer, the last one wins, and not for a layer that follows another or
// has the weight 0.
//
// While it is disabled it stands still. When its object is switched off it restarts.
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

  float getFloat(int id) const;  // 0 for a parameter that the graph lacks.
  int getInt(int id) const;
  bool getBool(int id) const { return getFloat(id) != 0; }

  void setGraph(Ref<AnimatorGraph> other);  // It begins anew, without overrides and with new behaviours.
  void restart();  // Back to the first states, values and weights, without an exit. The overrides stay.

  int layerCount() const;
  float layerWeight(int layer) const;  // 0 for a layer that it lacks.
  void setLayerWeight(int layer, float weight);
  bool hasState(int layer, int state) const;
  StateInfo current(int layer) const;  // All zero for a layer that it lacks.
  // At its next step, without a transition. The state that is playing is not entered again.
  void play(int state, int layer, float normalizedTime);

  // Clips that this animator plays in place of the graph's. They take effect at once, and the state's normalised
  // time goes on. Without a replacement the graph's own clip plays.
  struct ClipOverride {
    Ref<AnimationClip> original, replacement;
  };
  // One for each clip and slot of the graph, always in the same order.
  std::vector<ClipOverride> overrides() const;
  void setOverrides(std::span<const ClipOverride> pairs);  // Those that it doesn't list stay as they are.
  void setOverride(std::string_view originalName, Ref<AnimationClip> replacement);

  // Its own copies of the graph's behaviours of a class. They live as long as it has that graph.
  template <std::derived_from<StateBehaviour> T>
  std::vector<T*> behaviours() {
    std::vector<T*> found;
    const auto all = ownBehaviours();
    for (const Behaviour& each : *all)
      if (auto* match = dynamic_cast<T*>(each.behaviour.get())) found.push_back(match);
    return found;
  }

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;
  void onDeactivated() override;

 private:
  struct Behaviour {
    std::pair<std::size_t, std::size_t> place;  // Layer and state, by which they are ordered.
    std::unique_ptr<StateBehaviour> behaviour;
  };
  using Behaviours = std::vector<Behaviour>;
  std::shared_ptr<const Behaviours> ownBehaviours();
  bool hasLayer(int layer) const { return layer >= 0 && layer < layerCount(); }
  GraphPlayback& playback() const;
  void step();
  void pose();
  GraphPlayback::Mixture posingClips(int layer) const;  // Null are those that move nothing.
  void pose(int layer);
  void restorePose();
  void tellBehaviours(const GraphPlayback::Happening& happening);
  void callFunction(const AnimationEvent& event);
  std::vector<Component*> receiversOf(const AnimationEvent& event) const;  // Throws when there are none.

  static const LoopHook stepAll;
  mutable std::optional<GraphPlayback> playback_;  // Created when the animator is first used.
  // A callback that changes the graph must not destroy its own behaviour.
  std::shared_ptr<Behaviours> behaviours_;
  std::vector<GraphPlayback::Happening> happenings_;  // Of the present step.
  std::vector<const AnimationClip*> posedClips_;      // Two for each layer; only compared.
  RestPose restPose_;
  bool hasPosed_ = false;  // Since it was switched on. The first pose of all comes at once.
};

}  // namespace engine
