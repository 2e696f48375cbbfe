#pragma once
#include "engine/display/Stamps.h"

namespace engine {

// Paints every Picture, Label and CameraView that is shown, in the order of Canvas::graphicsAsDrawn().
void paintCanvases(cairo_surface_t* picture, Stamps& stamps);

}  // namespace engine
