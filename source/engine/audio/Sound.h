#pragma once
#include "engine/audio/Tune.h"
#include "engine/reflection/Map.h"

namespace engine {

// A value that changes while a sound plays. The numbers are spread evenly over its length: [880, 220] falls
// by two octaves.
using Course = List<float>;

enum class Wave : std::uint8_t {
  Sine,
  Triangle,
  Square,
  Saw,
  Noise,
  Crackle  // Single clicks; the pitch is their number in a second.
};

// One tone or noise of a sound: a wave that is bent, filtered and shaped, in this order. Frequencies are in hertz.
struct SoundLayer {
  Wave wave = Wave::Sine;
  float seconds = 0.2f;
  float delay = 0;
  float volume = 0;  // Decibels.

  Course pitch{440};
  float wobble = 0;       // How often the pitch goes up and down in a second.
  float wobbleDepth = 1;  // How far the pitch goes up and down, in semitones.
  // Frequency modulation: the frequency of a second sine, as a multiple of the pitch. Whole ratios sound like
  // a bell or reed, others like metal.
  float ratio = 0;
  Course bend{1};   // How strongly the second sine modulates the first.
  float drive = 0;  // Distortion; 1 is rough.

  Course lowpass, highpass, bandpass;
  float resonance = 0.7f;  // From 0.5; above 5 the filter whistles.

  float attack = 0.002f;  // Seconds to full volume.
  float hold = 0;         // Seconds at full volume. After that the sound fades until its end.
  Course swell;           // The volume from 0 to 1, in place of attack, hold and fading.
  float flutter = 0;      // How often the volume goes down and up in a second.

  std::int32_t times = 1;  // How often the layer is played.
  float every = 0.1f;      // Seconds from one repetition to the next.
  float climb = 0;         // Semitones by which each repetition is higher than the last.
};

// What is synthesised for a name, and how it is played. All sounds are first made equally loud, so `volume`
// says how loud this one is beside the others.
struct Sound {
  List<SoundLayer> layers;
  Tune tune;  // Notes that are played together with the layers.
  // Another sound of the bank, which this one repeats. Only `volume` and `pitch` count here; they are added
  // to those of the other sound.
  Text like;
  float volume = 0;
  Text bus = "Effects";
  // How many versions are made. Noise differs in each, which sounds that repeat often, such as shots, need.
  std::int32_t variants = 1;
  float spread = 0;         // Semitones by which the pitch varies at random.
  float pitch = 0;          // Semitones, to make another sound from the same recipe.
  std::int32_t atMost = 4;  // How many may play at once. A further one ends the oldest.
  float pause = 0.03f;      // Seconds after a start in which another start is ignored.
  float range = 0;          // Metres from which it can be heard. 0: it has no place and is heard everywhere.
  bool loops = false;       // It plays until an event stops it or its object is gone.
  bool wide = false;        // Makes left and right differ, for ambience without a place.
  bool echoes = false;
  float lowersMusic = 0;  // Decibels by which the music is lowered while it plays.
  Text parameter;         // The volume follows this parameter: silent at 0, full at `full`.
  float full = 1;
};

// What happens when an event is posted whose name is not simply that of a sound.
struct SoundEvent {
  // Names of sounds. In `play`, here and below, they may also be names of other events.
  List<Text> play, stop;
  Text music;               // A playlist; "-" is silence.
  List<Ref<Score>> scores;  // Used by entries of the playlist that name no piece: one each time, in turn.
  // A switch of the object, or a state of the game. Its value chooses what is played in addition.
  Text group;
  Map<Text> cases;
  Text otherwise;
};

struct PlaylistEntry {
  Ref<Score> score;  // When it is null, the next of the event's scores is played.
  std::int32_t layers = 1;
};
// Music that follows a state of the game.
struct Playlist {
  Text group;  // The group of states that the playlist follows.
  Map<PlaylistEntry> states;
  PlaylistEntry otherwise;
};

// The present value of each group of states.
using SoundStates = std::map<std::string, std::string, std::less<>>;

struct SoundBus {
  float volume = 0;
  Text parameter;  // A setting of the player, from 0 (silent) to 1.
};

struct SoundBankFields {
  Map<SoundBus> buses;  // Only those of the bank "Init" count.
  Map<Sound> sounds;
  Map<SoundEvent> events;
  Map<Playlist> music;
};

// Sounds that the game loads together. The file is assets/sounds/NAME.json.
class SoundBank : public Asset, public SoundBankFields {};

}  // namespace engine
