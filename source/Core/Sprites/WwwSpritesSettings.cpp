/*
 * Instantiates the reflection data of the asset server's settings and of their provider.
 */
#include "Core/Sprites/WwwSpritesSettings.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::WwwSpritesSettings, engine::Asset,
                               Tessarin::WwwSpritesSettingsFields>;
template struct reflect::Class<Tessarin::WwwSpritesSettingsProvider>;
