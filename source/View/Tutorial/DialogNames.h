#pragma once
#include "Game/Combat/ContentReading.h"

namespace Tessarin {

// A line of a dialogue names its layout, its orientation and its position. Any other text throws FormatError.
template <class Enum>
Enum ParseDialogName(const Text& name) {
  if (const auto value = ContentReading::TryParseName<Enum>(name)) return *value;
  throw FormatError("a line of a dialogue uses the unknown name \"" + name + "\"");
}

}  // namespace Tessarin
