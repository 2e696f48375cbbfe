#include "engine/audio/MusicFile.h"

#include <unistd.h>

#include <cstdlib>

namespace engine {

// The file has no name, so it disappears with the program, however that ends. It is not in /tmp, which many
// systems keep in memory.
static std::FILE* openNameless() {
  std::string name = "/var/tmp/music-XXXXXX";
  const int file = mkstemp(name.data());
  if (file < 0) return std::tmpfile();
  unlink(name.c_str());
  return fdopen(file, "w+b");
}

MusicFile::~MusicFile() {
  if (file_) std::fclose(file_);
}

void MusicFile::fill(std::span<const Samples> layers) {
  file_ = openNameless();
  if (!file_) throw IoError("there is no room for music in the temporary folder");
  for (const Samples& layer : layers) length_ = std::max(length_, layer.length());
  std::array<std::int16_t, 4096> numbers;
  bool isWritten = true;
  for (const Samples& layer : layers)
    for (std::size_t at = 0; at < 2 * length_;) {
      const std::size_t count = std::min(numbers.size(), 2 * length_ - at);
      for (std::size_t i = 0; i < count; ++i, ++at)
        numbers[i] = at < layer.values.size() ? toSixteenBits(layer.values[at]) : std::int16_t{0};
      isWritten &= std::fwrite(numbers.data(), sizeof(std::int16_t), count, file_) == count;
    }
  if (!isWritten || std::fflush(file_) != 0) {
    std::fclose(std::exchange(file_, nullptr));  // The room may be needed to save the game.
    throw IoError("there is no room for music in the temporary folder");
  }
  layers_ = layers.size();
  isReady_ = length_ > 0;
}

void MusicFile::read(std::size_t layer, std::size_t from, std::span<std::int16_t> samples) const {
  constexpr std::size_t moment = 2 * sizeof(std::int16_t);
  const auto place = static_cast<off_t>((layer * length_ + from) * moment);
  const ssize_t count = pread(fileno(file_), samples.data(), samples.size_bytes(), place);
  std::ranges::fill(samples.subspan(std::max<ssize_t>(count, 0) / sizeof(std::int16_t)), std::int16_t{0});
}

}  // namespace engine
