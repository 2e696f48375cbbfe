#include "framework/Vantor/Core/Settings.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Aldoran::Vantor::Core::ProjectConfig, engine::Asset,
                               Aldoran::Vantor::Core::ProjectConfigFields>;
template struct reflect::Class<Aldoran::Vantor::Core::Settings, engine::Asset,
                               Aldoran::Vantor::Core::SettingsFields>;
template struct reflect::Class<Aldoran::Vantor::Core::SettingsProvider>;
