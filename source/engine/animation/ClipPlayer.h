#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

// A clip of a ClipPlayer: an asset that several players share, or written in place.
struct PlayerClip {
  Text name;  // When it is blank, the clip has the name of its asset.
  Ref<AnimationClip> clip;
  float length = 0;  // Seconds. Without an asset, the length, events and tracks here are the clip.
  List<AnimationEvent> events;
  List<ClipTrack> tracks;
  bool loops = false;
  float speed = 1;  // A negative speed plays backwards.
};

struct ClipPlayerFields {
  List<PlayerClip> clips_;  // The first clip is the default one.
  bool playsWhenEnabled_ = false;
  bool unscaled_ = false;  // It plays in real time, also while the game is paused.
};

// Plays one clip at a time, by name: for widgets and map nodes that need no graph of states.
//
//   {"type": "ClipPlayer", "clips": [{"name": "Pop", "length": 0.3,
//     "tracks": [{"property": "Scale", "keys": [[0, 0], [0.3, 1]]}],
//     "events": [{"time": 0.1, "function": "TriggerIncrement"}]}]}
//
// Tracks set values below its object; events call the Callable functions of the components on its object. A
// clip that ends or is stopped is rewound and leaves the pose as it is. An unknown name does nothing.
class ClipPlayer : public Component, ClipPlayerFields {
 public:
  bool hasClip(std::string_view name) const { return find(name).has_value(); }
  float length(std::string_view name) const;  // Seconds at speed 1.

  // Stops any other clip; a clip that is playing already goes on. While the player is switched off, the call
  // is remembered until it is switched on. Switching the player off stops the clip.
  void play(std::string_view name);
  void play();  // The default clip.
  void stop();
  bool playing() const { return current_ && activeAndEnabled(); }
  bool playing(std::string_view name) const { return playing() && current_ == find(name); }

  // Each clip keeps its own speed and time, so both can be set before play(). Times run from 0 to 1.
  void setSpeed(std::string_view name, float speed);
  float normalizedTime(std::string_view name) const;
  void setNormalizedTime(std::string_view name, float time);

  // Sets the values of that moment without playing, and calls no events.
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
  // Returns false when one of the events has stopped the clip.
  bool callEvents(float from, float to, bool includingStart);

  static const LoopHook stepAll;
  std::map<std::size_t, float> seconds_;  // How far each clip has played.
  std::optional<std::size_t> current_;
  // Counts the stops, so that a step notices when an event's function has stopped the clip and started it
  // again.
  int stops_ = 0;
  bool moved_ = false;
};

}  // namespace engine
