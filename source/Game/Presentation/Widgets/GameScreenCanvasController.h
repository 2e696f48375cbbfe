#pragma once
#include "engine/canvas/Canvas.h"

namespace Tessarin {

struct GameScreenCanvasControllerFields {
  float _planeDistance = 0;  // The distance from the camera in metres. Tracking arrows are on that plane.
  std::int32_t _sortingLayer = 0;
};

// Connects the room's screen canvas on the same object to the main camera.
class GameScreenCanvasController : public Component, GameScreenCanvasControllerFields {
 public:
  float GetPlaneDistance() const { return _planeDistance; }
  void SetupCanvas(Ref<Camera> camera);
};

}  // namespace Tessarin
