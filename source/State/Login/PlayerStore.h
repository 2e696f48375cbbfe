#pragma once
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

namespace Tessarin {

// From now on, the values that the game stores on the device are those of this player. His achievements have
// to be fetched again.
inline void OpenPlayerStore(std::string_view userId) {
  KeyValueStoreUtils::Initialize(userId, /*useEncryption=*/false);
  Device::preferences().setInt(Constants::PlayerPrefStrings::kAchievementsRefreshed, 0);
}

}  // namespace Tessarin
