/*
 * Instantiates the reflection classes of the baker and the surface settings with their field
 * structs.
 */
#include "Game/Missions/Room/NavMeshBaker.h"

template struct reflect::Class<Tessarin::NavMeshBaker, engine::Component, Tessarin::NavMeshBakerFields>;
template struct reflect::Class<Tessarin::NavMeshSurfaceSettings, engine::Asset,
                               Tessarin::NavMeshSurfaceSettingsFields>;
