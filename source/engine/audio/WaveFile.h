#pragma once
#include <fstream>

#include "engine/audio/Samples.h"

namespace engine {

// A WAV file with sixteen bits that grows. Only finish() brings its header up to date.
class WaveFile {
 public:
  WaveFile(const std::string& path, int channels);  // Throws IoError when the file can't be written.
  ~WaveFile() { finish(); }
  WaveFile(const WaveFile&) = delete;
  WaveFile& operator=(const WaveFile&) = delete;

  void add(std::span<const std::int16_t> values);  // The channels' values come in turn.
  void finish();
  double seconds() const { return static_cast<double>(values_) / channels_ / Samples::rate; }

 private:
  std::ofstream file_;
  int channels_;
  std::uint32_t values_ = 0;
};

void writeWaveFile(const std::string& path, const Samples& samples);

}  // namespace engine
