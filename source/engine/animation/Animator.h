#pragma once
#include "engine/animation/GraphPlayback.h"
#include "engine/animation/NameHash.h"
#include "engine/animation/RestPose.h"
#include "engine/scene/Component.h"

namespace engine {

struct AnimatorFields {
  Ref<AnimatorGraph> graph;  // After the first use, change it only with setGraph().
  float speed = 1;
  bool unscaled = false;  // When true, it plays in real time, also while the game is paused.
  // Whether the events of clips call the Callable functions of the components on its object.
  bool clipEvents = true;
  // For figures. When another clip begins, whatever the last one moved goes back to where it stood, and the
  // figure passes from one pose to the next within a tenth of a second. Otherwise everything stays as it was
  // left, and clips begin at once.
  bool restoresPose = false;
};

// Plays the states of an authored graph, one step in each frame. States and parameters are named by their
// nameHash(); a parameter that the graph lacks is ignored.
// A step first calls the behaviours and the clip events. Then the tracks of the playing clips move the
// objects below this one, layer after layer, so the last layer wins. A layer with the weight 0, or one that
// follows another layer, moves nothing.
//
// While the component is disabled, the animation stands still. When its object is switched off, it restarts.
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

  float getFloat(int id) const;  // Returns 0 for a parameter that the graph lacks.
  int getInt(int id) const;
  bool getBool(int id) const { return getFloat(id) != 0; }

  // Starts the new graph from its beginning, without overrides and with new behaviours.
  void setGraph(Ref<AnimatorGraph> other);
  void restart();  // Returns to the first states, values and weights without calling onExit. Overrides stay.

  int layerCount() const;
  float layerWeight(int layer) const;  // Returns 0 for a layer that the graph lacks.
  void setLayerWeight(int layer, float weight);
  bool hasState(int layer, int state) const;
  StateInfo current(int layer) const;  // Returns all zeros for a layer that the graph lacks.
  // Goes to the state at the next step, without a transition. When that state is playing already, only its
  // time changes, and onEnter is not called.
  void play(int state, int layer, float normalizedTime);

  // Clips that this animator plays in place of the graph's. They take effect at once, and the state's normalised
  // time goes on. Without a replacement the graph's own clip plays.
  struct ClipOverride {
    Ref<AnimationClip> original, replacement;
  };
  // Returns one entry for each clip and slot of the graph, always in the same order.
  std::vector<ClipOverride> overrides() const;
  // Clips that the list doesn't name keep their override.
  void setOverrides(std::span<const ClipOverride> pairs);
  void setOverride(std::string_view originalName, Ref<AnimationClip> replacement);

  // Returns this animator's own copies of the graph's behaviours of a class. They live until the graph is
  // replaced.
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
    std::pair<std::size_t, std::size_t> place;  // The layer and the state, by which behaviours are sorted.
    std::unique_ptr<StateBehaviour> behaviour;
  };
  using Behaviours = std::vector<Behaviour>;
  std::shared_ptr<const Behaviours> ownBehaviours();
  bool hasLayer(int layer) const { return layer >= 0 && layer < layerCount(); }
  GraphPlayback& playback() const;
  void step();
  void pose();
  GraphPlayback::Mixture posingClips(int layer) const;  // A clip that moves nothing is null.
  void pose(int layer);
  void restorePose();
  void tellBehaviours(const GraphPlayback::Happening& happening);
  void callFunction(const AnimationEvent& event);
  std::vector<Component*> receiversOf(const AnimationEvent& event) const;  // Throws when there are none.

  static const LoopHook stepAll;
  mutable std::optional<GraphPlayback> playback_;  // Created when the animator is first used.
  // A callback that changes the graph must not destroy its own behaviour.
  std::shared_ptr<Behaviours> behaviours_;
  std::vector<GraphPlayback::Happening> happenings_;  // What has happened in the present step.
  // Two clips for each layer. They are only compared, never followed.
  std::vector<const AnimationClip*> posedClips_;
  RestPose restPose_;
  // Whether it has posed its objects since it was switched on. The first pose comes at once.
  bool hasPosed_ = false;
};

}  // namespace engine
