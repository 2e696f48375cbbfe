#include "engine/display/Display.h"

#include "engine/camera/Camera.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/display/Atmosphere.h"
#include "engine/display/CanvasPainter.h"
#include "engine/display/Crew.h"
#include "engine/display/WorldPainter.h"
#include "engine/maths/Scalar.h"
#include "engine/rendering/PostProcessLayer.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/ScreenCapture.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

// Returns the grading of the last global volume that has one.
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

class Grader {
 public:
  explicit Grader(const ColorGrading& grading)
      : colour_(roundToInt(256 * std::clamp(1 + valueInEffect(grading.saturation) / 100, 0.0f, 2.0f))),
        light_(roundToInt(256 * std::exp2(std::clamp(valueInEffect(grading.postExposure), -8.0f, 4.0f)))) {}

  void grade(std::span<std::uint32_t> pixels) const {
    if (colour_ == 256 && light_ == 256) return;
    for (std::uint32_t& pixel : pixels) {
      const int red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
      const int grey = (77 * red + 150 * green + 29 * blue) / 256;
      const auto graded = [&](int channel) {
        return static_cast<std::uint32_t>(
            std::clamp((grey + (channel - grey) * colour_ / 256) * light_ / 256, 0, 255));
      };
      pixel = graded(red) << 16 | graded(green) << 8 | graded(blue);
    }
  }

 private:
  int colour_, light_;  // In 256ths, which keeps the loop over a million pixels in whole numbers.
};

// Each thread draws whole bands of the picture. Their height doesn't depend on the number of threads, because
// edges that are cut by a band look slightly different there.
constexpr int bandHeight = 96;

}  // namespace

Display::Display() : Display(static_cast<int>(std::thread::hardware_concurrency())) {}

Display::Display(int cores)
    : picture_(makeSurface(CAIRO_FORMAT_RGB24, 1, 1)),
      stamps_(std::make_unique<Stamps>()),
      crew_(std::make_unique<Crew>(cores - 1)) {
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
  const Color background = opaque(camera ? camera->background() : CameraFields().background_);
  const Vec2 size = Camera::screenSize();
  std::optional<WorldPicture> world;
  std::vector<Color> fog;
  if (camera && camera->layerMask() != 0) {
    world.emplace(*camera, size, daylight());
    fog = fogStripes(*camera, size);
  }
  const Grader grader(activeColorGrading());
  const auto [width, height, values] = pixels();
  const auto paintBand = [&](int band) {
    const int top = band * bandHeight, rows = std::min(bandHeight, height - top);
    // Cairo lets several threads draw only if each has a surface of its own.
    const Surface own(cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(values.data()),
                                                          CAIRO_FORMAT_RGB24, width, height, 4 * width),
                      cairo_surface_destroy);
    const Brush brush(own.get());
    cairo_rectangle(brush, 0, top, width, rows);
    cairo_clip(brush);
    brush.use(background);
    cairo_paint(brush);
    if (!world) return;
    cairo_translate(brush, 0, height);
    cairo_scale(brush, 1, -1);
    const int low = height - top - rows, high = height - top;
    world->paint(brush, {static_cast<float>(low), static_cast<float>(high)});
    for (int i = low / fogStripeHeight; i < std::ssize(fog) && i * fogStripeHeight < high; ++i) {
      cairo_rectangle(brush, 0, i * fogStripeHeight, width, fogStripeHeight);
      brush.fill(fog[i]);
    }
    cairo_surface_flush(own.get());
    grader.grade(
        values.subspan(static_cast<std::size_t>(top) * width, static_cast<std::size_t>(rows) * width));
  };
  cairo_surface_flush(picture_.get());
  crew_->share((height + bandHeight - 1) / bandHeight, paintBand);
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
