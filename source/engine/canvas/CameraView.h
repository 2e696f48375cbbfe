#pragma once
#include "engine/camera/Camera.h"
#include "engine/canvas/Graphic.h"

namespace engine {

struct CameraViewFields {
  Ref<Camera> camera;
};

// Shows in its Rectangle what a camera sees, without a background: the preview of a figure on a screen. Give the
// figure a layer of its own and the camera a mask with only that layer. Its colour is not used.
class CameraView : public Graphic, public CameraViewFields {};

}  // namespace engine
