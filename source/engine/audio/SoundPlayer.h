#pragma once
#include "engine/audio/MusicPlayer.h"
#include "engine/audio/SoundLibrary.h"
#include "engine/audio/SoundVoice.h"
#include "engine/maths/Random.h"

namespace engine {

// Turns the game's calls into sound. Audio.h passes its calls on to the newest player, so without one they
// cost nothing. Needs a Mixer.
class SoundPlayer {
 public:
  // In Live mode, threads make sounds and read music. In Recording mode, update() does that, so that the same
  // run always sounds the same, and it writes down what became of each event.
  enum class Mode : std::uint8_t { Live, Recording };

  explicit SoundPlayer(Mode mode);
  SoundPlayer(const SoundPlayer&) = delete;
  SoundPlayer& operator=(const SoundPlayer&) = delete;
  ~SoundPlayer();
  static SoundPlayer* current() { return current_; }
  bool isLive() const { return isLive_; }

  void loadBank(const std::string& name);    // An error is logged when the bank is missing or broken.
  void unloadBank(const std::string& name);  // Sounds that are playing go on.
  void clearBanks();

  void post(const std::string& event, const Ref<SceneObject>& object);
  void stopAll();
  void setSwitch(const std::string& group, const std::string& value, const Ref<SceneObject>& object);
  void setState(const std::string& group, const std::string& value) { states_[group] = value; }
  void setParameter(const std::string& name, float value);

  // Call it once in each frame. It follows volumes and places, and removes what has ended.
  void update(float seconds);
  void finishSounds();  // Waits until all sounds of the loaded banks are made.
  // Returns one line for each event since the last call, such as "Play_Shot on Mara: Play_Shot". Only a
  // recording has any.
  std::vector<std::string> takeStory() { return std::exchange(story_, {}); }

 private:
  struct Playing {
    std::shared_ptr<LoadedSound> what;  // Outlives its bank.
    std::shared_ptr<SoundClip> clip;    // Null until a loop is first heard.
    float pitch = 0;                    // Semitones.
    const float* busVolume = nullptr;
    Ref<SceneObject> object;
    Vec3 place;                         // The last known place, used when the object is gone.
    std::unique_ptr<SoundVoice> voice;  // Null while it can't be heard.
    double end = 0;                     // The time at which a clip that doesn't loop ends.
    float fade = 1;                     // From 0 to 1.
    bool isEnding = false;
  };
  struct Switches {
    Ref<SceneObject> object;  // Checked because a new object may have the address of an old one.
    SoundStates values;
  };

  const std::string& valueOf(std::string_view group, const SceneObject* object) const;
  void carryOut(std::string_view name, const Ref<SceneObject>& object, int depth = 0);
  void playMusic(std::string_view event, const SoundEvent& content);
  void play(std::string_view name, const Ref<SceneObject>& object);
  // Returns the reason when the sound can't begin, or an empty text.
  std::string_view begin(const std::shared_ptr<LoadedSound>& sound, const Ref<SceneObject>& object);
  void stop(std::string_view name, const Ref<SceneObject>& object);
  bool makeRoom(const LoadedSound& sound);

  bool follow(Playing& playing, float seconds);  // Returns false when the sound has ended.
  void startVoice(Playing& playing, float volume);
  static void turnToListener(const Playing& playing);
  float volumeOf(const Playing& playing) const;
  const float* busVolume(std::string_view bus);
  void updateBuses();

  static inline SoundPlayer* current_ = nullptr;

  const bool isLive_;
  // Two of them, so that music doesn't wait for a mission's hundred effects.
  SoundWorkshop effectWorkshop_, musicWorkshop_;
  SoundLibrary library_;
  MusicPlayer music_;
  SoundStates states_;
  std::map<std::string, float, std::less<>> parameters_;
  std::map<std::string, float, std::less<>> busVolumes_;
  std::map<std::string, std::size_t, std::less<>> turns_;  // How often each event has begun its music.
  std::unordered_map<const SceneObject*, Switches> switches_;
  std::vector<Playing> playing_;
  std::vector<std::string> story_;
  double time_ = 0;
  float musicVolume_ = 1;  // Lowered for a moment by important sounds.
  Random random_{1};       // Its own generator, because sounds must not change the game's random numbers.
};

}  // namespace engine
