#include "engine/rendering/RenderAssets.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Mesh, engine::Asset>;
template struct reflect::Class<engine::Shader, engine::Asset>;
template struct reflect::Class<engine::Material, engine::Asset>;
template struct reflect::Class<engine::PostProcessProfile, engine::Asset>;
template struct reflect::Class<engine::CameraNoiseProfile, engine::Asset>;
