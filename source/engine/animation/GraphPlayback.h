#pragma once
#include "engine/animation/GraphPlan.h"

namespace engine {

// Where an Animator stands in its graph. It calls no game code but returns what has happened, because a
// callback may switch the animator off or play something else. It must not be used once the graph is gone.
class GraphPlayback {
 public:
  struct Happening {
    enum class Kind : std::uint8_t { Enter, Update, Exit, ClipEvent };
    Kind kind;
    std::size_t layer, state;
    StateInfo info;
    AnimationEvent event;
  };

  explicit GraphPlayback(const GraphPlan& plan);
  void restart();  // Returns to the first states, values and weights. Overrides stay.

  void set(int parameter, float value);  // Does nothing when the graph has no such parameter.
  float get(int parameter) const;
  float& weight(std::size_t layer) { return tracks_[layer].weight; }
  // The clip that plays in place of one of the plan's; null plays the plan's own.
  Ref<AnimationClip>& overrideOf(std::size_t clip) { return overrides_[clip]; }

  void play(std::size_t layer, std::size_t state, float normalizedTime);
  StateInfo current(std::size_t layer) const;
  const AnimationClip* currentClip(std::size_t layer) const;
  // The playing clip. In a blend whose parameter lies between two clips, also the next one and its share.
  struct Mixture {
    const AnimationClip* clip = nullptr;
    const AnimationClip* next = nullptr;
    float share = 0;
  };
  Mixture mixture(std::size_t layer) const;

  // The step in which a state is entered or started again doesn't move that state's time. Clip events are
  // reported only when they are wanted. `happenings` is emptied first; the caller owns it, so that its memory
  // can be used again.
  void step(float seconds, bool wantsClipEvents, std::vector<Happening>& happenings);

 private:
  struct Place {
    std::size_t state = 0;
    float time = 0;      // Normalised.
    bool moved = false;  // Whether the time has advanced since the layer entered this state.
  };
  struct Track {  // The progress of one layer. A layer that follows another one uses only its weight.
    float weight = 1;
    Place place;
    bool begun = false;
    std::optional<Place> asked;
  };

  const AnimationClip* clipOf(const GraphPlan::Motion& motion) const {
    return overrides_[motion.clip] ? overrides_[motion.clip].get() : plan_->clips[motion.clip].get();
  }
  void stepLayer(std::size_t layer, float seconds);
  void repeatForFollower(std::size_t layer);
  bool takeTransition(std::size_t layer);
  bool isOpen(const GraphPlan::Transition& transition, const Place& from) const;
  void change(std::size_t layer, Place to);
  void advance(std::size_t layer, float seconds);
  void passEvents(std::size_t layer, const Place& from, const StateInfo& now);
  void report(Happening::Kind kind, std::size_t layer, const AnimationEvent& event = {});
  const Place& placeOf(std::size_t layer) const { return tracks_[plan_->layers[layer].leader].place; }
  const GraphPlan::State& stateOf(std::size_t layer) const {
    return plan_->statesOf(layer)[placeOf(layer).state];
  }

  const GraphPlan* plan_;
  std::vector<float> values_;
  std::vector<Track> tracks_;
  std::vector<Ref<AnimationClip>> overrides_;

  // These members are used only during a step. Used triggers are reset at its end, because several layers may
  // use the same one.
  std::vector<std::size_t> usedTriggers_;
  std::vector<Happening>* happenings_ = nullptr;
  bool wantsClipEvents_ = false;
};

}  // namespace engine
