#include "host/Viewer.h"

#include <fmt/format.h>

#include <thread>

#include "engine/canvas/Typeface.h"
#include "engine/device/Device.h"

Viewer::Viewer(const Options& options)
    : pictureFolder_(options.pictures),
      secondsBetweenPictures_(options.secondsBetweenPictures),
      nextPictureTime_(options.secondsBetweenPictures) {
  engine::Typeface::openAll();
  if (options.size) engine::Device::facts().setScreenSize(options.size->width, options.size->height);
  if (options.window) openWindow(options);
  if (window_ || pictureFolder_) display_.emplace();
  openSpeaker(options);
}

void Viewer::openSpeaker(const Options& options) {
  if (options.sound) speaker_.emplace(*options.sound);
  if (options.sound || options.silent || !window_) return;
  try {
    speaker_.emplace();
  } catch (const engine::NotFoundError& error) {
    engine::logInfo(std::string("The game is silent: ") + error.what());
  }
}

void Viewer::openWindow(const Options& options) {
  const ScreenSize size = options.size.value_or(ScreenSize{1280, 720});
  try {
    window_.emplace(engine::Device::facts().product, size.width, size.height);
  } catch (const engine::NotFoundError& error) {
    const std::string reason = error.what();
    if (options.player == Player::Person)
      throw engine::NotFoundError("a person needs a window, but " + reason);
    engine::logInfo("There is no desktop for a window (" + reason + ")" +
                    (options.player ? "" : ", so the scripted player plays"));
  }
}

bool Viewer::beforeFrame(const std::atomic<bool>& endAsked) {
  if (!window_) return true;
  // The frame in which the window is minimised still runs, so that the game hears of the pause.
  const bool wasMinimised = window_->minimised();
  window_->takeInput();
  while (wasMinimised && window_->minimised() && !window_->closed() && !endAsked) {
    if (speaker_) speaker_->setPaused(true);
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    window_->takeInput();
  }
  if (speaker_) speaker_->setPaused(false);
  return !window_->closed();
}

void Viewer::afterFrame(std::span<const std::string> newScreens) {
  if (speaker_) speaker_->update();
  const bool isPictureDue =
      pictureFolder_ && (!newScreens.empty() || engine::Loop::exactRealTime() >= nextPictureTime_);
  if (window_ || isPictureDue) display_->draw();
  if (window_) window_->show(*display_);
  if (isPictureDue) writePicture(newScreens.empty() ? "meanwhile" : newScreens.back());
}

void Viewer::writePicture(const std::string& subject) {
  try {
    display_->writePng(fmt::format("{}/{:04}-{}.png", *pictureFolder_, ++picturesWritten_, subject));
  } catch (const engine::IoError& error) {
    engine::logError(std::string("No more pictures are written: ") + error.what());
    pictureFolder_.reset();
  }
  nextPictureTime_ = engine::Loop::exactRealTime() + secondsBetweenPictures_;
}
