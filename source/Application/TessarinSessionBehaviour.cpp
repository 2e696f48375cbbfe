#include "Application/TessarinSessionBehaviour.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TessarinSessionBehaviour, engine::Component>;
