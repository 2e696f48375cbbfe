#include "engine/display/Display.h"

#include "engine/camera/Camera.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/display/Atmosphere.h"
#include "engine/display/CanvasPainter.h"
#include "engine/display/WorldPainter.h"
#include "engine/maths/Scalar.h"
#include "engine/rendering/PostProcessLayer.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/ScreenCapture.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

// That of the last global volume which has one.
ColorGrading activeColorGrading() {
  ColorGrading grading;
  const Camera* camera = Camera::main();
  const auto* layer = camera ? camera->object().find<PostProcessLayer>() : nullptr;
  if (layer && !layer->enabled()) return grading;
  for (const PostProcessVolume* volume : Scenes::findAll<PostProcessVolume>()) {
    const std::optional<ColorGrading> own = volume->effects().colorGrading;
    if (volume->enabled() && volume->global && own && own->active) grading = *own;
  }
  return grading;
}

float valueInEffect(EffectParameter parameter) { return parameter.overridden ? parameter.value : 0; }

}  // namespace

Display::Display() : picture_(makeSurface(CAIRO_FORMAT_RGB24, 1, 1)), stamps_(std::make_unique<Stamps>()) {
  earlierCaptureSource_ = std::exchange(ScreenCapture::source, [this] {
    draw();
    return image();
  });
}

Display::~Display() { ScreenCapture::source = std::move(earlierCaptureSource_); }

void Display::draw() {
  const int width = Device::facts().screenWidth, height = Device::facts().screenHeight;
  if (pixels().width != width || pixels().height != height)
    picture_ = makeSurface(CAIRO_FORMAT_RGB24, width, height);
  paintWorldOfMainCamera();
  paintCanvases(picture_.get(), *stamps_);
  stamps_->dropUnused();
  cairo_surface_flush(picture_.get());
}

void Display::paintWorldOfMainCamera() const {
  const Camera* camera = Camera::main();
  const Brush brush(picture_.get());
  brush.use(opaque(camera ? camera->background() : CameraFields().background_));
  cairo_paint(brush);
  if (!camera || camera->layerMask() == 0) return;
  cairo_translate(brush, 0, pixels().height);
  cairo_scale(brush, 1, -1);
  paintWorld(brush, *camera, Camera::screenSize(), daylight());
  paintFog(brush, *camera, Camera::screenSize());
  applyColorGrading();
}

void Display::applyColorGrading() const {
  const ColorGrading grading = activeColorGrading();
  // Both are in 256ths, which keeps the loop over a million pixels in whole numbers.
  const int colour = roundToInt(256 * std::clamp(1 + valueInEffect(grading.saturation) / 100, 0.0f, 2.0f));
  const int light = roundToInt(256 * std::exp2(std::clamp(valueInEffect(grading.postExposure), -8.0f, 4.0f)));
  if (colour == 256 && light == 256) return;
  cairo_surface_flush(picture_.get());
  for (std::uint32_t& pixel : pixels().values) {
    const int red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
    const int grey = (77 * red + 150 * green + 29 * blue) / 256;
    const auto graded = [&](int channel) {
      return static_cast<std::uint32_t>(
          std::clamp((grey + (channel - grey) * colour / 256) * light / 256, 0, 255));
    };
    pixel = graded(red) << 16 | graded(green) << 8 | graded(blue);
  }
  cairo_surface_mark_dirty(picture_.get());
}

Display::Pixels Display::pixels() const {
  const int width = cairo_image_surface_get_width(picture_.get());
  const int height = cairo_image_surface_get_height(picture_.get());
  auto* first = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(picture_.get()));
  return {width, height, {first, static_cast<std::size_t>(width) * static_cast<std::size_t>(height)}};
}

Color Display::pixel(int x, int y) const {
  const auto [width, height, values] = pixels();
  if (x < 0 || y < 0 || x >= width || y >= height) throw ArgumentError("the pixel lies outside the picture");
  const std::uint32_t value = values[(height - 1 - y) * width + x];
  const auto channel = [&](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
  return {channel(16), channel(8), channel(0)};
}

Image Display::image() const {
  const auto [width, height, values] = pixels();
  Image image{width, height, std::vector<std::uint8_t>(4 * values.size(), 255)};
  std::uint8_t* to = image.pixels.data();
  for (const std::uint32_t value : values) {
    to[0] = value >> 16 & 255;
    to[1] = value >> 8 & 255;
    to[2] = value & 255;
    to += 4;
  }
  return image;
}

void Display::writePng(const std::string& path) const {
  std::string bytes;
  const auto append = [](void* text, const unsigned char* data, unsigned length) {
    static_cast<std::string*>(text)->append(reinterpret_cast<const char*>(data), length);
    return CAIRO_STATUS_SUCCESS;
  };
  if (const cairo_status_t status = cairo_surface_write_to_png_stream(picture_.get(), append, &bytes))
    throw IoError(path + ": " + cairo_status_to_string(status));
  Files::write(path, bytes);
}

}  // namespace engine
