#pragma once
#include "Game/Combat/ContentReading.h"

namespace Tessarin {

// Reads the name of a layout, an orientation or a position in a line of dialogue. Any other text throws
// FormatError.
template <class Enum>
Enum ParseDialogName(const Text& name) {
  if (const auto value = ContentReading::TryParseName<Enum>(name)) return *value;
  throw FormatError("a line of a dialogue uses the unknown name \"" + name + "\"");
}

}  // namespace Tessarin
