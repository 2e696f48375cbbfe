#pragma once
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/audio/MusicFile.h"

namespace engine {

// Plays a piece of music with all its layers in step. Only the next two seconds are in memory.
class MusicStream {
 public:
  struct Settings {
    bool loops = true;
    std::size_t start = 0;  // In pairs of samples.
    // When true, a thread of its own reads the file. Otherwise readOn() has to be called before each mixing.
    bool inBackground = true;
  };
  MusicStream(std::shared_ptr<const MusicFile> music, const Settings& settings);
  MusicStream(const MusicStream&) = delete;
  MusicStream& operator=(const MusicStream&) = delete;
  ~MusicStream();

  void setVolume(std::size_t layer, float volume);  // From 0 to 1. All layers start at 0.
  std::size_t position() const { return position_; }
  int passes() const { return passes_; }  // How often it has reached its end.

  void readOn();

 private:
  void forgetPlayed();
  void fillUp();
  void keepPlaying();

  std::shared_ptr<const MusicFile> music_;
  bool loops_;
  std::vector<unsigned> sources_;               // One for each layer.
  std::vector<std::vector<unsigned>> buffers_;  // A list for each layer, all in the same order.
  std::size_t queued_ = 0, nextBuffer_ = 0;
  std::size_t next_;  // The pair of samples that is read next.
  bool hasBegun_ = false;
  std::atomic<std::size_t> position_;
  std::atomic<int> passes_ = 0;

  std::mutex mutex_;
  std::condition_variable_any ending_;
  std::jthread thread_;
};

}  // namespace engine
