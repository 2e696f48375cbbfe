#pragma once
#include <atomic>
#include <cstdio>

#include "engine/audio/Samples.h"

namespace engine {

// A finished piece of music. It lies in a temporary file and is read while it plays, so a long piece takes no
// more memory than a short one, and all pieces can be ready.
class MusicFile {
 public:
  MusicFile() = default;
  MusicFile(const MusicFile&) = delete;
  MusicFile& operator=(const MusicFile&) = delete;
  ~MusicFile();

  // Call it once, from any thread. The layers have two channels. Throws IoError when the disk is full.
  void fill(std::span<const Samples> layers);
  bool isReady() const { return isReady_; }  // Until this returns true, no function below may be called.

  std::size_t layers() const { return layers_; }
  std::size_t length() const { return length_; }  // The length of each layer, in pairs of samples.
  // May be called from any thread.
  void read(std::size_t layer, std::size_t from, std::span<std::int16_t> samples) const;

 private:
  std::FILE* file_ = nullptr;
  std::size_t layers_ = 0, length_ = 0;
  std::atomic<bool> isReady_ = false;
};

}  // namespace engine
