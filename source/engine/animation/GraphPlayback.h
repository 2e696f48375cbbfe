#pragma once
#include "engine/animation/AnimatorGraph.h"

namespace engine {

// Where an Animator stands in its graph. It calls nobody, but answers what has happened: those who hear of it may
// switch the animator off or play something else.
class GraphPlayback {
 public:
  struct Happening {
    enum class Kind : std::uint8_t { Enter, Update, Exit, ClipEvent };
    Kind kind;
    std::size_t layer, state;
    StateInfo info;
    AnimationEvent event;
  };

  explicit GraphPlayback(const AnimatorGraph& graph);

  void set(int parameter, float value);  // nothing when the graph has no such parameter
  float get(int parameter) const;
  void play(std::size_t layer, std::size_t state, float normalizedTime);
  StateInfo current(std::size_t layer) const;

  // A step in which a state is entered or started again doesn't move its time.
  std::vector<Happening> step(float seconds);

 private:
  struct Place {
    std::size_t state = 0;
    float time = 0;      // 1 is one whole pass through the state.
    bool moved = false;  // Whether time has advanced since the state was entered.
  };
  struct Track {  // The playback of one layer.
    Place place;
    bool begun = false;
    std::optional<Place> asked;
  };

  void stepLayer(std::size_t layer, float seconds);
  bool takeTransition(std::size_t layer);
  bool isOpen(const AnimatorTransition& transition, const Place& from) const;
  void change(std::size_t layer, Place to);
  void advance(std::size_t layer, float seconds);
  void passEvents(std::size_t layer, const Place& from, float to);
  void report(Happening::Kind kind, std::size_t layer, const AnimationEvent& event = {});
  const AnimatorState& stateOf(std::size_t layer) const;

  Ref<const AnimatorGraph> graph_;
  std::map<int, float> values_;
  std::vector<Track> tracks_;
  // The parameters that transitions have used in this step; one trigger may serve several layers.
  std::vector<int> usedParameters_;
  std::vector<Happening> happenings_;
};

}  // namespace engine
