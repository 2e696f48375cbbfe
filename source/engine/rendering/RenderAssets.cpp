/*
 * Instantiates the reflection class of CameraNoiseProfile, which adds no fields.
 */
#include "engine/rendering/RenderAssets.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::CameraNoiseProfile, engine::Asset>;
