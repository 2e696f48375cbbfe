/*
 * Picks the largest unit that the size reaches, divides by it, and takes the number format and the
 * unit's text from the localization.
 */
#include "Utilities/Device/MemorySizeUtils.h"

#include "Utilities/Texts/LocalizationUtils.h"
#include "engine/text/Format.h"

namespace Tessarin::MemorySizeUtils {

std::string GetLocalizedMemorySize(const Aldoran::Localization::ILocalizationProvider& provider,
                                   std::int64_t bytes, bool includeUnit) {
  constexpr std::int64_t kilobyte = 1 << 10, megabyte = 1 << 20, gigabyte = 1 << 30;
  const auto write = [&](const std::string& number, std::string_view unitKey) {
    return includeUnit ? number + provider.GetText(unitKey) : number;
  };
  const auto in = [&](std::int64_t unit) {
    return formatValue(static_cast<double>(bytes) / static_cast<double>(unit), "N2",
                       LocalizationUtils::GetNumberFormat(provider));
  };
  // Bytes are written whole, without decimals. A negative size ends here too.
  if (bytes < kilobyte) return write(formatValue(bytes), "memory_unit_b");
  // The limits are compared before rounding: 1048575 bytes are 1023.999 kilobytes and stay in this
  // unit, although two decimals round them up to 1024.
  if (bytes < megabyte) return write(in(kilobyte), "memory_unit_kb");
  if (bytes < gigabyte) return write(in(megabyte), "memory_unit_mb");
  return write(in(gigabyte), "memory_unit_gb");
}

}  // namespace Tessarin::MemorySizeUtils
