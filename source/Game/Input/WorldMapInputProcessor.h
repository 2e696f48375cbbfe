#pragma once
#include "engine/maths/Vec2.h"

namespace engine {
class SceneObject;
struct ActionEvent;
}  // namespace engine

namespace Tessarin {

class WorldMapControls;

// Where the finger was, and when.
struct IInputFrameData {
  Vec2 Position;         // Pixels.
  double Timestamp = 0;  // Real seconds.
};

// Turns one finger, or the mouse, into drags and taps on the world map. A press that begins on the interface drags
// nothing. It begins disabled; hold it by std::shared_ptr.
class WorldMapInputProcessor : public Service {
 public:
  using InputFrame = IInputFrameData;
  using Hits = std::vector<Ref<SceneObject>>;

  WorldMapInputProcessor();
  ~WorldMapInputProcessor() override;

  Event<> OnInteractionStarted;
  // The previous frame and the present one.
  Event<const IInputFrameData&, const IInputFrameData&> OnPanPerformed;
  Event<const IInputFrameData&, const IInputFrameData&> OnPanEnded;
  // What lay under the finger when it came down: parts of the interface, and of the map.
  Event<const Hits&> OnTapPerformed;

  void Enable();
  void Disable();  // A press that is under way ends without an event.

 private:
  bool IsPositionOverUI(Vec2 position);
  void HandleMousePressStarted(const ActionEvent& context);
  void HandleMousePressEnded(const ActionEvent& context);
  void HandleMouseUpdated(const ActionEvent& context);
  void HandleTouchPressStarted(const ActionEvent& context);
  void HandleTouchPressEnded(const ActionEvent& context) { HandleInputEnded(context); }
  void HandleTouchUpdated(const ActionEvent& context) { HandleInputUpdated(context); }
  void HandleInputStarted(Vec2 position, double time);
  void HandleInputUpdated(const ActionEvent& context);
  void HandleInputEnded(const ActionEvent& context);

  std::unique_ptr<WorldMapControls> _worldMapControls;  // While it is enabled.
  Hits _raycastResults;
  bool _isCurrentInputValid = false;  // The press began beside the interface.
  bool _isPanInProgress = false;
  bool _isMouseDown = false;
  bool _didSkipStartingTouch = false;  // A finger came down before its position was known.
  InputFrame _currentInputFrame, _previousInputFrame;
};

}  // namespace Tessarin
