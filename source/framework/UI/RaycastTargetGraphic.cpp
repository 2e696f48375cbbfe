/*
 * Registers the graphic for reflection, with Graphic as its base.
 */
#include "framework/UI/RaycastTargetGraphic.h"

template struct reflect::Class<Aldoran::UI::RaycastTargetGraphic, engine::Graphic>;
