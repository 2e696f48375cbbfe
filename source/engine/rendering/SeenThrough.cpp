/*
 * Instantiates the reflection template for this component, its base and its fields.
 */
#include "engine/rendering/SeenThrough.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::SeenThrough, engine::Component, engine::SeenThroughFields>;
