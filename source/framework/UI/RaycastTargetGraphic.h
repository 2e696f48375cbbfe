#pragma once
#include "engine/canvas/Graphic.h"

namespace Aldoran::UI {

// Catches the touches in its rectangle, and shows nothing.
class RaycastTargetGraphic final : public Graphic {};

}  // namespace Aldoran::UI
