#pragma once
#include <atomic>

#include "engine/audio/Speaker.h"
#include "engine/display/Display.h"
#include "engine/display/Window.h"
#include "host/Options.h"

// Lets people see and hear a run: in a window, as files, in both ways or not at all, as the options say.
class Viewer {
 public:
  // Gives the device's screen its size, so it is made before the game is launched. Without a desktop it says so and
  // goes on without a window; it throws when a person was to play, or a font is missing.
  explicit Viewer(const Options& options);

  bool hasWindow() const { return window_.has_value(); }

  // Takes what the person does. While the window is minimised it waits, as a phone stops a paused game. False when
  // the window was closed.
  [[nodiscard]] bool beforeFrame(const std::atomic<bool>& endAsked);
  // `newScreens` are the names of the views that have come up in this frame. A picture that can't be written is
  // logged as an error, and is the last one.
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
