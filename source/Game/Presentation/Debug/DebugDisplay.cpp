/*
 * Draws the frame rate at the top left and the log at the top right, on a canvas of its own.
 * onCreated builds the labels; after that each onUpdate counts the frame, ages the log lines and
 * writes both texts anew. The setters only store a value and restyle the labels.
 */
#include "Game/Presentation/Debug/DebugDisplay.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::DebugDisplay, engine::Component, Tessarin::DebugDisplayFields>;

namespace Tessarin {

static constexpr float kUpdateInterval = 0.05f;  // Seconds over which frames are counted.

// The labels must exist first, since UpdateStyles returns at once without a canvas.
void DebugDisplay::onCreated() {
  MakeLabels();
  UpdateStyles();
}

void DebugDisplay::MakeLabels() {
  constexpr int aboveAllScreens = 1000;
  SceneObject& top = object().addChild("Overlay");
  _canvas = &top.add<Canvas>();
  _canvas->setSortingLayer(aboveAllScreens);
  const auto makeLabel = [&](const char* name) {
    SceneObject& child = top.addChild(name);
    auto& rectangle = child.add<Rectangle>();
    rectangle.setAnchors({0, 0}, {1, 1});
    rectangle.setSizeDelta({-40, -40});
    auto& label = child.add<Label>();
    // The overlay lies above the screens, so its labels must let touches through to them.
    label.setCatchesTouches(false);
    return &label;
  };
  _logLabel = makeLabel("Log");
  _fpsLabel = makeLabel("Fps");
  _logLabel->setAlignment(Alignment::TopRight);
  _fpsLabel->setAlignment(Alignment::TopLeft);
}

// Sizes depend on the height of the screen in pixels.
void DebugDisplay::UpdateStyles() {
  if (!_canvas) return;
  // With 1080 pixels, 16.2 is rounded up to 17; at a scale factor of 2 the unit is 8.5 and the
  // frame rate gets size 17. The lower bound of 0.01 avoids a division by zero.
  const float unit = std::ceil(Canvas::pixelSize().y * 0.015f) / std::max(_canvas->scaleFactor(), 0.01f);
  _fpsLabel->setFontSize(2 * unit);
  _logLabel->setFontSize(static_cast<float>(std::max(_displaySize, 0)) * unit);
  _logLabel->setColor(_defaultDisplayLogColor);
}

void DebugDisplay::SetDisplaySize(int size) {
  if (std::exchange(_displaySize, size) != size) UpdateStyles();
}

void DebugDisplay::SetDefaultDisplayLogColor(Color color) {
  _defaultDisplayLogColor = color;
  UpdateStyles();
}

void DebugDisplay::SetDefaultFpsColor(Color color) {
  _defaultFPSColor = color;
  UpdateStyles();
}

void DebugDisplay::Log(const std::string& text, float duration) { _timers.push_back({text, duration}); }

void DebugDisplay::onUpdate() {
  MeasureFrameRate();
  ExpireLogs();
  _fpsLabel->setText(IsFpsDisplayed ? format(invariantCulture, "\n\n {0:0.0}fps", _fps) : "");
  _fpsLabel->setColor(GetFpsColor());
  _logLabel->setText(_displaySize > 0 ? GetLogText() : "");
}

void DebugDisplay::MeasureFrameRate() {
  if (!IsFpsDisplayed) {
    // Restarts the count, so that the hidden time isn't part of the next measurement.
    _frames = 0;
    _fpsTimer = 0;
    return;
  }
  _fpsTimer += Loop::unscaledDelta();
  ++_frames;
  if (_fpsTimer < kUpdateInterval) return;
  // With frames of 0.02 seconds the interval is reached at the third: 3 / 0.06 = 50 fps.
  _fps = static_cast<float>(std::exchange(_frames, 0)) / std::exchange(_fpsTimer, 0.0f);
}

// Removes at most one line in each frame; meanwhile the time of the following ones doesn't run.
void DebugDisplay::ExpireLogs() {
  for (auto timer = _timers.begin(); timer != _timers.end(); ++timer) {
    timer->TimeRemaining -= Loop::unscaledDelta();
    if (timer->TimeRemaining > 0) continue;
    // Erasing invalidates the iterator, so the loop can't go on from here.
    _timers.erase(timer);
    return;
  }
}

Color DebugDisplay::GetFpsColor() const {
  const auto target = static_cast<float>(Loop::targetFrameRate);
  // With a target of 60, rates below 30 get the low colour, those from 30 to just under 55 the
  // limit colour, and the rest the default.
  if (_fps < 0.5f * target) return _lowFPSColor;
  return _fps < target - 5 ? _limitFPSColor : _defaultFPSColor;
}

std::string DebugDisplay::GetLogText() const {
  std::string lines;
  for (const DebugTimer& timer : _timers) lines += timer.Text + '\n';
  return lines;
}

}  // namespace Tessarin
