#include "engine/canvas/CameraView.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::CameraView, engine::Graphic, engine::CameraViewFields>;
