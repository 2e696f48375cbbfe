#pragma once
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

namespace Tessarin {

// From here on what the game stores on the device is this player's, and his achievements have to be fetched anew.
inline void OpenPlayerStore(std::string_view userId) {
  KeyValueStoreUtils::Initialize(userId, /*useEncryption=*/false);
  Device::preferences().setInt(Constants::PlayerPrefStrings::kAchievementsRefreshed, 0);
}

}  // namespace Tessarin
