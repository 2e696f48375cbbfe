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

// Makes sounds from their recipes. It returns empty clips and fills them later, the most urgent ones first.
class SoundWorkshop {
 public:
  // In the background, a thread does the work and finish() waits for it. Otherwise finish() does the work
  // itself, always in the same order, so that each recording of a run is the same.
  explicit SoundWorkshop(bool inBackground);
  SoundWorkshop(const SoundWorkshop&) = delete;
  SoundWorkshop& operator=(const SoundWorkshop&) = delete;
  ~SoundWorkshop();  // Work that has not begun is dropped.

  std::vector<std::shared_ptr<SoundClip>> make(const Sound& sound);  // Returns one clip for each variant.
  std::shared_ptr<MusicFile> make(const Score& score);
  void hurry(const std::shared_ptr<MusicFile>& music);  // Moves a piece that is wanted now to the front.
  void finish();
  // Ends what nobody needs any more, such as a stream with its thread or a file: that takes a while, for which no frame
  // is to wait.
  void discard(std::shared_ptr<const void> unwanted);

  // Does the work itself, for tests and for looking at a sound. `orchestra` may be null when there are no
  // notes.
  static std::vector<Samples> play(const Sound& sound, Orchestra* orchestra);
  static std::vector<Samples> play(const ScoreFields& score, Orchestra& orchestra);

 private:
  // Effects with notes come later, because the instruments have to be loaded first.
  enum class Urgency : std::uint8_t { Effect, WantedMusic, EffectWithNotes, Music };
  struct Job {
    Urgency urgency;
    std::vector<std::shared_ptr<SoundClip>> clips;  // The job fills either these or the music.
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
  bool hasInstruments();

  std::mutex mutex_;
  std::condition_variable changed_;
  std::list<Job> jobs_;  // Sorted by urgency. This member and the next two are guarded by mutex_.
  std::vector<std::shared_ptr<const void>> unwanted_;
  bool isWorking_ = false;
  std::atomic<bool> isEnding_ = false;

  // Used only by the thread that does the work.
  std::unique_ptr<Orchestra> orchestra_;  // Kept while there are jobs that need it.
  // Shared by all workshops, so that the missing sound font is logged only once.
  static inline std::atomic<bool> isSoundFontMissing_ = false;

  std::thread thread_;
};

}  // namespace engine
