#pragma once
#include "engine/assets/Image.h"
#include "engine/maths/Vec2.h"

struct _cairo_surface;  // NOLINT(bugprone-reserved-identifier): what cairo calls it.

namespace engine {

class Crew;
class Stamps;

// The picture of the present frame, as large as the device's screen: the world as the main camera sees it,
// with the canvases over it. It only reads the scenes and needs no window, so the game runs the same without
// a display. All cores help to draw; the picture is the same to the last pixel however many there are.
//
// With a resolution scale below 1 in the DeviceFacts, the world is drawn smaller and then enlarged, which takes
// less time. The canvases stay sharp.
//
//   Display display;
//   display.draw();
//   display.writePng("frame.png");
class Display {
 public:
  Display();
  explicit Display(int cores);  // For measurements and tests.
  Display(const Display&) = delete;
  Display& operator=(const Display&) = delete;
  ~Display();

  void draw();

  // These functions read the picture that was drawn last.
  void writePng(const std::string& path) const;  // Creates the folder if necessary. Throws IoError.
  Color pixel(int x, int y) const;               // Counted from the bottom left.
  Image image() const;

  // Rows from the top, without gaps; each pixel is 0x00RRGGBB. Valid until the next draw().
  struct Pixels {
    int width = 0, height = 0;
    std::span<std::uint32_t> values;
  };
  Pixels pixels() const;

 private:
  // Calls `paint` for all rows of a picture, on all cores.
  void shareRows(int height, const std::function<void(int top, int rows)>& paint) const;
  void paintWorldOfMainCamera(_cairo_surface* picture, Vec2 size) const;
  void enlargeWorld(float times);
  void enlarge(_cairo_surface* from, _cairo_surface* to, float times, int filter) const;

  std::shared_ptr<_cairo_surface> picture_;
  std::shared_ptr<_cairo_surface> smallWorld_, halfWorld_;  // Null while they aren't needed.
  std::unique_ptr<Stamps> stamps_;
  std::unique_ptr<Crew> crew_;
  std::function<Image()> earlierCaptureSource_;
};

}  // namespace engine
