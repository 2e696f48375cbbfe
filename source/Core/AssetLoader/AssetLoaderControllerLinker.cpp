/*
 * Instantiates the reflection class of the linker as an engine component.
 */
#include "Core/AssetLoader/AssetLoaderControllerLinker.h"

template struct reflect::Class<Tessarin::AssetLoaderControllerLinker, engine::Component>;
