/*
 * Instantiates the reflection classes for the look of a world map node and for the database that
 * lists such looks.
 */
#include "Data/Presentation/WorldMapNodeTemplate.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::WorldMapNodeTemplate, Tessarin::Template,
                               Tessarin::WorldMapNodeTemplateFields>;
template struct reflect::Class<Tessarin::WorldMapNodeDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::WorldMapNodeTemplate>>;
