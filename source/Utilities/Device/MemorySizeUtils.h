#pragma once
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin::MemorySizeUtils {

// Returns "1.50MB", or "1.50" without the unit.
std::string GetLocalizedMemorySize(const Aldoran::Localization::ILocalizationProvider& provider,
                                   std::int64_t bytes, bool includeUnit);

}  // namespace Tessarin::MemorySizeUtils
