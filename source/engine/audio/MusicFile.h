#pragma once
#include <atomic>
#include <cstdio>

#include "engine/audio/Samples.h"

namespace engine {

// A piece of music that has been made. It lies in a temporary file of the system, from which it is read while it plays:
// so a long piece takes no more memory than a short one, and all can be ready.
class MusicFile {
 public:
  MusicFile() = default;
  MusicFile(const MusicFile&) = delete;
  MusicFile& operator=(const MusicFile&) = delete;
  ~MusicFile();

  // Once, by any thread. The layers have two channels. Throws IoError when there is no room.
  void fill(std::span<const Samples> layers);
  bool isReady() const { return isReady_; }  // The others may only be called then.

  std::size_t layers() const { return layers_; }
  std::size_t length() const { return length_; }  // Of each layer, in moments: pairs of samples.
  void read(std::size_t layer, std::size_t from, std::span<std::int16_t> samples) const;  // By any thread.

 private:
  std::FILE* file_ = nullptr;
  std::size_t layers_ = 0, length_ = 0;
  std::atomic<bool> isReady_ = false;
};

}  // namespace engine
