#pragma once
#include "engine/text/FormatArgument.h"

namespace Tessarin {

// Values for the places in a localised text, kept until it is shown.
using LocalizationArguments = std::vector<std::variant<std::string, std::int32_t, float>>;

// They look at the arguments, so only for a call:
//
//   localization->GetText(data->DescriptionLocKey, ToFormat(data->DescriptionLocParams))
inline std::vector<FormatArgument> ToFormat(const LocalizationArguments& arguments) {
  std::vector<FormatArgument> values;
  for (auto& each : arguments) std::visit([&](auto& value) { values.emplace_back(value); }, each);
  return values;
}

}  // namespace Tessarin
