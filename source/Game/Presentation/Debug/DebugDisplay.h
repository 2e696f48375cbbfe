#pragma once
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Canvas;
class Label;
}  // namespace engine

namespace Tessarin {

struct DebugDisplayFields {
  bool IsFpsDisplayed = false;
  std::int32_t _displaySize = 0;  // The size of the log's text; 0 hides it.
  Color _defaultDisplayLogColor{0.2f, 1, 0.3f}, _defaultFPSColor{0.2f, 1, 0.3f};
  Color _limitFPSColor{1, 1, 0.2f};  // For frame rates slightly below the target.
  Color _lowFPSColor{1, 0.2f, 0.2f};
};

// Shows developers the frame rate, and lines of text that disappear after a while. ProfilingUtils creates it.
class DebugDisplay final : public Component, public DebugDisplayFields {
 public:
  void Log(const std::string& text, float duration);  // In seconds of real time.

  int GetDisplaySize() const { return _displaySize; }
  void SetDisplaySize(int size);
  void SetDefaultDisplayLogColor(Color color);
  void SetDefaultFpsColor(Color color);

  float GetFps() const { return _fps; }
  Color GetFpsColor() const;
  std::string GetLogText() const;  // Returns the displayed lines.

 protected:
  void onCreated() override;
  void onUpdate() override;

 private:
  struct DebugTimer {
    std::string Text;
    float TimeRemaining = 0;
  };

  void MakeLabels();
  void UpdateStyles();
  void MeasureFrameRate();
  void ExpireLogs();

  std::vector<DebugTimer> _timers;
  int _frames = 0;
  float _fpsTimer = 0;
  float _fps = 0;
  Ref<Canvas> _canvas;
  Ref<Label> _logLabel, _fpsLabel;
};

}  // namespace Tessarin
