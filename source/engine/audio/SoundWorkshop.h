#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/audio/Sound.h"
#include "engine/audio/SoundClip.h"

namespace engine {

class Orchestra;

// Makes sounds out of their recipes, effects before music. Their clips stay empty until then.
class SoundWorkshop {
 public:
  using Clips = std::vector<std::shared_ptr<SoundClip>>;

  // In the background a thread does it. Otherwise finish() does, always in the same order, which makes each recording
  // of a run the same.
  explicit SoundWorkshop(bool inBackground);
  ~SoundWorkshop();  // What has not been begun is dropped.

  Clips make(const Sound& sound);  // One for each variant.
  Clips make(const Score& score);  // One for each layer.
  void hurry(const Clips& music);  // It is wanted now, before other pieces that wait.
  void finish();

  // The work itself, for tests and whoever wants to look at a sound. `orchestra` may be null when there are no notes.
  static std::vector<Samples> play(const Sound& sound, Orchestra* orchestra);
  static std::vector<Samples> play(const ScoreFields& score, Orchestra& orchestra);

 private:
  struct Job {
    Clips clips;
    std::function<std::vector<Samples>(Orchestra*)> work;
  };
  Clips order(std::deque<Job>& queue, std::size_t count, decltype(Job::work) work);
  bool isIdle() const { return effects_.empty() && music_.empty(); }
  void run();
  void doNext(std::unique_lock<std::mutex>& lock);

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<Job> effects_, music_;  // Guarded by mutex_.
  std::atomic<bool> ending_ = false;

  // Of whoever does the work.
  std::unique_ptr<Orchestra> orchestra_;
  bool hasInstruments_ = true;

  std::thread thread_;
};

}  // namespace engine
