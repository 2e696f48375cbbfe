#pragma once
#include "framework/Logger/LogSink.h"

namespace Aldoran::AddressableAssets {

// The log of asset loading.
inline Aldoran::Logger::LogSink Logger;

}  // namespace Aldoran::AddressableAssets
