#pragma once
#include "engine/audio/MusicPlayer.h"
#include "engine/audio/SoundLibrary.h"
#include "engine/audio/SoundVoice.h"
#include "engine/maths/Random.h"

namespace engine {

// Turns what the game says about its sounds into what is heard. Audio.h hands its calls on to the newest one, so without
// a player they cost nothing. Needs a Mixer.
class SoundPlayer {
 public:
  // Live, threads make sounds and read music. For a recording update() does, so that the same run sounds the same; it
  // also writes down what became of each event.
  enum class Mode : std::uint8_t { Live, Recording };

  explicit SoundPlayer(Mode mode);
  SoundPlayer(const SoundPlayer&) = delete;
  SoundPlayer& operator=(const SoundPlayer&) = delete;
  ~SoundPlayer();
  static SoundPlayer* current() { return current_; }
  bool isLive() const { return isLive_; }

  void loadBank(const std::string& name);    // One that is missing or broken is logged.
  void unloadBank(const std::string& name);  // What plays goes on.
  void clearBanks();

  void post(const std::string& event, const Ref<SceneObject>& object);
  void stopAll();
  void setSwitch(const std::string& group, const std::string& value, const Ref<SceneObject>& object);
  void setState(const std::string& group, const std::string& value) { states_[group] = value; }
  void setParameter(const std::string& name, float value);

  void update(float seconds);  // Once a frame: volumes, places, what has ended.
  void finishSounds();         // Waits until all that the loaded banks need is made.
  // One line for each event since the last call: "Play_Shot on Mara: Play_Shot". Only of a recording.
  std::vector<std::string> takeStory() { return std::exchange(story_, {}); }

 private:
  struct Playing {
    std::shared_ptr<LoadedSound> what;  // Its bank may be gone.
    std::shared_ptr<SoundClip> clip;    // Null before a loop has been heard.
    float pitch = 0;                    // Semitones.
    const float* busVolume = nullptr;
    Ref<SceneObject> object;
    Vec3 place;                         // The last one, for when the object has gone.
    std::unique_ptr<SoundVoice> voice;  // Null while it can't be heard.
    double end = 0;                     // When a clip that doesn't loop is over.
    float fade = 1;                     // From 0 to 1.
    bool isEnding = false;
  };
  struct Switches {
    Ref<SceneObject> object;  // Another one may come to lie at its address.
    SoundStates values;
  };

  const std::string& valueOf(std::string_view group, const SceneObject* object) const;
  void carryOut(std::string_view name, const Ref<SceneObject>& object, int depth = 0);
  void playMusic(std::string_view event, const SoundEvent& content);
  void play(std::string_view name, const Ref<SceneObject>& object);
  // Answers why not, or nothing.
  std::string_view begin(const std::shared_ptr<LoadedSound>& sound, const Ref<SceneObject>& object);
  void stop(std::string_view name, const Ref<SceneObject>& object);
  bool makeRoom(const LoadedSound& sound);

  bool follow(Playing& playing, float seconds);  // False when it has ended.
  void startVoice(Playing& playing, float volume);
  static void turnToListener(const Playing& playing);
  float volumeOf(const Playing& playing) const;
  const float* busVolume(std::string_view bus);
  void updateBuses();

  static inline SoundPlayer* current_ = nullptr;

  const bool isLive_;
  SoundWorkshop effectWorkshop_, musicWorkshop_;  // Music doesn't wait for the hundred effects of a mission.
  SoundLibrary library_;
  MusicPlayer music_;
  SoundStates states_;
  std::map<std::string, float, std::less<>> parameters_;
  std::map<std::string, float, std::less<>> busVolumes_;
  std::map<std::string, std::size_t, std::less<>> turns_;  // How often an event has begun its music.
  std::unordered_map<const SceneObject*, Switches> switches_;
  std::vector<Playing> playing_;
  std::vector<std::string> story_;
  double time_ = 0;
  float musicVolume_ = 1;  // Lowered for a moment by important sounds.
  Random random_{1};       // Of its own: what is heard must not change what the game draws.
};

}  // namespace engine
