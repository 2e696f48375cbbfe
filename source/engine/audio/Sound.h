#pragma once
#include "engine/audio/Tune.h"
#include "engine/reflection/Map.h"

namespace engine {

// A value that changes in the course of a sound. The numbers are spread evenly over it: [880, 220] falls by two octaves.
using Course = List<float>;

enum class Wave : std::uint8_t {
  Sine,
  Triangle,
  Square,
  Saw,
  Noise,
  Crackle  // Single clicks, as many in a second as its pitch says.
};

// One tone or noise of a sound: a wave that is bent, filtered and shaped, in this order. Frequencies are in hertz.
struct SoundLayer {
  Wave wave = Wave::Sine;
  float seconds = 0.2f;
  float delay = 0;
  float volume = 0;  // In decibels.

  Course pitch{440};
  float wobble = 0;       // How often the pitch goes up and down in a second,
  float wobbleDepth = 1;  // and how far, in semitones.
  float ratio = 0;        // A second sine bends the first (FM): its frequency as a multiple of the pitch,
  Course bend{1};         // and how much. Whole ratios sound like a bell or reed, others like metal.
  float drive = 0;        // Distortion; 1 is rough.

  Course lowpass, highpass, bandpass;
  float resonance = 0.7f;  // From 0.5; above 5 a filter whistles.

  float attack = 0.002f;  // Seconds to full volume.
  float hold = 0;         // Seconds at full volume. Then it dies away until its end.
  Course swell;           // Instead of these three: the volume from 0 to 1.
  float flutter = 0;      // How often the volume goes down and up in a second.

  std::int32_t times = 1;  // It comes again so often,
  float every = 0.1f;      // after so many seconds each,
  float climb = 0;         // so many semitones higher.
};

// What is synthesised for a name, and how it is played. All sounds are made equally loud first, so `volume` says how loud
// this one is heard beside the others.
struct Sound {
  List<SoundLayer> layers;
  Tune tune;  // Notes that sound with them.
  // Another sound of the bank, which this one repeats. Only `volume` and `pitch` count here, and are added to its own.
  Text like;
  float volume = 0;
  Text bus = "Effects";
  std::int32_t variants = 1;  // Noise comes out differently in each; a shot needs some.
  float spread = 0;           // Semitones by which the pitch differs from time to time.
  float pitch = 0;            // Semitones, to make another sound of the same recipe.
  std::int32_t atMost = 4;    // As many at once. The oldest makes way.
  float pause = 0.03f;        // Seconds after a start in which it isn't started again.
  float range = 0;            // Metres from where it can be heard. 0: it has no place.
  bool loops = false;         // Until an event stops it or its object goes.
  bool wide = false;          // Left and right differ. For ambience, which has no place.
  bool echoes = false;
  float lowersMusic = 0;  // Decibels, while it plays.
  Text parameter;         // Its volume follows this one, from 0
  float full = 1;         // To here.
};

// What happens when an event is posted that isn't simply the name of a sound.
struct SoundEvent {
  List<Text> play, stop;    // Sounds. What is played, here and below, may also be another event.
  Text music;               // A playlist. "-" is silence.
  List<Ref<Score>> scores;  // For the entries of the playlist that name no piece: one each time, in turn.
  // A switch of the object, or a state of the game, whose value chooses what else is played.
  Text group;
  Map<Text> cases;
  Text otherwise;
};

struct PlaylistEntry {
  Ref<Score> score;  // Null: that of the event.
  std::int32_t layers = 1;
};
// Music that follows a state of the game.
struct Playlist {
  Text group;  // The group of states that it follows.
  Map<PlaylistEntry> states;
  PlaylistEntry otherwise;
};

// The present value of each group.
using SoundStates = std::map<std::string, std::string, std::less<>>;

struct SoundBus {
  float volume = 0;
  Text parameter;  // A setting of the player: from 0, silent, to 1.
};

struct SoundBankFields {
  Map<SoundBus> buses;  // In the bank "Init".
  Map<Sound> sounds;
  Map<SoundEvent> events;
  Map<Playlist> music;
};

// Sounds that the game loads together: assets/sounds/NAME.json.
class SoundBank : public Asset, public SoundBankFields {};

}  // namespace engine
