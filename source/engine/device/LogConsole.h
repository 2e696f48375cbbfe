#pragma once
#include "engine/core/Log.h"

namespace engine {

// A line of the log as a terminal shows it: "   12.345  Warning: [Net] no answer", with the seconds since the
// start. The marks of rich text, <b> and <color=#RRGGBB>, become the terminal's own or go, and so does
// whatever else in the text could steer the terminal.
std::string consoleLine(LogType type, std::string_view text, double seconds, bool colours);

}  // namespace engine
