#pragma once
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>

#include "engine/audio/MusicFile.h"
#include "engine/audio/Sound.h"
#include "engine/audio/SoundClip.h"

namespace engine {

class Orchestra;

// Makes sounds out of their recipes. What it gives out stays empty until it is made, the most urgent first.
class SoundWorkshop {
 public:
  // In the background a thread does it, and finish() waits for that. Otherwise finish() does it, always in the same
  // order, which makes each recording of a run the same.
  explicit SoundWorkshop(bool inBackground);
  SoundWorkshop(const SoundWorkshop&) = delete;
  SoundWorkshop& operator=(const SoundWorkshop&) = delete;
  ~SoundWorkshop();  // What has not been begun is dropped, also when nobody holds its clips any more.

  std::vector<std::shared_ptr<SoundClip>> make(const Sound& sound);  // One for each variant.
  std::shared_ptr<MusicFile> make(const Score& score);
  void hurry(const std::shared_ptr<MusicFile>& music);  // It is wanted now.
  void finish();

  // The work itself, for tests and whoever wants to look at a sound. `orchestra` may be null when there are no notes.
  static std::vector<Samples> play(const Sound& sound, Orchestra* orchestra);
  static std::vector<Samples> play(const ScoreFields& score, Orchestra& orchestra);

 private:
  // Notes wait, because the instruments have to be loaded first.
  enum class Urgency : std::uint8_t { Effect, WantedMusic, EffectWithNotes, Music };
  struct Job {
    Urgency urgency;
    std::vector<std::shared_ptr<SoundClip>> clips;  // What it fills: these or the music.
    std::shared_ptr<MusicFile> music;
    Sound sound;
    ScoreFields score;

    bool isWanted() const;
    bool needsInstruments() const { return music || !sound.tune.parts.empty(); }
  };

  void order(Job job);
  void insert(std::list<Job>&& one);
  void run();
  void doNext(std::unique_lock<std::mutex>& lock);
  void doJob(const Job& job);

  std::mutex mutex_;
  std::condition_variable changed_;
  std::list<Job> jobs_;  // By urgency. This and the next are guarded by mutex_.
  bool isWorking_ = false;
  std::atomic<bool> isEnding_ = false;

  // Of whoever does the work.
  std::unique_ptr<Orchestra> orchestra_;  // While there are orders that need it.
  bool hasInstruments_ = true;            // False once the sound font was missing; that is logged once.

  std::thread thread_;
};

}  // namespace engine
