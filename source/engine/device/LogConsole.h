#pragma once
#include "engine/core/Log.h"

namespace engine {

// Formats a line of the log for a terminal: "   12.345  Warning: [Net] no answer", with the seconds since the
// start. The rich-text tags <b> and <color=#RRGGBB> become terminal colours, or are removed. Other control
// characters are removed, too, so that no text can control the terminal.
std::string consoleLine(LogType type, std::string_view text, double seconds, bool colours);

}  // namespace engine
