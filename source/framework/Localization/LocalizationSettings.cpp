/*
 * Registers the settings asset, with its base and its struct of authored fields, and the settings
 * provider for reflection.
 */
#include "framework/Localization/LocalizationSettings.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Aldoran::Localization::LocalizationSettings, engine::Asset,
                               Aldoran::Localization::LocalizationSettingsFields>;
template struct reflect::Class<Aldoran::Localization::LocalizationSettingsProvider>;
