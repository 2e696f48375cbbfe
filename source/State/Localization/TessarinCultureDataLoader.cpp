#include "State/Localization/TessarinCultureDataLoader.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TessarinCultureDataLoader>;
