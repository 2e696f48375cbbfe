#include "engine/assets/ShaderCollection.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::ShaderCollection, engine::Asset>;
