#pragma once
#include <fstream>

#include "engine/audio/Samples.h"

namespace engine {

// A WAV file, sixteen bits, that grows. Its header is right whenever finish() has been called.
class WaveFile {
 public:
  WaveFile(const std::string& path, int channels);  // Throws IoError when it can't be written.
  ~WaveFile() { finish(); }
  WaveFile(const WaveFile&) = delete;
  WaveFile& operator=(const WaveFile&) = delete;

  void add(std::span<const std::int16_t> values);  // In turn for each channel.
  void finish();
  double seconds() const { return static_cast<double>(values_) / channels_ / Samples::rate; }

 private:
  std::ofstream file_;
  int channels_;
  std::uint32_t values_ = 0;
};

void writeWaveFile(const std::string& path, const Samples& samples);

}  // namespace engine
