/*
 * Instantiates the reflection class that ties LineRenderer to its base and fields.
 */
#include "engine/rendering/LineRenderer.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::LineRenderer, engine::Component, engine::LineRendererFields>;
