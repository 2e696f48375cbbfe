#pragma once

namespace engine {

// Pixels of 4 bytes (red, green, blue, alpha), row by row from the top.
struct Image {
  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> pixels;

  // Decodes a PNG or JPEG file. Returns nullopt when the bytes are damaged, something else, or too large.
  static std::optional<Image> decode(std::string_view bytes);
};

}  // namespace engine
