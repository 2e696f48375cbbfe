#pragma once
#include "engine/maths/Vec2.h"

namespace engine {
class SceneObject;
struct ActionEvent;
}  // namespace engine

namespace Tessarin {

class WorldMapControls;

// The position of the finger at a certain time.
struct IInputFrameData {
  Vec2 Position;         // Pixels.
  double Timestamp = 0;  // Real seconds.
};

// Converts the input of one finger or the mouse to drags and taps on the world map. A press that starts on
// the interface moves nothing. Disabled at first. It must be owned by a std::shared_ptr.
class WorldMapInputProcessor : public Service {
 public:
  using InputFrame = IInputFrameData;
  using Hits = std::vector<Ref<SceneObject>>;

  WorldMapInputProcessor();
  ~WorldMapInputProcessor() override;

  Event<> OnInteractionStarted;
  // Passes the data of the previous and the current frame.
  Event<const IInputFrameData&, const IInputFrameData&> OnPanPerformed;
  Event<const IInputFrameData&, const IInputFrameData&> OnPanEnded;
  // Passes the parts of the interface and of the map that were under the finger when it was put down.
  Event<const Hits&> OnTapPerformed;

  void Enable();
  void Disable();  // A running press ends without an event.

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

  std::unique_ptr<WorldMapControls> _worldMapControls;  // Null while it is disabled.
  Hits _raycastResults;
  bool _isCurrentInputValid = false;  // Whether the press has started outside the interface.
  bool _isPanInProgress = false;
  bool _isMouseDown = false;
  bool _didSkipStartingTouch = false;  // Whether a finger was put down before its position was known.
  InputFrame _currentInputFrame, _previousInputFrame;
};

}  // namespace Tessarin
