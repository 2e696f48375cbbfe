#pragma once

namespace engine {

// Digests as raw bytes: 32 for SHA-256, 20 for SHA-1. SHA-1 is there for protocols that prescribe it; it
// protects nothing any more.
std::string sha256(std::string_view bytes);
std::string sha1(std::string_view bytes);

}  // namespace engine
