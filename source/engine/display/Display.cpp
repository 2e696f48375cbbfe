/*
 * Draws a frame in layers: the world of the main camera, then the canvases. The world is painted
 * in bands that the Crew shares out. Each thread draws through a surface of its own over the same
 * memory and stays within the rows of its band, so the bands need no lock. Because this goes past
 * the shared surface, that one is flushed before and marked dirty after. The canvases are painted
 * afterwards by the calling thread alone, and the reading functions use the finished picture.
 */
#include "engine/display/Display.h"

#include "engine/camera/Camera.h"
#include "engine/core/Log.h"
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
  // Only a layer that exists and is disabled turns grading off; a camera without one still gets
  // it.
  const Camera* camera = Camera::main();
  const auto* layer = camera ? camera->object().find<PostProcessLayer>() : nullptr;
  if (layer && !layer->enabled()) return grading;
  for (const PostProcessVolume* volume : Scenes::findAll<PostProcessVolume>()) {
    const std::optional<ColorGrading> own = volume->effects().colorGrading;
    if (volume->enabled() && volume->global && own && own->active) grading = *own;
  }
  return grading;
}

// Zero is neutral for both parameters in use: it makes each factor of the Grader 256.
float valueInEffect(EffectParameter parameter) { return parameter.overridden ? parameter.value : 0; }

// Moves each channel away from or towards the pixel's grey, then scales the brightness. A
// saturation of -100 gives the factor 0 and leaves only grey; an exposure of 1 gives 512, twice
// the light. The clamped ranges also keep the products in grade() well within an int.
class Grader {
 public:
  explicit Grader(const ColorGrading& grading)
      : colour_(roundToInt(256 * std::clamp(1 + valueInEffect(grading.saturation) / 100, 0.0f, 2.0f))),
        light_(roundToInt(256 * std::exp2(std::clamp(valueInEffect(grading.postExposure), -8.0f, 4.0f)))) {}

  void grade(std::span<std::uint32_t> pixels) const {
    if (colour_ == 256 && light_ == 256) return;
    for (std::uint32_t& pixel : pixels) {
      const int red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
      // The weights add up to 256, so white keeps the grey 255.
      const int grey = (77 * red + 150 * green + 29 * blue) / 256;
      const auto graded = [&](int channel) {
        // For red 200, green 100 and blue 50 the grey is 124. With a saturation of -50 the factor
        // is 128, and red becomes 124 + 76 * 128 / 256 = 162.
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

// Treats the rows as one run of numbers, which holds because a row of CAIRO_FORMAT_RGB24 takes
// exactly 4 bytes per pixel. The span is valid only while the surface lives.
Display::Pixels pixelsOf(cairo_surface_t* picture) {
  const int width = cairo_image_surface_get_width(picture), height = cairo_image_surface_get_height(picture);
  auto* first = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(picture));
  return {width, height, {first, static_cast<std::size_t>(width) * static_cast<std::size_t>(height)}};
}

// Cairo lets several threads use a picture only if each has a surface of its own.
Surface ownSurfaceOver(const Display::Pixels& pixels) {
  return {
      cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.values.data()),
                                          CAIRO_FORMAT_RGB24, pixels.width, pixels.height, 4 * pixels.width),
      cairo_surface_destroy};
}

// Keeps a surface of the right size, with its content; otherwise the old content is lost.
void fitSize(Surface& picture, int width, int height) {
  if (!picture || cairo_image_surface_get_width(picture.get()) != width ||
      cairo_image_surface_get_height(picture.get()) != height)
    picture = makeSurface(CAIRO_FORMAT_RGB24, width, height);
}

// After an error Cairo never draws on a surface again. The new one begins with what was drawn until then.
void replaceAfterError(Surface& picture) {
  const cairo_status_t status = cairo_surface_status(picture.get());
  if (status == CAIRO_STATUS_SUCCESS) return;
  logError(std::string("A part of the picture could not be drawn: ") + cairo_status_to_string(status));
  const Display::Pixels drawn = pixelsOf(picture.get());
  Surface next = makeSurface(CAIRO_FORMAT_RGB24, drawn.width, drawn.height);
  std::ranges::copy(drawn.values, pixelsOf(next.get()).values.begin());
  // Tells Cairo that the pixels were changed without it.
  cairo_surface_mark_dirty(next.get());
  picture = std::move(next);
}

}  // namespace

Display::Display() : Display(static_cast<int>(std::thread::hardware_concurrency())) {}

// One helper fewer than cores, because the thread that calls share() works too. If the number of
// cores is unknown, hardware_concurrency() returns 0 and there are no helpers.
Display::Display(int cores)
    : picture_(makeSurface(CAIRO_FORMAT_RGB24, 1, 1)),
      stamps_(std::make_unique<Stamps>()),
      crew_(std::make_unique<Crew>(cores - 1)) {
  // The function holds `this`, so the Display must stay where it is. A capture draws a new frame
  // first.
  earlierCaptureSource_ = std::exchange(ScreenCapture::source, [this] {
    draw();
    return image();
  });
}

// Puts back the source found at construction, so Displays that exist together have to end in
// reverse order.
Display::~Display() { ScreenCapture::source = std::move(earlierCaptureSource_); }

void Display::draw() {
  fitSize(picture_, Device::facts().screenWidth, Device::facts().screenHeight);
  const Vec2 size = Camera::screenSize();
  if (const float scale = Device::facts().resolutionScale; scale > 0 && scale < 1) {
    // A screen of 1920 by 1080 with the scale 0.5 gets a world of 960 by 540, enlarged by 2.
    fitSize(smallWorld_, toInt(std::ceil(size.x * scale)), toInt(std::ceil(size.y * scale)));
    paintWorldOfMainCamera(smallWorld_.get(), size * scale);
    enlargeWorld(1 / scale);
  } else {
    smallWorld_ = halfWorld_ = nullptr;
    paintWorldOfMainCamera(picture_.get(), size);
  }
  paintCanvases(picture_.get(), *stamps_);
  stamps_->dropUnused();
  // Drawing may be pending until the flush, and the reading functions go straight to the memory.
  cairo_surface_flush(picture_.get());
  replaceAfterError(picture_);
}

void Display::shareRows(int height, const std::function<void(int top, int rows)>& paint) const {
  // Rounds up, so the last band may be lower: 1080 rows make 12 bands, the last with 24 rows.
  crew_->share((height + bandHeight - 1) / bandHeight, [&](int band) {
    const int top = band * bandHeight;
    paint(top, std::min(bandHeight, height - top));
  });
}

void Display::paintWorldOfMainCamera(cairo_surface_t* picture, Vec2 size) const {
  const Camera* camera = Camera::main();
  const Color background = opaque(camera ? camera->background() : CameraFields().background_);
  std::optional<WorldPicture> world;
  std::vector<Color> fog;
  if (camera && camera->layerMask() != 0) {
    // Built once before the bands start, so that all threads paint from the same world and fog.
    world.emplace(*camera, size, daylight());
    fog = fogStripes(*camera, size);
  }
  const Grader grader(activeColorGrading());
  const Pixels pixels = pixelsOf(picture);
  const int width = pixels.width, height = pixels.height;
  cairo_surface_flush(picture);
  shareRows(height, [&](int top, int rows) {
    const Surface own = ownSurfaceOver(pixels);
    const Brush brush(own.get());
    cairo_rectangle(brush, 0, top, width, rows);
    cairo_clip(brush);
    brush.use(background);
    cairo_paint(brush);
    // Without a world the band stays plain background, which isn't graded either.
    if (!world) return;
    // From here on y counts upwards from the bottom, as the world and the fog stripes expect.
    cairo_translate(brush, 0, height);
    cairo_scale(brush, 1, -1);
    // The band's rows counted from the bottom: with a height of 1080, the 96 rows from 96 on lie
    // between 888 and 984.
    const int low = height - top - rows, high = height - top;
    world->paint(brush, {static_cast<float>(low), static_cast<float>(high)});
    // Starts with the stripe that contains the band's lowest row. A stripe across the border of
    // two bands is drawn in both, and the clip leaves each its part.
    for (int i = low / fogStripeHeight; i < std::ssize(fog) && i * fogStripeHeight < high; ++i) {
      cairo_rectangle(brush, 0, i * fogStripeHeight, width, fogStripeHeight);
      brush.fill(fog[i]);
    }
    // The grader works on the memory itself, so Cairo has to finish there first.
    cairo_surface_flush(own.get());
    grader.grade(
        pixels.values.subspan(static_cast<std::size_t>(top) * width, static_cast<std::size_t>(rows) * width));
  });
  cairo_surface_mark_dirty(picture);
}

// A picture that grows much does so smoothly to half of its size. From there on each pixel is only repeated, which is
// hard to see and saves half of the time.
void Display::enlargeWorld(float times) {
  if (times < 2.5f) return enlarge(smallWorld_.get(), picture_.get(), times, CAIRO_FILTER_BILINEAR);
  // Rounded up, so that doubling also covers a picture with an odd size. Enlarging by 4 is thus
  // done as 2 smoothly and 2 by repeating.
  fitSize(halfWorld_, (pixels().width + 1) / 2, (pixels().height + 1) / 2);
  enlarge(smallWorld_.get(), halfWorld_.get(), times / 2, CAIRO_FILTER_BILINEAR);
  enlarge(halfWorld_.get(), picture_.get(), 2, CAIRO_FILTER_NEAREST);
}

// The bottom left corners lie on each other, so that everything stands where the canvases and touches expect it.
void Display::enlarge(cairo_surface_t* from, cairo_surface_t* to, float times, int filter) const {
  const Pixels small = pixelsOf(from), large = pixelsOf(to);
  cairo_surface_flush(to);
  shareRows(large.height, [&](int top, int rows) {
    const Surface source = ownSurfaceOver(small), target = ownSurfaceOver(large);
    const Brush brush(target.get());
    cairo_rectangle(brush, 0, top, large.width, rows);
    cairo_clip(brush);
    cairo_translate(brush, 0, large.height);
    cairo_scale(brush, times, times);
    // The origin is now the bottom left corner, so the image's top row lies at minus its height.
    cairo_set_source_surface(brush, source.get(), 0, -small.height);
    cairo_pattern_set_filter(cairo_get_source(brush), static_cast<cairo_filter_t>(filter));
    // Repeats the outermost pixels, because smoothing at the edge would otherwise mix in
    // transparent ones.
    cairo_pattern_set_extend(cairo_get_source(brush), CAIRO_EXTEND_PAD);
    cairo_paint(brush);
  });
  cairo_surface_mark_dirty(to);
}

Display::Pixels Display::pixels() const { return pixelsOf(picture_.get()); }

Color Display::pixel(int x, int y) const {
  const auto [width, height, values] = pixels();
  if (x < 0 || y < 0 || x >= width || y >= height) throw ArgumentError("the pixel lies outside the picture");
  // Rows are stored from the top, so y 0 is found in the last one.
  const std::uint32_t value = values[(height - 1 - y) * width + x];
  const auto channel = [&](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
  return {channel(16), channel(8), channel(0)};
}

Image Display::image() const {
  const auto [width, height, values] = pixels();
  // The alpha bytes are set to 255 here, and the loop fills in only red, green and blue.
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
  // Success is 0, so any other status is an error. The file is written only after the whole PNG is
  // in memory; a failure to encode leaves an existing file untouched.
  if (const cairo_status_t status = cairo_surface_write_to_png_stream(picture_.get(), append, &bytes))
    throw IoError(path + ": " + cairo_status_to_string(status));
  Files::write(path, bytes);
}

}  // namespace engine
