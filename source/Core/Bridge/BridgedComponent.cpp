/*
 * Instantiates the reflection class of BridgedComponent as an engine component.
 */
#include "Core/Bridge/BridgedComponent.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::BridgedComponent, engine::Component>;
