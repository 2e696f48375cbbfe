#pragma once

namespace engine {

// Uses the standard alphabet, with "=" at the end and without line breaks.
std::string toBase64(std::string_view bytes);

// Accepts only what toBase64 writes; anything else throws FormatError.
std::string fromBase64(std::string_view text);

}  // namespace engine
