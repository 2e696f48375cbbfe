#include "engine/audio/WaveFile.h"

#include <filesystem>

namespace engine {

WaveFile::WaveFile(const std::string& path, int channels) : channels_(channels) {
  if (const auto folder = std::filesystem::path(path).parent_path(); !folder.empty())
    std::filesystem::create_directories(folder);
  file_.open(path, std::ios::binary);
  finish();
  if (!file_) throw IoError("can't write " + path);
}

void WaveFile::add(std::span<const std::int16_t> values) {
  file_.write(reinterpret_cast<const char*>(values.data()), static_cast<std::streamsize>(values.size_bytes()))
      .flush();
  values_ += static_cast<std::uint32_t>(values.size());
}

void WaveFile::finish() {
  constexpr std::uint32_t width = sizeof(std::int16_t);
  const auto number = [&](std::uint32_t value, int bytes) {
    for (; bytes > 0; --bytes, value >>= 8) file_.put(static_cast<char>(value & 0xff));
  };
  file_.seekp(0);
  file_ << "RIFF";
  number(36 + width * values_, 4);
  file_ << "WAVEfmt ";
  number(16, 4);
  number(1, 2);  // Plain numbers.
  number(channels_, 2);
  number(Samples::rate, 4);
  number(Samples::rate * channels_ * width, 4);
  number(channels_ * width, 2);
  number(8 * width, 2);
  file_ << "data";
  number(width * values_, 4);
  file_.seekp(0, std::ios::end);
  file_.flush();
}

void writeWaveFile(const std::string& path, const Samples& samples) {
  std::vector<std::int16_t> values(samples.values.size());
  std::ranges::transform(samples.values, values.begin(), toSixteenBits);
  WaveFile(path, samples.channels).add(values);
}

}  // namespace engine
