#pragma once
#include "engine/animation/GraphPlan.h"

namespace engine {

// Where an Animator stands in its graph. It calls nobody, but returns what has happened: those who hear of it may
// switch the animator off or play something else. It must not be used once the graph is gone.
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
  void restart();  // Back to the first states, values and weights. The overrides stay.

  void set(int parameter, float value);  // Does nothing when the graph has no such parameter.
  float get(int parameter) const;
  float& weight(std::size_t layer) { return tracks_[layer].weight; }
  // What plays in place of one of the plan's clips; none stands for that clip itself.
  Ref<AnimationClip>& overrideOf(std::size_t clip) { return overrides_[clip]; }

  void play(std::size_t layer, std::size_t state, float normalizedTime);
  StateInfo current(std::size_t layer) const;
  const AnimationClip* currentClip(std::size_t layer) const;
  // The clip and, in a blend whose parameter lies between two, also the next one and how much of that shows.
  struct Mixture {
    const AnimationClip* clip = nullptr;
    const AnimationClip* next = nullptr;
    float share = 0;
  };
  Mixture mixture(std::size_t layer) const;

  // A step in which a state is entered or started again doesn't move its time. Clip events are only reported when
  // they are wanted. The list is emptied first; it is the caller's so that it can keep its memory.
  void step(float seconds, bool wantsClipEvents, std::vector<Happening>& happenings);

 private:
  struct Place {
    std::size_t state = 0;
    float time = 0;      // Normalised.
    bool moved = false;  // Whether the time has advanced since the layer got here.
  };
  struct Track {  // Of one layer. A layer that follows another uses only its weight.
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

  // Only for the length of a step.
  std::vector<std::size_t> usedTriggers_;  // They are reset at its end, because one may serve several layers.
  std::vector<Happening>* happenings_ = nullptr;
  bool wantsClipEvents_ = false;
};

}  // namespace engine
