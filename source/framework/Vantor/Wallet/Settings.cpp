/*
 * Registers the wallet's settings asset, with its fields, and their provider for reflection.
 */
#include "framework/Vantor/Wallet/Settings.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Aldoran::Vantor::Wallet::Settings, engine::Asset,
                               Aldoran::Vantor::Wallet::SettingsFields>;
template struct reflect::Class<Aldoran::Vantor::Wallet::SettingsProvider>;
