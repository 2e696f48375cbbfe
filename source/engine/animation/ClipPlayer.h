#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

// A clip of a ClipPlayer: an asset that several players share, or written in place.
struct PlayerClip {
  Text name;  // Blank: that of the asset.
  Ref<AnimationClip> clip;
  float length = 0;  // Seconds; this, the events and the tracks stand in for an asset.
  List<AnimationEvent> events;
  List<ClipTrack> tracks;
  bool loops = false;
  float speed = 1;  // Negative: backwards.
};

struct ClipPlayerFields {
  List<PlayerClip> clips_;  // The first is the default one.
  bool playsWhenEnabled_ = false;
  bool unscaled_ = false;  // It plays in real time, also while the game is paused.
};

// Plays one clip at a time, by name: for widgets and map nodes that need no graph of states.
//
//   {"type": "ClipPlayer", "clips": [{"name": "Pop", "length": 0.3,
//     "tracks": [{"property": "Scale", "keys": [[0, 0], [0.3, 1]]}],
//     "events": [{"time": 0.1, "function": "TriggerIncrement"}]}]}
//
// Tracks set values below its object; events call the Callable functions of the components on its object. A clip
// that ends or is stopped leaves the pose as it is and is rewound. A name that it lacks does nothing.
class ClipPlayer : public Component, ClipPlayerFields {
 public:
  bool hasClip(std::string_view name) const { return find(name).has_value(); }
  float length(std::string_view name) const;  // Seconds at speed 1.

  // Stops any other clip; one that is playing already goes on. Asked while the player is switched off, it begins
  // when that is switched on. Switching the player off stops it.
  void play(std::string_view name);
  void play();  // The default clip.
  void stop();
  bool playing() const { return current_ && activeAndEnabled(); }
  bool playing(std::string_view name) const { return playing() && current_ == find(name); }

  // Each clip keeps its own speed and time, so both can be set before play(). A time runs from 0 to 1.
  void setSpeed(std::string_view name, float speed);
  float normalizedTime(std::string_view name) const;
  void setNormalizedTime(std::string_view name, float time);

  // Sets the values of that moment, without playing and without events.
  void pose(std::string_view name, float normalizedTime);

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  std::optional<std::size_t> find(std::string_view name) const;
  void play(std::size_t clip);
  void step();
  void pose(std::size_t clip, float seconds);
  bool callEvents(float from, float to, bool includingStart);  // False when one of them has stopped the clip.

  static const LoopHook stepAll;
  std::map<std::size_t, float> seconds_;  // Where each clip stands.
  std::optional<std::size_t> current_;
  int stops_ = 0;  // Counts them, so that a step notices when a function that it called has started anew.
  bool moved_ = false;
};

}  // namespace engine
