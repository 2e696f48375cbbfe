#include "engine/assets/Image.h"

#include <png.h>
#include <turbojpeg.h>

namespace engine {
namespace {

// Returns an empty image for a huge size, because pictures also come from servers, and a few bytes can claim any
// size.
Image blank(std::int64_t width, std::int64_t height) {
  constexpr std::int64_t longestSide = 16'384, mostPixels = std::int64_t{1} << 26;
  if (width < 1 || height < 1 || width > longestSide || height > longestSide || width * height > mostPixels)
    return {};
  return {static_cast<int>(width), static_cast<int>(height),
          std::vector<std::uint8_t>(static_cast<std::size_t>(width * height) * 4)};
}

std::optional<Image> decodePng(std::string_view bytes) {
  png_image png{.version = PNG_IMAGE_VERSION};
  if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) return std::nullopt;
  png.format = PNG_FORMAT_RGBA;
  Image image = blank(png.width, png.height);
  if (image.width == 0) png_image_free(&png);
  if (image.width == 0 || !png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr))
    return std::nullopt;
  return image;
}

std::optional<Image> decodeJpeg(std::string_view bytes) {
  const std::unique_ptr<void, int (*)(tjhandle)> decoder(tjInitDecompress(), &tjDestroy);
  const auto* data = reinterpret_cast<const std::uint8_t*>(bytes.data());
  int width = 0, height = 0, subsampling = 0, colours = 0;
  if (tjDecompressHeader3(decoder.get(), data, bytes.size(), &width, &height, &subsampling, &colours) != 0)
    return std::nullopt;
  Image image = blank(width, height);
  if (image.width == 0 || tjDecompress2(decoder.get(), data, bytes.size(), image.pixels.data(), width, 0,
                                        height, TJPF_RGBA, TJFLAG_STOPONWARNING) != 0)
    return std::nullopt;
  return image;
}

}  // namespace

std::optional<Image> Image::decode(std::string_view bytes) {
  return bytes.starts_with("\xff\xd8") ? decodeJpeg(bytes) : decodePng(bytes);
}

}  // namespace engine
