#pragma once
#include "engine/text/FormatArgument.h"

namespace Tessarin {

// The values for the places in a localised text, stored until the text is shown.
using LocalizationArguments = std::vector<std::variant<std::string, std::int32_t, float>>;

// The results refer to the arguments, so use them only within a call:
//
//   localization->GetText(data->DescriptionLocKey, ToFormat(data->DescriptionLocParams))
inline std::vector<FormatArgument> ToFormat(const LocalizationArguments& arguments) {
  std::vector<FormatArgument> values;
  for (auto& each : arguments) std::visit([&](auto& value) { values.emplace_back(value); }, each);
  return values;
}

}  // namespace Tessarin
