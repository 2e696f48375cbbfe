#pragma once
#include "engine/time/DateTime.h"

namespace engine {

struct Culture;

// Writes dates and lengths of time in the forms of Format.h. Only for engine/text.
void writeDate(std::string& out, DateTime date, std::string_view form, const Culture& culture);
void writeDuration(std::string& out, Duration duration, std::string_view form, const Culture& culture);

}  // namespace engine
