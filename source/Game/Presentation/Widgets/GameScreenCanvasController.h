#pragma once
#include "engine/canvas/Canvas.h"

namespace Tessarin {

struct GameScreenCanvasControllerFields {
  float _planeDistance = 0;  // Metres in front of the camera. Tracking arrows stand on that plane.
  std::int32_t _sortingLayer = 0;
};

// Binds the room's screen canvas, which stands on its object, to the main camera.
class GameScreenCanvasController : public Component, GameScreenCanvasControllerFields {
 public:
  float GetPlaneDistance() const { return _planeDistance; }
  void SetupCanvas(Ref<Camera> camera);
};

}  // namespace Tessarin
