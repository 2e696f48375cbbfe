/*
 * Instantiates the reflection of the asset that links to the game's databases.
 */
#include "Data/Templates/Databases.h"

#include "Data/Combat/AbilitiesTemplate.h"
#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "Data/Configurations/TweenerConfigurations.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rendering/LightmapDataTemplate.h"
#include "Data/Rendering/ShaderVariantCollectionDatabase.h"
#include "Data/Tags/MobTemplate.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "Data/Tags/SetPieceTemplate.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Data/Weather/WeatherScenario.h"
#include "engine/reflection/Class.h"

// The fields refer to types that the header only declares. The includes above supply their
// definitions here, so users of the header needn't compile them all.
template struct reflect::Class<Tessarin::Databases, engine::Asset, Tessarin::DatabasesFields>;
