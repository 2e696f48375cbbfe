#include "engine/assets/ShaderCollection.h"

template struct reflect::Class<engine::ShaderCollection, engine::Asset>;
