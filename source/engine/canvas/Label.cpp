#include "engine/canvas/Label.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Label, engine::Component, engine::LabelFields>;
