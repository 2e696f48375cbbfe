/*
 * Scales the present frame to a wanted size by picking nearest pixels, and blurs images in place.
 * Both work on tightly packed rows of four bytes a pixel. The blur runs one routine along the rows
 * and then along the columns of that result, which together average a square around each pixel.
 */
#include "engine/rendering/ScreenCapture.h"

#include "engine/maths/Scalar.h"

namespace engine {
namespace {

constexpr std::size_t bytesPerPixel = 4;

// Blurs `length` pixels that lie `step` bytes apart, with a sum that slides along them.
void blurLine(std::uint8_t* first, int length, std::size_t step, int radius) {
  // The sum still needs old values behind the pixel being written, so it reads from this copy.
  std::vector<std::uint8_t> before(static_cast<std::size_t>(length));
  const auto at = [&](int index) { return before[std::clamp(index, 0, length - 1)]; };
  for (std::size_t channel = 0; channel < bytesPerPixel; ++channel) {
    for (int i = 0; i < length; ++i) before[i] = first[i * step + channel];
    int sum = 0;
    for (int i = -radius; i <= radius; ++i) sum += at(i);
    for (int i = 0; i < length; ++i) {
      // Positions past an end repeat the end pixel, so the divisor fits everywhere. With radius 1,
      // the values 10, 20, 60 first sum to 10 + 10 + 20 = 40 and give 13; then 60 enters, 10
      // leaves, and 90 gives 30.
      first[i * step + channel] = static_cast<std::uint8_t>(sum / (2 * radius + 1));
      sum += at(i + radius + 1) - at(i - radius);
    }
  }
}

}  // namespace

Image ScreenCapture::take(int width, int height) {
  const Image frame = source ? source() : Image{1, 1, {13, 20, 40, 255}};
  Image scaled{std::max(width, 1), std::max(height, 1), {}};
  scaled.pixels.resize(bytesPerPixel * scaled.width * scaled.height);
  std::uint8_t* to = scaled.pixels.data();
  for (int y = 0; y < scaled.height; ++y) {
    // Rounding down keeps the row inside the frame: 4 rows scaled to 2 use rows 0 and 2.
    const std::uint8_t* row = &frame.pixels[bytesPerPixel * frame.width * (y * frame.height / scaled.height)];
    for (int x = 0; x < scaled.width; ++x)
      to = std::copy_n(row + bytesPerPixel * (x * frame.width / scaled.width), bytesPerPixel, to);
  }
  return scaled;
}

void ScreenCapture::blur(Image& image, float radius) {
  const int reach = std::min(roundToInt(radius), std::max(image.width, image.height));
  if (reach <= 0) return;
  const std::size_t rowBytes = bytesPerPixel * image.width;
  for (int y = 0; y < image.height; ++y)
    blurLine(&image.pixels[y * rowBytes], image.width, bytesPerPixel, reach);
  for (int x = 0; x < image.width; ++x)
    blurLine(&image.pixels[x * bytesPerPixel], image.height, rowBytes, reach);
}

}  // namespace engine
