#pragma once
#include <atomic>

#include "engine/audio/Speaker.h"
#include "engine/display/Display.h"
#include "engine/display/Window.h"
#include "host/Options.h"

// Shows a run to people in a window or in files, and lets them hear it, according to the options.
class Viewer {
 public:
  // Sets the size of the device's screen, so it must be created before the game is launched. Without a
  // desktop it prints a message and works without a window. It throws when a person has to play, or a font is
  // missing.
  explicit Viewer(const Options& options);

  bool hasWindow() const { return window_.has_value(); }

  // Passes on the person's input. While the window is minimised it waits, because a phone also stops a paused
  // game. Returns false when the window was closed.
  [[nodiscard]] bool beforeFrame(const std::atomic<bool>& endAsked);
  // `newScreens` are the names of the views that have opened in this frame. When a picture can't be written,
  // an error is logged, and no further pictures are written.
  void afterFrame(std::span<const std::string> newScreens);

 private:
  void openWindow(const Options& options);
  void openSpeaker(const Options& options);
  void writePicture(const std::string& subject);

  std::optional<engine::Window> window_;
  std::optional<engine::Display> display_;
  std::optional<engine::Speaker> speaker_;
  std::optional<std::string> pictureFolder_;
  int secondsBetweenPictures_;
  double nextPictureTime_;
  int picturesWritten_ = 0;
};
