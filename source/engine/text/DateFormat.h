#pragma once
#include "engine/time/DateTime.h"

namespace engine {

struct Culture;

// Dates and lengths of time in the forms of Format.h. For the inside of engine/text.
void writeDate(std::string& out, DateTime date, std::string_view form, const Culture& culture);
void writeDuration(std::string& out, Duration duration, std::string_view form, const Culture& culture);

}  // namespace engine
