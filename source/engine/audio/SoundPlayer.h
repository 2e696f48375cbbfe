#pragma once
#include "engine/assets/AssetUse.h"
#include "engine/audio/MusicPlayer.h"
#include "engine/maths/Random.h"

namespace engine {

// Turns what the game says about its sounds into what is heard. Audio.h hands its calls on to the newest one, so without
// a player they cost nothing. Needs an open sound output, see Speaker.h.
class SoundPlayer {
 public:
  explicit SoundPlayer(bool makesSoundsInBackground);  // See SoundWorkshop.h.
  ~SoundPlayer();
  static SoundPlayer* current() { return current_; }

  void loadBank(const std::string& name);    // One that is missing or broken is logged.
  void unloadBank(const std::string& name);  // What plays goes on.
  void clearBanks();

  void post(const std::string& event, const Ref<SceneObject>& object);
  void stopAll();
  void setSwitch(const std::string& group, const std::string& value, const Ref<SceneObject>& object);
  void setState(const std::string& group, const std::string& value) { states_[group] = value; }
  void setParameter(const std::string& name, float value) { parameters_[name] = value; }

  void update(float seconds);  // Once a frame: volumes, places, what has ended.
  // What became of each event since the last call: "Play_Shot on Mara: Play_Shot".
  std::vector<std::string> takeStory() { return std::exchange(story_, {}); }
  void finishSounds() { workshop_.finish(); }

 private:
  struct LoadedSound {
    std::string name;
    Sound sound;
    SoundWorkshop::Clips variants;
    double lastStart = -1;
  };
  struct Bank {
    AssetUse file;
    const SoundBank* content = nullptr;
    std::map<std::string, std::shared_ptr<LoadedSound>, std::less<>> sounds;
  };
  struct Playing {
    std::shared_ptr<const LoadedSound> what;  // Its bank may be gone.
    std::shared_ptr<SoundClip> clip;
    float pitch = 0;
    Ref<SceneObject> object;
    Vec3 place;                         // The last one, for when the object has gone.
    std::unique_ptr<SoundVoice> voice;  // None while it can't be heard.
    float fade = 1;                     // From 0 to 1.
    bool isEnding = false;
  };
  struct Switch {
    Ref<SceneObject> object;
    std::string group, value;
  };

  template <class T>
  const T* find(const Map<T> SoundBankFields::* part, std::string_view name) const;
  std::string valueOf(const std::string& group, const SceneObject* object) const;
  void carryOut(std::string_view event, const Ref<SceneObject>& object);
  void playMusic(const SoundEvent& event, std::size_t turn);
  void play(std::string_view name, const Ref<SceneObject>& object);
  // Answers why not, or nothing.
  std::string_view tryToPlay(std::string_view name, const Ref<SceneObject>& object);
  void stop(std::string_view name, const Ref<SceneObject>& object);
  bool makeRoom(const LoadedSound& sound);
  bool follow(Playing& playing, float seconds);  // False when it has ended.
  float volumeOf(Playing& playing) const;
  float busVolume(std::string_view bus) const;

  static inline SoundPlayer* current_ = nullptr;

  SoundWorkshop workshop_;
  unsigned echo_;
  MusicPlayer music_;
  std::map<std::string, Bank> banks_;
  std::map<std::string, std::string> states_;
  std::map<std::string, float, std::less<>> parameters_;
  std::vector<Switch> switches_;
  std::map<std::string, std::size_t> turns_;  // How often an event has begun its music.
  std::vector<Playing> playing_;
  std::vector<std::string> story_;
  double time_ = 0;
  float musicVolume_ = 1;  // Lowered for a moment by important sounds.
  Random random_{1};       // Of its own: what is heard must not change what the game draws.
};

}  // namespace engine
