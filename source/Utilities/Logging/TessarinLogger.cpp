/*
 * Instantiates the reflection of the logger class, which has its code in the header.
 */
#include "Utilities/Logging/TessarinLogger.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TessarinLogger>;
