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
  std::int32_t _displaySize = 0;  // Of the log lines; 0 hides them.
  Color _defaultDisplayLogColor{0.2f, 1, 0.3f}, _defaultFPSColor{0.2f, 1, 0.3f};
  Color _limitFPSColor{1, 1, 0.2f};  // A little below the target frame rate.
  Color _lowFPSColor{1, 0.2f, 0.2f};
};

// Shows developers how many frames the game makes in a second, and lines of text that vanish after their time.
// ProfilingUtils creates it.
class DebugDisplay final : public Component, public DebugDisplayFields {
 public:
  void Log(const std::string& text, float duration);  // Seconds of real time.

  int GetDisplaySize() const { return _displaySize; }
  void SetDisplaySize(int size);
  void SetDefaultDisplayLogColor(Color color);
  void SetDefaultFpsColor(Color color);

  float GetFps() const { return _fps; }
  Color GetFpsColor() const;
  std::string GetLogText() const;  // What is shown, a line for each.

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
