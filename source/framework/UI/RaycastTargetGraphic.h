#pragma once
#include "engine/canvas/Graphic.h"

namespace Aldoran::UI {

// An invisible graphic that catches the touches in its rectangle.
class RaycastTargetGraphic final : public Graphic {};

}  // namespace Aldoran::UI
